import { base64Encode } from '@bufbuild/protobuf/wire';
import { useEffect, useEffectEvent, useRef } from 'react';
import {
  type Annotation,
  type AppState,
  annotationUtils,
  makePerformer,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';

const { createPbConfig, createPbConfigs } = annotationUtils;

type MarkerKind = keyof AppState['annotation'];

const encode = (message: { serializeBinary(): Uint8Array }): string =>
  base64Encode(message.serializeBinary());

const userIdOf = ({ auth }: AppState) => auth.result?.user.userId ?? '';

/** Gives the canvas all markers of its page in place of those that it has. */
export const useLoadMarkers = makePerformer(({ getState }, ...kinds: MarkerKind[]) => {
  const state = getState();
  const all = kinds.flatMap((kind): readonly Annotation[] => state.annotation[kind].annotations);
  const shown = all.filter(({ pageId }) => pageId === state.quill.activePageId);
  canvasModule.loadAnnotations(encode(createPbConfigs(shown, userIdOf(state))));
});

/** Whether the user still looks at the place of what they have added. */
type IsAtHand = (state: AppState, position: Annotation['position']) => boolean;

const useAddMarker = makePerformer(
  ({ getState }, added: AppState['annotation'][MarkerKind]['lastAdded'], isAtHand: IsAtHand) => {
    const state = getState();
    // Those of other pages come with their page.
    if (!added?.annotation.id || added.annotation.pageId !== state.quill.activePageId) return;
    const { annotation, activeOnAdded } = added;
    canvasModule.onAddAnnotation(encode(createPbConfig(annotation, userIdOf(state))));
    if (!activeOnAdded) return;
    if (isAtHand(state, annotation.position)) canvasModule.setActiveAnnotation(annotation.id);
    else canvasModule.cleanPendingComment();
  },
);

const useUpdateMarker = makePerformer(({ getState }, updated: Annotation | null) => {
  if (!updated?.id) return;
  canvasModule.onUpdateAnnotations(encode(createPbConfigs([updated], userIdOf(getState()))));
});

/** Passes on to the canvas what becomes of single threads or stickers. */
export function useMarkerNews(kind: MarkerKind, isAtHand: IsAtHand = () => true): void {
  const { lastAdded, lastUpdated, lastDeleted } = useShallowEqualSelector(({ annotation }) => ({
    lastAdded: annotation[kind].lastAdded,
    lastUpdated: annotation[kind].lastUpdated,
    lastDeleted: annotation[kind].lastDeleted,
  }));
  const addMarker = useAddMarker();
  useNews(lastAdded, (added) => addMarker(added, isAtHand));
  useNews(lastUpdated, useUpdateMarker());
  useNews(lastDeleted, (deleted) => deleted?.id && canvasModule.onDeleteAnnotation(deleted.id));
}

/** Hands on every new value. What is there from the start is old: it may be of another board. */
function useNews<Value>(value: Value, take: (value: Value) => void): void {
  const known = useRef(value);
  const onNews = useEffectEvent(take);
  useEffect(() => {
    if (value === known.current) return;
    known.current = value;
    onNews(value);
  }, [value]);
}
