import { servicePage } from '../service.ts';
import { followLink } from './outlook.ts';
import { connectDrive, inCloud, type Place, showPlace } from './places.ts';
import { openPlayer, type Player } from './player.ts';
import { hearService } from './service-errors.ts';

/** People of two teams work on it. */
export const meetingPlace = 'be0H0jzoj2KLN2TEDK8RuR';

const maya = 'maya@harbour.example';
const jonas = 'jonas@fieldnote.example';

/** Two tablets and the phone of one user, and the tablet of somebody else. */
export class Cast {
  readonly place: Place;
  readonly all: readonly Player[];
  /** Those of one user. */
  readonly twins: readonly [Player, Player];
  readonly tablets: readonly Player[];
  readonly service = hearService();
  readonly #pictures: string;

  private constructor(
    place: Place,
    pictures: string,
    [one, other, jonas, phone]: [Player, Player, Player, Player],
  ) {
    this.place = place;
    this.#pictures = pictures;
    this.all = [one, other, jonas, phone];
    this.twins = [one, other];
    this.tablets = [one, other, jonas];
  }

  /** All in the same place, on a service that has forgotten earlier stories. */
  static async meet(place: Place, pictures: string): Promise<Cast> {
    await fetch(`${servicePage}/dev-tools/reset`, { method: 'POST' });
    const players = await Promise.all([
      openPlayer('Tablet 1', 'ipad', maya),
      openPlayer('Tablet 2', 'ipad', maya),
      openPlayer('Jonas', 'ipad', jonas),
      openPlayer('Phone', 'iphone', maya),
    ]);
    const cast = new Cast(place, pictures, players);
    if (place === 'OneDrive') {
      await Promise.all([players[0], players[2]].map((tablet) => connectDrive(tablet, place)));
      // Tablets ask for the connected drives when they start.
      await players[1].page.reload();
    }
    await Promise.all(cast.tablets.map((tablet) => showPlace(tablet, place)));
    if (inCloud(place)) {
      await Promise.all(cast.tablets.map(({ page }) => followLink(page, meetingPlace)));
    }
    for (const { context, page } of players) {
      // Other sites are left at once, and nobody stands in the way of a reload.
      context.on('page', (other) => void other.close().catch(() => {}));
      page.on('dialog', (dialog) => void dialog.accept().catch(() => {}));
    }
    return cast;
  }

  /** Pictures of what all devices show, for whoever looks into a finding. */
  async photograph(when: string): Promise<void> {
    const take = ({ name, page }: Player) =>
      page.screenshot({ path: `${this.#pictures}/${when} ${name}.png`, timeout: 5000 });
    await Promise.all(this.all.map((player) => take(player).catch(() => {})));
  }

  async leave(): Promise<void> {
    await Promise.all(this.all.map(({ context }) => context.close()));
    this.service.end();
  }
}
