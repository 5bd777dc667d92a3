/*
 * Describes the folders and boards that a service can be filled with for trying it out. It is data
 * only: boards point to folders by key and to people and workspaces by name, and the types turn a
 * misspelt reference into a compile error. The page contents are sketches, which the layout
 * functions build as soon as this module is loaded. Times are given as ages and not as dates, so
 * that the content does not grow old.
 */
import {
  BACKGROUND_COLORS,
  type BackgroundColor,
  BoardShareType,
  Grid,
  type Share,
} from '../records/boards';
import { FolderShareType } from '../records/folders';
import { columns, flow, mindMap, notes, poster, quadrants, timeline, wireframes } from './layouts';
import type { Person, Workspace } from './people';
import { Ink, type Sketch } from './sketch';

/**
 * A folder as it is written down here, before any record exists. It has no identifier of its own:
 * boards refer to it by its key in FOLDERS.
 */
export interface SeedFolder {
  readonly name: string;
  /**
   * The person who makes the folder. There is no need to repeat that person among the members.
   */
  readonly by: Person;
  /**
   * Left out for a folder that belongs to no workspace, such as Trips.
   */
  readonly workspace?: Workspace;
  /**
   * Says what the workspace may do with the folder, so the entries below give it only together
   * with a workspace.
   */
  readonly share?: FolderShareType;
  /**
   * Rights for single people, beside what the workspace grants. Hiring uses both: it is private in
   * its workspace, and maya is let in by name.
   */
  readonly members?: Partial<Record<Person, Share>>;
  /**
   * Stars belong to people and not to the folder, so somebody other than its maker can be named:
   * aiko makes Experiments and jonas stars it.
   */
  readonly starredBy?: readonly Person[];
}

/**
 * The combination of as const and satisfies checks each entry against SeedFolder and still keeps
 * the exact keys. With a plain type annotation the keys would widen to string, and a board could
 * then name a folder that is not here. Renaming a key means changing the boards that use it, which
 * the compiler points out; the visible name can change freely.
 */
export const FOLDERS = {
  trips: { name: 'Trips', by: 'maya' },
  book: {
    name: 'Book club',
    by: 'maya',
    members: { jonas: 'write', priya: 'write' },
    starredBy: ['maya'],
  },
  clients: {
    name: 'Clients',
    by: 'maya',
    workspace: 'harbour',
    share: FolderShareType.TEAM_EDIT,
    starredBy: ['maya'],
  },
  hiring: {
    name: 'Hiring',
    by: 'ines',
    workspace: 'harbour',
    share: FolderShareType.PRIVATE,
    members: { maya: 'write' },
  },
  allotment: { name: 'Allotment', by: 'jonas' },
  experiments: {
    name: 'Experiments',
    by: 'aiko',
    workspace: 'fieldnote',
    share: FolderShareType.TEAM_EDIT,
    starredBy: ['jonas'],
  },
  research: {
    name: 'Research',
    by: 'ines',
    workspace: 'lighthouse',
    share: FolderShareType.TEAM_EDIT,
  },
  decisions: {
    name: 'Decisions',
    by: 'maya',
    workspace: 'lighthouse',
    share: FolderShareType.TEAM_VIEW,
  },
} as const satisfies Readonly<Record<string, SeedFolder>>;
/**
 * Grows by itself with each entry added to FOLDERS.
 */
export type FolderKey = keyof typeof FOLDERS;

/**
 * A comment on a board together with the replies to it. The first words are kept apart from the
 * answers, so a thread cannot be written without them.
 */
export interface SeedThread {
  /**
   * In the coordinates of the sketch, where negative values are ordinary: the thread on the
   * interviews board stands at -340, -150. Moving things in a layout does not move the threads
   * placed over it.
   */
  readonly at: readonly [x: number, y: number];
  readonly by: Person;
  readonly says: string;
  /**
   * Written in the order of the talk, each as a pair of speaker and words. A thread that nobody
   * replied to leaves this out.
   */
  readonly answers?: readonly (readonly [by: Person, says: string])[];
  readonly resolved?: boolean;
}

/**
 * A board as it is written down here. Only name, maker, age and pages are required; what is left
 * out is up to the code that reads the entry, so this type sets no defaults.
 */
