/*
 * Checks the choices offered for a new board: how they identify themselves, how imported files are
 * classified, how recent choices and templates are listed, and which restriction a board's size
 * leads to. Plain objects stand in for service data and files.
 */
import { expect, test } from 'vitest';
import { IdleBoard } from '../boards/board-info';
import { canvasRestrictionUtils } from '../boards/restrictions';
import { FixedOption, ImportFileOption, TemplateOption } from './options';
import { recentListDataToOptions } from './recent-options';
import { searchableStaticOptions } from './static-options';
import { TemplateSections } from './template-sections';

const template = (boardId: string, tag?: string) => ({ ...IdleBoard, boardId, tag });

test('a fixed size tells its measures and how it is remembered', () => {
  const option = new FixedOption('a4');
  expect(option.id).toBe('blank_fixed_a4');
  expect(option.sizeString).toBe('21 x 29.7 cm');
  expect(option.toRequestData()).toEqual({
    option: 'blank',
    restricted_type: 'fixed',
    fixed_type: 'a4',
  });
});

// Images count only if all files are images; otherwise the first PDF is taken and the rest
// dropped, as in the second row. No files at all yield nothing.
test.each([
  [['image/png', 'image/jpeg'], { type: 'images', files: [{}, {}] }],
  [['image/jpeg', 'application/pdf'], { type: 'pdf', file: { contentType: 'application/pdf' } }],
  [['text/plain'], undefined],
  [[], undefined],
])('importing %j', (types, imported) => {
  const files = types.map((contentType) => {
    return { id: '', name: '', contentType, blob: new Blob() };
  });
  // `makeImported` returns a new option, so the matches below also show that source, type and
  // accepted files are carried over.
  const option = new ImportFileOption('box', 'fixed', ['any']).makeImported(files);
  expect(option).toMatchObject({
    source: 'box',
    restrictedType: 'fixed',
    acceptMimeTypes: ['any'],
  });
  if (imported) expect(option.imported).toMatchObject(imported);
  else expect(option.imported).toBeUndefined();
});

test('recent options come latest first, without those that cannot be offered', () => {
  const at = (time: number) => new Date(time).toISOString();
  // The size 'b5', the template 'gone' and the option 'dream' are unknown. All have the latest
  // time, so they would lead the list if they were kept.
  const options = recentListDataToOptions(
    {
      options: [
        { option: 'blank', restricted_type: 'vertical', used_at: at(1) },
        { option: 'blank', restricted_type: 'fixed', fixed_type: 'a5', used_at: at(3) },
        { option: 'blank', restricted_type: 'fixed', fixed_type: 'b5', used_at: at(9) },
        { option: 'template', template_id: 'known', used_at: at(3) },
        { option: 'template', template_id: 'gone', used_at: at(9) },
        { option: 'dream', used_at: at(9) },
      ],
    },
    new Map([['known', template('known')]]),
  );
  // 'a5' and 'known' were both used at 3 and keep the order of the input.
  expect(options.map(({ id }) => id)).toEqual(['blank_fixed_a5', 'known', 'blank_vertical']);
  for (const empty of [null, {}, { options: null }]) {
    expect(recentListDataToOptions(empty, new Map())).toEqual([]);
  }
});

test('templates stand under the tags that are known, in their order', () => {
  const options = [
    template('1', 'b'),
    template('2'),
    template('3', 'a'),
    template('4', 'other'),
    template('5', 'b'),
  ].map((board) => new TemplateOption(board));
  // The order of the tags decides, not that of the templates, and 'none' leaves no empty group
  // behind.
  const sections = new TemplateSections([{ tag: 'a' }, { tag: 'none' }, { tag: 'b' }], options);
  expect(
    sections.taggedOptions.map(([{ tag }, group]) => [tag, ...group.map(({ id }) => id)]),
  ).toEqual([
    ['a', '3'],
    ['b', '1', '5'],
  ]);
  // Templates without a known tag come first, 2 and 4, followed by the groups: 3, then 1 and 5.
  expect(sections.contextTemplates.map(({ boardId }) => boardId).join('')).toBe('24315');
});

test('the search knows three boards without a fixed size, the horizontal one before the vertical', () => {
  expect(searchableStaticOptions(false).map(({ id }) => id)).toEqual([
    'blank_infinite',
    'blank_horizontal',
    'blank_vertical',
  ]);
  // The nine fixed sizes join the three boards above.
  expect(searchableStaticOptions()).toHaveLength(12);
});

// A board that grows keeps just the measure that is bound, so the 5 turns into 0. A fixed board
// needs both measures: with a height of 0 it falls back to no restriction.
test.each([
  ['vertical', 1920, 5, { type: 2, width: 1920, height: 0 }],
  ['horizontal', 5, 1080, { type: 1, width: 0, height: 1080 }],
  ['fixed', 1920, 1080, { type: 3, width: 1920, height: 1080 }],
  ['fixed', 1920, 0, { type: 0, width: 0, height: 0 }],
  [undefined, 1920, 1080, { type: 0, width: 0, height: 0 }],
])('a %s board of %d by %d', (type, width, height, restriction) => {
  expect(canvasRestrictionUtils.boardToRestriction(type, width, height)).toEqual(restriction);
});
