import { differenceOf } from '../canvas.ts';
import { boardCalled } from '../home.ts';
import { findAtRest } from './at-rest.ts';
import { type Cast, meetingPlace } from './cast.ts';
import { press } from './controls.ts';
import { type Deed, judge, type Outcome } from './deeds.ts';
import { leadsThere, type ReceivedLink, receivedLinks } from './links.ts';
import {
  fitCanvas,
  fitFirstPage,
  followLink,
  isSameList,
  isSameOrder,
  type Look,
  listedBoards,
  looksOf,
  readComments,
} from './outlook.ts';
import { readUntil, within } from './patience.ts';
import { inCloud, showOwnBoards, showPlace } from './places.ts';
import { goHome, type Player, takeBack } from './player.ts';
import { findBrokenPromises, findSecrets, findShared, mayOpen } from './secrets.ts';

/** A page that takes longer hangs: for an answer, and for all that one looks at there at once. */
const PATIENCE = { answer: 10_000, look: 45_000 };
const MOST_LOOKS = 2;

/** A canvas that must look the same on these devices, now and after a reload. */
interface Scene {
  readonly board: string;
  readonly players: readonly Player[];
  look?: Look;
}

type Lists = ReadonlyMap<Player, readonly string[]>;

const tell = (list: readonly string[]) => list.join(' | ') || '–';

/** Finds after a rest all that is wrong on the devices and between them. */
export class Examination {
  readonly #findings = new Set<string>();
  readonly #cast: Cast;
  /** Whoever can't go on is left alone. */
  readonly #able: Set<Player>;

  readonly #patience: number;

  /** Devices have so many milliseconds to agree. */
  constructor(cast: Cast, patience = 8000) {
    this.#cast = cast;
    this.#patience = patience;
    this.#able = new Set(cast.all);
  }

