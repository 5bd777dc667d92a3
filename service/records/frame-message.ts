import * as pb from '#protocol';
import { newId } from './ids';
import { Direction, type Frame, OVERVIEW, Transition } from './pages';

/** A frame as it stands in messages and board files. */
export const frameInfo = ({ id, rect, skip, transition, direction }: Frame) =>
  new pb.Frame()
    .setFrameId(id)
    .setLeft(rect.left)
    .setTop(rect.top)
    .setRight(rect.right)
    .setBottom(rect.bottom)
    .setSkip(skip)
    .setTransition(transition)
    .setDirection(direction);

/** Boards that come from the same file must not share their frames. */
export const copyOfFrame = (info: pb.Frame): Frame => ({
  id: info.getFrameId() === OVERVIEW ? OVERVIEW : newId(),
  rect: {
    left: info.getLeft(),
    top: info.getTop(),
    right: info.getRight(),
    bottom: info.getBottom(),
  },
  skip: info.getSkip(),
  transition: known(Transition, info.getTransition()) ?? Transition.NONE,
  direction: known(Direction, info.getDirection()) ?? '',
});

const known = <T extends string>(values: Readonly<Record<string, T>>, text: string) =>
  Object.values(values).find((value) => value === text);
