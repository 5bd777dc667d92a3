import * as pb from '#protocol';

/** Others see what is being done this often: smooth to the eye, and light for the network. */
const PAUSE = 40;

/**
 * Sends what is being done in portions. A hand moves more often than others need to know: strokes
 * are gathered, of everything else only the latest counts.
 */
export class OutgoingStream {
  readonly #send: (update: pb.StreamUpdate) => void;
  #waiting: pb.StreamUpdate | undefined;
  #index = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(send: (update: pb.StreamUpdate) => void) {
    this.#send = send;
  }

  add(update: pb.StreamUpdate): void {
    const stroke = strokeIn(update);
    const waiting = this.#waiting && strokeIn(this.#waiting);
    if (stroke && waiting?.getId() === stroke.getId()) {
      stroke.setPointsXYList([...waiting.getPointsXYList(), ...stroke.getPointsXYList()]);
      stroke.setPressuresList([...waiting.getPressuresList(), ...stroke.getPressuresList()]);
    } else if (waiting) {
      this.#flush();
    }
    this.#waiting = update;
    if (update.getState() !== pb.StreamUpdate.State.NORMAL) this.#flush();
    else this.#timer ??= setTimeout(() => this.#flush(), PAUSE);
  }

  #flush() {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const update = this.#waiting;
    this.#waiting = undefined;
    if (!update) return;
    this.#send(update.setIndex(this.#index));
    const isOver = update.getState() !== pb.StreamUpdate.State.NORMAL;
    this.#index = isOver ? 0 : this.#index + 1;
  }
}

const strokeIn = (update: pb.StreamUpdate) =>
  update.getUpdateCanvas()?.getDrawPath()?.getStrokesList()[0];
