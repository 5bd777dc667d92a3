import { base64Encode } from '@bufbuild/protobuf/wire';
import { useEffect, useRef } from 'react';
import {
  type Annotation,
  type AppState,
  annotationUtils,
  makePerformer,
  useActivePageId,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { useAuthState } from '../../../accessors';

const { createPbConfig, createPbConfigs } = annotationUtils;

const encode = (message: { serializeBinary(): Uint8Array }): string =>
  base64Encode(message.serializeBinary());

const userIdOf = ({ auth }: AppState) => auth.result?.user.userId ?? '';

/** Gives the canvas all markers of its page in place of those that it has. */
export const useLoadMarkers = makePerformer(({ getState }) => {
  const state = getState();
  const { sticker, thread } = state.annotation;
  const all: Annotation[] = [...sticker.annotations, ...thread.annotations];
  const shown = all.filter(({ pageId }) => pageId === state.quill.activePageId);
  canvasModule.loadAnnotations(encode(createPbConfigs(shown, userIdOf(state))));
});

/** Keeps the markers on the canvas in step with the comment threads and stickers of the state. */
export function MarkerSync(): null {
  const loadMarkers = useLoadMarkers();
  const activePageId = useActivePageId();
  const { userId } = useAuthState();
  const { isLoaded, stickers, threads } = useShallowEqualSelector(({ ui, annotation }) => ({
    isLoaded: ui.attachmentsLoaded,
    stickers: annotation.sticker.annotations,
    threads: annotation.thread.annotations,
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes what is loaded.
  useEffect(() => {
    if (isLoaded) loadMarkers();
  }, [isLoaded, stickers, threads, activePageId, userId, loadMarkers]);
  useLastChange('thread');
  useLastChange('sticker');
  return null;
}

/** Passes on what became of a single thread or sticker. */
function useLastChange(kind: keyof AppState['annotation']): void {
  const activePageId = useActivePageId();
  const { userId } = useAuthState();
  const { lastAdded, lastUpdated, lastDeleted } = useShallowEqualSelector(({ annotation }) => ({
    lastAdded: annotation[kind].lastAdded,
    lastUpdated: annotation[kind].lastUpdated,
    lastDeleted: annotation[kind].lastDeleted,
  }));

  const selected = useRef<typeof lastAdded>(null);
  useEffect(() => {
    if (!lastAdded?.annotation.id || lastAdded.annotation.pageId !== activePageId) return;
    const { annotation, activeOnAdded } = lastAdded;
    canvasModule.onAddAnnotation(encode(createPbConfig(annotation, userId)));
    // Whoever comes back to the page later does not want it open again.
    if (activeOnAdded && selected.current !== lastAdded) {
      canvasModule.setActiveAnnotation(annotation.id);
    }
    selected.current = lastAdded;
  }, [lastAdded, activePageId, userId]);

  useEffect(() => {
    if (!lastUpdated?.id) return;
    canvasModule.onUpdateAnnotations(encode(createPbConfigs([lastUpdated], userId)));
  }, [lastUpdated, userId]);

  useEffect(() => {
    if (lastDeleted?.id) canvasModule.onDeleteAnnotation(lastDeleted.id);
  }, [lastDeleted]);
}