  get findings(): readonly string[] {
    return [...this.#findings];
  }

  async make(deeds: readonly Deed[]): Promise<void> {
    const { all, place, service, tablets } = this.#cast;
    await this.#each(all, async (player) => {
      this.#note(...(await within(PATIENCE.answer, findAtRest(player))));
    });
    await this.#each(all, async (player) => {
      await goHome(player);
      this.#note(...(await findSecrets(player)));
      await takeBack(player);
    });

    const found = await this.#each(all, (player) => this.#list(player));
    if (inCloud(place)) {
      await this.#each(tablets, (player) => this.#checkPromises(player, found.get(player)));
    }
    const scenes = this.#chooseScenes(found);
    await this.#lookAt(scenes);
    // What was looked at may stand first now.
    const before = await this.#each(all, (player) => listedBoards(player, this.#patience));
    await this.#each(all, ({ page }) => page.reload());
    // Others' work on a drive shows when its list is read again.
    const expected: Lists = place === 'OneDrive' ? new Map() : before;
    const lists = await this.#each(all, (player) => this.#list(player, expected.get(player)));
    for (const [player, list] of expected) {
      const after = lists.get(player) ?? [];
      this.#compare(`${player.name} lists before and after a reload`, list, lists.get(player));
      if (!isSameList(list, after) || isSameOrder(list, after)) continue;
      this.#note(
        `${player.name} lists in another order after a reload: ${tell(list)}, ${tell(after)}`,
      );
    }
    const [one, other] = this.#cast.twins.map((twin) => lists.get(twin));
    if (place !== 'This device') this.#compare('The tablets of one user list', one, other);
    const isLeft = ({ board, players }: Scene) =>
      players.every((player) => lists.get(player)?.includes(board));
    await this.#lookAt(scenes.filter(isLeft));
    const comments = inCloud(place) ? await this.#meet() : undefined;
    const listBehind: Outcome['listBehind'] = async (player, buttons) =>
      (await this.#each([player], () => this.#list(player, undefined, buttons))).get(player);
    // Of each device, one at the most has to be looked for elsewhere.
    const judged = deeds.map((deed) => judge(deed, { lists, comments, listBehind }));
    this.#note(...(await Promise.all(judged)).flat());
    this.#note(...service.errors.map((error) => `The service has an error: ${error}`));
  }

  #note(...findings: readonly string[]): void {
    for (const finding of findings) this.#findings.add(finding);
  }

  /** All do it at the same time. */
  async #each<Result>(players: readonly Player[], work: (player: Player) => Promise<Result>) {
    const able = players.filter((player) => this.#able.has(player));
    const results = await Promise.all(
      able.map(async (player) => {
        try {
          return [[player, await within(PATIENCE.look, work(player))] as const];
        } catch (error) {
          this.#able.delete(player);
          this.#note(`${player.name} can't go on: ${(error as Error).message}`);
          return [];
        }
      }),
    );
    return new Map(results.flat());
  }

  /** What the device lists in the place where all work, or behind further buttons there. */
  async #list(
    player: Player,
    expected?: readonly string[],
    buttons: readonly (string | RegExp)[] = [],
  ): Promise<string[]> {
    const { place } = this.#cast;
    await goHome(player);
    await (player.kind === 'ipad' ? showPlace(player, place) : showOwnBoards(player));
    for (const name of buttons) await press(player.page, name);
    const list = await listedBoards(player, this.#patience, expected);
    this.#note(...(await findSecrets(player)));
    return list;
  }

  /** Says nothing of a device that couldn't go on. */
  #compare(what: string, one?: readonly string[], other?: readonly string[]): void {
    if (!one || !other || isSameList(one, other)) return;
    this.#note(`${what} ${tell(one)}, and ${tell(other)}`);
  }

  /** Looks for what is called private where others may see something. */
  async #checkPromises(player: Player, boards: readonly string[] = []): Promise<void> {
    const { page, email, network } = player;
    const check = async () => {
      await readUntil(async () => network.silence > 500, Boolean, this.#patience);
      this.#note(...(await findBrokenPromises(player)));
    };
    await press(page, /^All folders/);
    await check();
    await press(page, 'Private');
    const [shared] = await findShared(boards, email);
    if (!shared) return;
    await boardCalled(page, shared).first().click();
    await press(page, 'Invite');
    await check();
    await goHome(player);
  }

  /** Some canvases that all who should see the same list once. */
  #chooseScenes(lists: Lists): Scene[] {
    const { place, twins } = this.#cast;
    const groups = place === 'This device' ? twins.map((twin) => [twin]) : [twins];
    return groups.flatMap((players) => {
      const listed = players.map((player) => lists.get(player) ?? []);
      const isShared = (board: string) =>
        listed.every((list) => list.filter((name) => name === board).length === 1);
      const boards = (listed[0] ?? []).filter(isShared).slice(0, MOST_LOOKS);
      return boards.map((board) => ({ board, players }));
    });
  }

  async #lookAt(scenes: readonly Scene[]): Promise<void> {
    for (const scene of scenes) {
      await this.#each(scene.players, async (player) => {
        await boardCalled(player.page, scene.board).click();
        await fitFirstPage(player);
      });
      await this.#compareLooks(scene);
      await this.#each(scene.players, goHome);
    }
  }

  async #compareLooks(scene: Scene): Promise<void> {
    const { board, players } = scene;
    const able = players.filter((player) => this.#able.has(player));
    const looks = await looksOf(able, this.#patience, scene.look);
    const when = scene.look ? ' after a reload' : '';
    scene.look ??= looks[0];
    for (const [index, look] of looks.entries()) {
      const difference = scene.look ? differenceOf(scene.look, look) : 0;
      if (difference === 0) continue;
      await this.#cast.photograph(`“${board}”${when}`);
      this.#note(
        `“${board}” looks different on ${able[index]?.name}${when}, by ${difference} pixels`,
      );
    }
  }

  /** Opens what others have copied links of. The common canvas is last; tells whether it is open. */
  async #followLinks(player: Player): Promise<boolean> {
    const links = await receivedLinks(player, this.#cast.all);
    const isCommon = ({ board }: ReceivedLink) => board.id === meetingPlace;
    const elsewhere = links.filter((link) => !isCommon(link)).slice(0, 1);
    let isThere = false;
    for (const link of [...elsewhere, ...links.filter(isCommon)]) {
      isThere = await leadsThere(player.page, link);
      const { from, board } = link;
      if (!isThere)
        this.#note(`${player.name} can't open “${board.name}” by the link of ${from.name}`);
      isThere &&= isCommon(link);
    }
    return isThere;
  }

  /** All look at the common canvas, and what is said on it. */
  async #meet(): Promise<string[] | undefined> {
    const { tablets } = this.#cast;
    const isFree = await Promise.all(tablets.map(({ email }) => mayOpen(email, meetingPlace)));
    const players = tablets.filter((_, index) => isFree[index]);
    const arrived = await this.#each(players, (player) => this.#followLinks(player));
    await this.#each(players, async (player) => {
      if (!arrived.get(player)) await followLink(player.page, meetingPlace);
      await fitCanvas(player);
    });
    await this.#compareLooks({ board: 'The common canvas', players });
    const comments = [...(await this.#each(players, readComments))];
    const [[first, expected] = []] = comments;
    for (const [{ name }, found] of comments) {
      this.#compare(`${first?.name} and ${name} see the comments`, expected, found);
    }
    return expected;
  }
}
