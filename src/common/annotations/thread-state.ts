import { type AppState, makeReader } from '#core';

export const useThread = makeReader(({ annotation }) => annotation.thread);

export const activeThreadOf = ({ annotation: { thread } }: AppState) =>
  thread.activeId ? thread.annotations.find(({ id }) => id === thread.activeId) : undefined;

export const useActiveThreadAnnotation = makeReader(activeThreadOf);

/** The user has chosen a place and now writes the first words of a thread. */
export const useShowThreadInputModal = makeReader(
  ({ annotation: { thread } }) => thread.activePosition !== null && !thread.activeId,
);
