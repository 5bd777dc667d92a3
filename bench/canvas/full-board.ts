/*
 * Sets up a board through the service and keeps three further clients connected to it, who can
 * draw while something is measured. The owner creates the board and grants each of them write
 * permission; the first of them then sends the whole page as edits. Later each stroke goes out in
 * portions as stream updates and then once more in full as an edit.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { editOf } from '#drawing';
import * as pb from '#protocol';
import type { RunningService } from '../../service';
import { LiveClient } from '../../service/testing/live-client';
import { TestUser } from '../../service/testing/test-user';
import { addStroke, fullPage, scribble } from './full-page';

export const OWNER = 'maya@harbour.example';
const OTHERS = ['sam@test.example', 'lea@test.example', 'tom@test.example'];

/** Milliseconds from one portion of a stroke to the next, as tablets send them. */
const PAUSE = 40;
/**
 * Counts numbers, not points: x and y alternate, so ten are five points, and an odd count would
 * tear a pair apart.
 */
const PORTION = 10;

/** A board with a full page, and three others who have it open. */
export class FullBoard {
  readonly boardId: string;
  readonly #pageId: string;
  readonly #others: readonly LiveClient[];
  /**
   * Serves messages and new strokes alike. It starts far above the page's own strokes, which count
   * from 1, so that their ids do not collide.
   */
  #lastId = 1e6;

  private constructor(boardId: string, pageId: string, others: readonly LiveClient[]) {
    this.boardId = boardId;
    this.#pageId = pageId;
    this.#others = others;
  }

  static async open(
    service: Pick<RunningService, 'url'>,
    strokeCount?: number,
  ): Promise<FullBoard> {
    const owner = await TestUser.signIn(service, OWNER);
    const { board_id } = (await owner.call('POST /boards', { json: {} })).body;
    const { pages } = (await owner.call('GET /pages', { query: { board_id } })).body;
    const clients: LiveClient[] = [];
    for (const email of OTHERS) {
      const user = await TestUser.signIn(service, email);
      const query = { board_ids: board_id, user_ids: user.userId, permission: 'write' };
      await owner.call('PUT /boards/grant_users', { query });
      const client = await LiveClient.open(service, user);
      await client.show(board_id, pages[0].page_id);
      clients.push(client);
    }
    const board = new FullBoard(board_id, pages[0].page_id, clients);
    for (const step of fullPage(strokeCount)) board.#send(clients[0], editOf(board.#pageId, step));
    await clients[0]?.settle();
    return board;
  }

  /** The others draw around the middle of the page until the signal comes. */
  async draw(signal: AbortSignal): Promise<void> {
    await Promise.all(this.#others.map((client, place) => this.#drawAs(client, place, signal)));
  }

  async #drawAs(client: LiveClient, place: number, signal: AbortSignal) {
    // The signal is looked at only here, so a stroke once begun is finished: 120 numbers make 12
    // portions, about 480 ms.
    for (let round = 0; !signal.aborted; round += 1) {
      this.#lastId += 1;
      // Place 1 in round 3 draws at (2200, 1310); in round 10, 700 % 700 brings the height back to
      // 1100.
      const at = [1800 + place * 400, 1100 + ((round * 70) % 700)] as const;
      const stroke = scribble(this.#lastId, at, () => 0.6, 400);
      const points = stroke.getPointsXYList();
      for (let done = 0; done < points.length; done += PORTION) {
        // The clone keeps the id, so every portion names the same stroke.
        const added = stroke.clone().setPointsXYList(points.slice(done, done + PORTION));
        const drawn = editOf(this.#pageId, addStroke(added)).getUpdateCanvas();
        this.#send(
          client,
          new pb.ComposerEvent().setStreamUpdate(new pb.StreamUpdate().setUpdateCanvas(drawn)),
        );
        await wait(PAUSE);
      }
      this.#send(client, editOf(this.#pageId, addStroke(stroke)));
    }
  }

  #send(client: LiveClient | undefined, event: pb.ComposerEvent) {
    this.#lastId += 1;
    event.setBoardId(this.boardId).setMessageId(this.#lastId);
    client?.socket.send(new pb.PlimMessage().setComposerEvent(event).serializeBinary());
  }
}