export interface SeedBoard {
  /**
   * May be empty: one board below has no name, though its page has a heading. Names are therefore
   * no reliable key for finding an entry.
   */
  readonly name: string;
  readonly by: Person;
  /**
   * A board in a folder of a workspace names that workspace as well. The compiler does not compare
   * the two, so moving a board to another folder means checking this field by hand. Bakery
   * packaging, for example, names harbour, as its folder Clients does.
   */
  readonly workspace?: Workspace;
  readonly folder?: FolderKey;
  /**
   * Not tied to a workspace: Open workshop has none and is open to the public for viewing.
   */
  readonly share?: BoardShareType;
  readonly color?: BackgroundColor;
  readonly grid?: Grid;
  /**
   * Given for a page of a set format, as the a4 of the ferry timetable. The type is a plain
   * string, so a misspelling is not noticed here.
   */
  readonly fixedType?: string;
  /** Hours since the last change. */
  readonly age: number;
  /**
   * Keys are the names of the pages, and their order is the order in which they are written. Two
   * pages of a board cannot share a name, and a name that is a whole number, such as 2, would move
   * before the others, since JavaScript puts such keys first. Boards with a single page mostly use
   * an empty name.
   */
  readonly pages: Readonly<Record<string, Sketch>>;
  readonly starredBy?: readonly Person[];
  /**
   * The maker is not implied: ines made the kick-off board and is listed for it, while priya made
   * Bakery packaging and is not.
   */
  readonly openedBy?: readonly Person[];
  /**
   * Gives single people a right to this one board, whatever its folder grants. Jonas may write on
   * Summer in the north, and maya may only read Vegetable beds.
   */
  readonly sharedWith?: Partial<Record<Person, Share>>;
  /**
   * Left out for a board in ordinary use. As one field holds both states, a board cannot be a
   * template and lie in the trash at once.
   */
  readonly state?: 'trashed' | 'template';
  /** On the first page. */
  readonly threads?: readonly SeedThread[];
  /**
   * Each is a tuple whose order counts: person, emoji, then x and y in the same coordinates as the
   * threads. The labels in the type are for the reader; swapping x and y still compiles.
   */
  readonly stickers?: readonly (readonly [by: Person, emoji: string, x: number, y: number])[];
  /**
   * Four edges, not a corner with a size. The frame -20, -20, 450, 520 is thus 470 wide and 540
   * high, and the next one on that board starts at 440, so the two overlap by 10.
   */
  readonly frames?: readonly (readonly [
    left: number,
    top: number,
    right: number,
    bottom: number,
  ])[];
}

/**
 * The entries are chosen to differ: shared for editing or viewing, public, trashed, template,
 * nameless, with and without a folder. Their order here is not by age, which runs from 1 hour to
 * 500, almost 21 days. Threads, stickers, frames and rings are placed by numbers that fit the
 * sketch beneath them, so a changed layout or a longer list of notes calls for a look at these. An
 * empty list is allowed, as in the Done column of Next week. The texts of threads refer to their
 * boards and should change with them.
 */
