/*
 * Offers ready-made templates as public boards that belong to the library user. The table is built
 * once, when the module loads, so the layout functions run then and not on seeding. seedTemplates
 * reads the steps of each finished drawing, makes a page and a board of them and stores the board
 * in the world. It looks up no users: LIBRARY_ID is a constant, and seedPeople adds the user
 * behind it.
 */
import { makeBoard, makePage } from '../actions/make-board';
import { BoardShareType } from '../records/boards';
import { seedId } from '../records/ids';
import type { World } from '../records/world';
import { columns, flow, mindMap, notes, quadrants, timeline, wireframes } from './layouts';
import { LIBRARY_ID } from './people';
import type { Sketch } from './sketch';

interface SeedTemplate {
  readonly name: string;
  /**
   * Templates are grouped by this text, so those that belong together need exactly the same
   * spelling.
   */
  readonly tag: string;
  readonly description: string;
  /**
   * Kept as a drawing; its steps are worked out when seeding.
   */
  readonly page: Sketch;
}

/**
 * The title on the page is given to the layout separately from the name, so the two may differ:
 * 'Mind map' has 'Your topic' in its middle. Where they agree, a change has to be made in both
 * places.
 */
const TEMPLATES: readonly SeedTemplate[] = [
  {
    name: 'Mind map',
    tag: 'Brainstorming',
    description: 'One thought in the middle, everything that belongs to it around.',
    page: mindMap('Your topic', {
      Why: ['Reason', 'Goal'],
      Who: ['People', 'Partners'],
      What: ['First thing', 'Second thing'],
      When: ['Now', 'Later'],
    }),
  },
  {
    name: 'Impact and effort',
    tag: 'Brainstorming',
    description: 'Find out which ideas to begin with.',
    page: quadrants(
      'Impact and effort',
      ['Effort', 'Impact'],
      ['Quick win', 'Big project', 'Fill-in', 'Not now'],
    ),
  },
  {
    name: 'Roadmap',
    tag: 'Planning',
    description: 'Phases with the work that belongs to each.',
    page: timeline('Roadmap', {
      'First quarter': ['Research', 'Concept'],
      'Second quarter': ['Build', 'Try out'],
      'Third quarter': ['Launch', 'Learn'],
    }),
  },
  {
    name: 'Task board',
    tag: 'Planning',
    description: 'What is to do, under way and done.',
    page: columns('Task board', {
      'To do': ['Task', 'Task', 'Task'],
      'Under way': ['Task', 'Task'],
      Done: ['Task'],
    }),
  },
  {
    name: 'Retrospective',
    tag: 'Meetings',
    description: 'What went well, what did not, what to try next.',
    page: columns('Retrospective', {
      'Went well': ['Write here', 'And here'],
      'To improve': ['Write here', 'And here'],
      'Try next': ['Write here'],
    }),
  },
  {
    name: 'Meeting notes',
    tag: 'Meetings',
    description: 'Agenda, decisions and who does what.',
    page: notes('Meeting notes', [
      'Who is here',
      'What we talk about',
      'What we decide',
      'Who does what',
    ]),
  },
  {
    name: 'App screens',
    tag: 'Design',
    description: 'Rough screens to talk about.',
    page: wireframes('App screens', ['Welcome', 'List', 'Details']),
  },
  {
    name: 'User flow',
    tag: 'Design',
    description: 'The way through a product, step by step.',
    page: flow('User flow', ['Start', 'Step', 'Ready?', 'Finish']),
  },
];

/** The templates that everybody finds, sorted into sections by their tags. */
export function seedTemplates(world: World): void {
  for (const { name, tag, description, page } of TEMPLATES) {
    // Board and page ids both come from the name, so names must be unique: a second template with
    // the same name would replace the first. Renaming a template gives it a new id.
    const id = seedId(`template ${name}`);
    const pages = [makePage({ id: seedId(`template page ${name}`), steps: page.steps })];
    // Public view together with isPublic sets these apart from the users' own templates in the
    // seed boards, which have isPublic false.
    const board = makeBoard({
      id,
      name,
      description,
      creatorId: LIBRARY_ID,
      shareType: BoardShareType.PUBLIC_VIEW,
      template: { isPublic: true, tag },
      pages,
    });
    world.boards.set(id, board);
  }
}
