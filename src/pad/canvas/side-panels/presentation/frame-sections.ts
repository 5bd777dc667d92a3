/*
 * Turns the frames of a board into the sections and patches a native list draws. For each frame a
 * patch is built under the same keys as the parts of the frame template, so position, picture,
 * colours and marks all come from here. The panel's size picks between two sets of positions, rows
 * or cards, and the edit mode picks between menu and selection marks. The functions are pure apart
 * from translation: the same groups and look give the same sections.
 */
import type { PageFrame, PageFrames, PageInfo } from '#core';
import type {
  CollectionItem,
  CollectionSection,
  ElementPatches,
  ElementPath,
} from '#native/views/collection';
import { T } from '../../../i18n';
import { radius, space } from '../../../kit';
import type { EditMode, Selection } from '../editing';
import { keyOfFrame } from '../frame-key';
import { ROW, SKIPPED_ROW } from './frame-layout';
import { STRIP } from './frame-template';

/**
 * All that the drawing depends on besides the frames themselves. Whatever is added here must also
 * join the dependencies of the memo that calls sectionsOfFrames, or the list keeps showing old
 * data.
 */
export interface FrameLook {
  readonly pages: readonly PageInfo[];
  readonly activePageId: string;
  readonly activeFrameId: string;
  readonly editMode: EditMode;
  readonly selectedIds: Selection | null;
  readonly isEditable: boolean;
  readonly isFull: boolean;
  readonly windowWidth: number;
  readonly colors: Readonly<Record<'plain' | 'active' | 'toDelete' | 'board', string>>;
  readonly marks: Readonly<
    Record<
      'menu' | 'select' | 'selected' | 'toDelete' | 'ownEffect' | 'pan',
      readonly ElementPath[]
    >
  >;
}

const WHOLE = { left: 0, top: 0, right: 0, bottom: 0 };
/**
 * The picture's width in a row; the info begins where it ends. EFFECT is the room that a card
 * keeps for the transition, and its page name stops short of it.
 */
const PICTURE = 88;
const EFFECT = 96;

const opacity = (isVisible: boolean) => ({ opacity: isVisible ? 1 : 0 });

/** Where the parts of a frame stand in a row beside the canvas. */
const inRow = ({ skip }: PageFrame) => ({
  item: { dimension: { left: 0, top: 0, ...(skip ? SKIPPED_ROW : ROW) } },
  imageContainer: { dimension: { left: 0, top: 0, bottom: 0, width: PICTURE } },
  image: { dimension: WHOLE },
  info: { dimension: { left: PICTURE, right: 0, centerY: 0, height: STRIP } },
  // The page is named above its frames.
  pageName: { dimension: { left: space.m, top: 0, bottom: 0, width: 0 } },
  effect: { dimension: { right: STRIP, centerY: 0, height: 32 } },
});

/** Where they stand in a card, when the panel covers the window. */
const inCard = () => ({
  item: { dimension: WHOLE },
  imageContainer: { dimension: WHOLE },
  image: { dimension: { ...WHOLE, bottom: STRIP } },
  info: { dimension: { left: 0, right: 0, bottom: 0, height: STRIP } },
  pageName: { dimension: { left: space.m, top: 0, bottom: 0, right: STRIP + EFFECT } },
  effect: { dimension: { right: STRIP, centerY: 0, height: 32, width: EFFECT } },
});

/** The frames as a list shows them: under the names of their pages, or all in one grid. */
export function sectionsOfFrames(
  groups: readonly PageFrames[],
  look: FrameLook,
): CollectionSection[] {
  // The list is as wide as the window while the panel shows only its middle, so the title has to
  // be moved in. With a window of 1000 and a side width of 300 the panel begins at 350, and the
  // title space.m further in.
  const side = (look.windowWidth - __SIDE_WIDTH__) / 2 + space.m;
  const sections = groups.map(({ pageId, frames }) => {
    const label = labelOf(look.pages, pageId);
    return {
      sectionId: pageId,
      header: {
        nextViewsData: {
          title: { text: label, dimension: { top: 0, bottom: 0, left: side, right: side } },
        },
      },
      items: frames.map((frame, place): CollectionItem => {
        const isLast = place === frames.length - 1;
        return {
          itemId: frame.frameId,
          sectionId: pageId,
          nextViewsData: patchesOf(frame, { ...look, pageId, label, isLast }),
        };
      }),
    };
  });
  // A grid that covers the window has a single section without titles. Each item keeps the
  // sectionId of its page, so events still tell which page a frame belongs to.
  return look.isFull ? [{ items: sections.flatMap(({ items }) => items) }] : sections;
}

/**
 * Gives "2. Harbour" for the second page. A page that isn't in the list gives an empty text, and
 * one without a name only its number.
 */
function labelOf(pages: readonly PageInfo[], id: string): string {
  const place = pages.findIndex(({ pageId }) => pageId === id);
  return place < 0 ? '' : `${place + 1}. ${pages[place]?.name || ''}`;
}

interface FrameOfPage extends FrameLook {
  readonly pageId: string;
  readonly label: string;
  readonly isLast: boolean;
}

function patchesOf(frame: PageFrame, look: FrameOfPage): ElementPatches {
  const { pageId, label, isLast, isFull, isEditable, editMode, colors, marks } = look;
  const { frameId, skip, effect, thumbnail } = frame;
  const places = isFull ? inCard() : inRow(frame);
  const isAtRest = editMode === 'default';
  const isDeleting = editMode === 'delete';
  // The key joins page and frame, since a frameId alone may occur on several pages. For the same
  // reason isActive compares both ids.
  const isSelected = look.selectedIds?.has(keyOfFrame(pageId, frameId)) ?? false;
  // While frames are being chosen none is shown as active, so that the blue border then means
  // "chosen" and nothing else.
  const isActive = isAtRest && frameId === look.activeFrameId && pageId === look.activePageId;
  const event = (key: string) => ({ key, itemId: frameId, sectionId: pageId });

  // Choosing in order to delete has its own colour and mark, so it can't be taken for another kind
  // of choice.
  const selectedColor = isDeleting ? colors.toDelete : colors.active;
  const selectedMark = isDeleting ? marks.toDelete : marks.selected;
  const unselectedMark = isAtRest ? marks.menu : marks.select;
  return {
    item: {
      ...places.item,
      event: event('tapItem'),
      accessibilityState: isAtRest ? { selected: isActive } : { checked: isSelected },
    },
    imageContainer: {
      ...places.imageContainer,
      style: {
        borderRadius: radius.s,
        borderWidth: isActive ? 2 : 1,
        borderColor: isSelected ? selectedColor : isActive ? colors.active : colors.plain,
      },
    },
    // A picture of another shape leaves room beside it.
    image: {
      ...places.image,
      base64: thumbnail,
      style: { ...opacity(!skip), backgroundColor: colors.board },
    },
    skipIcon: { style: opacity(skip) },
    frameIcon: { style: opacity(!frame.isOverview()) },
    imageBottomBorder: { style: opacity(isFull) },
    info: places.info,
    pageName: { ...places.pageName, text: label },
    effect: { ...places.effect, event: event('tapEffect'), style: opacity(!skip) },
    // Within a page the view pans from frame to frame; the last one leads to the next page.
    effectName: { text: T('frame-effect', { id: isLast ? effect : 'kPan' }) },
    effectIcon: { svg: isLast ? marks.ownEffect : marks.pan },
    menu: {
      event: event('tapMenu'),
      pointerEvents: isAtRest ? 'auto' : 'none',
      style: opacity(isEditable),
    },
    menuSvg: { svg: isSelected ? selectedMark : unselectedMark },
  };
}