export const BOARDS: readonly SeedBoard[] = [
  {
    name: 'Lighthouse kick-off',
    by: 'ines',
    workspace: 'lighthouse',
    share: BoardShareType.TEAM_EDIT,
    age: 1,
    starredBy: ['maya', 'jonas'],
    openedBy: ['maya', 'jonas', 'ines'],
    pages: {
      Goals: columns('Lighthouse kick-off', {
        'Why we do it': [
          'Visitors get lost on the quay',
          'Signs are from 1987',
          'The town asks for it',
        ],
        'What we make': [
          'A map at every pier',
          'An app for the keeper',
          'Audio tour',
          'Night light plan',
        ],
        'How we know': ['Fewer questions at the kiosk', 'Half the detours'],
      }).ring(575, 365, 225, 215),
      Plan: timeline('Until the summer', {
        March: ['Walk the quay', 'Talk to keepers'],
        April: ['Draw first maps', 'Try them out'],
        May: ['Print and mount', 'Record the tour'],
        June: ['Opening', 'Count visitors'],
      }),
      Team: mindMap('Who does what', {
        'Harbour Studio': ['Maps', 'Signs'],
        'Fieldnote Labs': ['App', 'Counting'],
        Town: ['Permits', 'Power'],
        Keepers: ['Stories', 'Keys'],
      }),
    },
    threads: [
      {
        at: [800, 130],
        by: 'jonas',
        says: 'Could the audio tour wait until July? We lack a speaker.',
        answers: [
          ['maya', 'My neighbour reads for the radio. I will ask her.'],
          ['ines', 'Let us keep it in until Friday then.'],
        ],
      },
      { at: [1160, 420], by: 'aiko', says: 'Who counts the detours today?', resolved: true },
    ],
    stickers: [
      ['jonas', '👍', 340, 120],
      ['aiko', '🎉', 1010, 60],
      ['maya', '😍', 560, 520],
    ],
    frames: [
      [-20, -20, 450, 520],
      [440, -20, 910, 520],
      [900, -20, 1370, 520],
    ],
  },
  {
    name: 'Interviews with the keepers',
    by: 'jonas',
    workspace: 'lighthouse',
    folder: 'research',
    share: BoardShareType.TEAM_EDIT,
    age: 20,
    openedBy: ['jonas'],
    pages: {
      'What we heard': quadrants(
        'What we heard',
        ['Often', 'Important'],
        [
          'Where is the toilet?',
          'Is the stair open?',
          'The lamp is too bright',
          'Can we stay for the sunset?',
          'No signal on the pier',
          'Where does the ferry stop?',
        ],
      ),
    },
    threads: [{ at: [-340, -150], by: 'maya', says: 'This one came up in every talk.' }],
  },
  {
    name: 'Why wooden signs',
    by: 'maya',
    workspace: 'lighthouse',
    folder: 'decisions',
    share: BoardShareType.TEAM_VIEW,
    age: 70,
    color: BACKGROUND_COLORS.yellow,
    grid: Grid.SOLID,
    pages: {
      '': notes('Why wooden signs', [
        'Steel rusts within two winters',
        'The carpenter is three doors away',
        'They can be painted again each spring',
        'Decided on the quay, by all of us',
      ]),
    },
  },
  {
    name: 'Weekly plan',
    by: 'maya',
    workspace: 'harbour',
    share: BoardShareType.TEAM_EDIT,
    age: 3,
    openedBy: ['maya', 'tomas'],
    starredBy: ['maya'],
    pages: {
      'This week': columns('Weekly plan', {
        'To do': ['Invoice for the bakery', 'Order paper', 'Photos of the quay'],
        'Under way': ['Bakery packaging', 'Ferry timetable'],
        Done: ['New studio chairs', 'Museum poster', 'Tax'],
      }),
      'Next week': columns('Next week', {
        'To do': ['Museum opening', 'Type workshop'],
        'Under way': ['Ferry timetable'],
        Done: [],
      }),
    },
    threads: [
      { at: [560, 130], by: 'tomas', says: 'The printer needs the timetable on Thursday.' },
    ],
  },
  {
    name: 'Bakery packaging',
    by: 'priya',
    workspace: 'harbour',
    folder: 'clients',
    share: BoardShareType.TEAM_EDIT,
    age: 6,
    color: BACKGROUND_COLORS.white,
    openedBy: ['maya'],
    pages: {
      Ideas: mindMap('Crumb & Co.', {
        Warm: ['Oven glow', 'Brown paper'],
        Early: ['First light', 'Four o’clock'],
        Local: ['Rye fields', 'Harbour'],
        Simple: ['One stamp', 'No plastic'],
      }),
      Boxes: wireframes('Box sizes', ['Small', 'Large', 'Party']),
    },
    stickers: [['maya', '👏', 90, -60]],
  },
  {
    name: 'Ferry timetable',
    by: 'tomas',
    workspace: 'harbour',
    folder: 'clients',
    share: BoardShareType.TEAM_EDIT,
    age: 28,
    fixedType: 'a4',
    grid: Grid.SOLID,
    color: BACKGROUND_COLORS.white,
    pages: {
      '': poster('Ferry timetable', [
        '06:40 first boat',
        '12:15 with bicycles',
        '18:05 sunset tour',
        '22:30 last boat back',
      ]),
    },
  },
  {
    name: 'Interview questions',
    by: 'ines',
    workspace: 'harbour',
    folder: 'hiring',
    age: 50,
    pages: {
      '': notes('Interview questions', [
        'What did you draw last week?',
        'When did you change your mind?',
        'Show us something unfinished',
      ]),
    },
  },
  {
    name: 'Client meeting',
    by: 'maya',
    workspace: 'harbour',
    share: BoardShareType.TEAM_VIEW,
    state: 'template',
    age: 200,
    pages: {
      '': columns('Client meeting', {
        Wishes: ['…', '…'],
        Questions: ['…'],
        'Next steps': ['…', '…'],
      }),
    },
  },
  {
    name: 'Summer in the north',
    by: 'maya',
    folder: 'trips',
    age: 9,
    color: BACKGROUND_COLORS.blue,
    openedBy: ['maya'],
    starredBy: ['maya'],
    sharedWith: { jonas: 'write' },
    pages: {
      Route: flow('Summer in the north', [
        'Night train',
        'Fjord boat',
        'Tent dry?',
        'Midnight sun',
      ]),
      Packing: columns('Packing', {
        Wear: ['Wool socks', 'Rain coat'],
        Eat: ['Oats', 'Coffee', 'Chocolate'],
        Carry: ['Tent', 'Map'],
      }),
    },
    threads: [
      {
        at: [330, -80],
        by: 'jonas',
        says: 'The boat is full on the 12th. The 13th?',
        answers: [['maya', 'The 13th is fine.']],
      },
    ],
    stickers: [['jonas', '🎉', 990, -70]],
  },
  {
    name: 'Books for the autumn',
    by: 'priya',
    folder: 'book',
    age: 30,
    openedBy: ['maya'],
    pages: {
      '': quadrants(
        'Books for the autumn',
        ['Long', 'Cheerful'],
        [
          'Island letters',
          'The clockmaker',
          'Salt',
          'A winter by the sea',
          'Short tales',
          'Night ferry',
        ],
      ),
    },
  },
  {
    name: '',
    by: 'maya',
    age: 12,
    openedBy: ['maya'],
    pages: {
      '': notes('Call the carpenter', [
        'Shelf for the hall',
        'Width 1.20 m',
        'Oak, if there is any left',
      ]).ring(155, 166, 290, 62, Ink.GREEN),
    },
  },
  {
    name: 'Kitchen, second try',
    by: 'maya',
    age: 120,
    grid: Grid.SQUARE,
    color: BACKGROUND_COLORS.dark,
    pages: { '': wireframes('', ['Window side', 'Door side']) },
  },
  {
    name: 'Old logo sketches',
    by: 'maya',
    state: 'trashed',
    age: 300,
    pages: {
      '': mindMap('Logo', { Boat: ['Too common'], Wave: ['Too soft'], Crane: ['Perhaps'] }),
    },
  },
  {
    name: 'My morning pages',
    by: 'maya',
    state: 'template',
    age: 400,
    pages: { '': notes('This morning', ['I slept …', 'Today I want …', 'I am glad about …']) },
  },
  {
    name: 'Sensor trial',
    by: 'aiko',
    workspace: 'fieldnote',
    folder: 'experiments',
    share: BoardShareType.TEAM_EDIT,
    age: 2,
    grid: Grid.GRAPH,
    openedBy: ['jonas'],
    starredBy: ['jonas'],
    pages: {
      'Set-up': flow('Sensor trial', ['Mount', 'Calibrate', 'Stable?', 'Collect', 'Compare']),
      Results: quadrants(
        'Results',
        ['Cheap', 'Exact'],
        ['Sensor A', 'Sensor B', 'Sensor C', 'By hand'],
      ),
    },
    threads: [
      {
        at: [660, -60],
        by: 'samuel',
        says: 'It drifts when the sun comes round.',
        answers: [['jonas', 'Then we shade it and measure again.']],
      },
    ],
  },
  {
    name: 'Team retrospective',
    by: 'jonas',
    workspace: 'fieldnote',
    share: BoardShareType.TEAM_EDIT,
    age: 26,
    openedBy: ['jonas', 'aiko'],
    pages: {
      '': columns('Team retrospective', {
        'Went well': ['Two trials in one week', 'New workbench', 'Lunch outside'],
        'To improve': ['Too many cables', 'Notes in five places'],
        'Try next': ['One board per trial', 'Label everything'],
      }),
    },
    stickers: [
      ['aiko', '👍', 240, 120],
      ['samuel', '🤔', 700, 320],
    ],
  },
  {
    name: 'Vegetable beds',
    by: 'jonas',
    folder: 'allotment',
    age: 15,
    openedBy: ['jonas'],
    sharedWith: { maya: 'read' },
    pages: {
      '': timeline('Vegetable beds', {
        Spring: ['Peas', 'Radishes'],
        Summer: ['Beans', 'Tomatoes'],
        Autumn: ['Kale', 'Leeks'],
      }),
    },
  },
  {
    name: 'Open workshop',
    by: 'jonas',
    share: BoardShareType.PUBLIC_VIEW,
    age: 40,
    pages: {
      '': columns('Open workshop', {
        Bring: ['Something broken', 'Curiosity'],
        'We have': ['Tools', 'Tea', 'Spare parts'],
        Times: ['Saturdays at ten'],
      }),
    },
  },
  {
    name: 'Broken budget',
    by: 'jonas',
    state: 'trashed',
    age: 500,
    pages: { '': notes('Budget', ['Start again']) },
  },
];
