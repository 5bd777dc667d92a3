import { type AppState, makeReader, type ThreadAnnotation } from '#core';

/** Without what is being written: that changes with each letter, and only its field reads it. */
export const useThread = makeReader(({ annotation }) => {
  const { idToSavedInputMessage, ...thread } = annotation.thread;
  return thread;
});

const none: readonly ThreadAnnotation[] = [];

/** Until those of the open board have come, the state still holds the threads of the last one. */
export const threadsOf = ({ annotation, ui }: AppState) =>
  ui.attachmentsLoaded ? annotation.thread.annotations : none;

/** Comments and stickers come with the live session. Before that, nobody can say that there are none. */
export const useAreAnnotationsLoaded = makeReader(({ ui }) => ui.attachmentsLoaded);

export const activeThreadOf = ({ annotation: { thread } }: AppState) =>
  thread.activeId ? thread.annotations.find(({ id }) => id === thread.activeId) : undefined;

export const useActiveThreadAnnotation = makeReader(activeThreadOf);

/** The user has chosen a place and now writes the first words of a thread. */
export const useShowThreadInputModal = makeReader(
  ({ annotation: { thread } }) => thread.activePosition !== null && !thread.activeId,
);
