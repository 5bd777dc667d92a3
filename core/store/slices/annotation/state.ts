import type { Annotation } from '../../../model/annotations/annotation';
import type { AnnotationPosition } from '../../../model/annotations/position';
import type {
  StickerAnnotation,
  StickersReadRecord,
} from '../../../model/annotations/sticker-annotation';
import type { ThreadAnnotation } from '../../../model/annotations/thread-annotation';

/** The annotations of one kind on the open board. */
export interface AnnotationListState<Kind extends Annotation = Annotation> {
  annotations: Kind[];
  activeId: string | null;
  /** Without an active identifier: where a new annotation is being placed. */
  activePosition: AnnotationPosition | null;
  /** The one annotation that the last change touched, for the canvas to follow. */
  lastAdded: { annotation: Kind; activeOnAdded: boolean } | null;
  lastUpdated: Kind | null;
  lastDeleted: Kind | null;
  /** The filter of the side panel's list. */
  filterIndex: number;
  alwaysShow: boolean;
}

export interface ThreadListState extends AnnotationListState<ThreadAnnotation> {
  /** A thread that views hold apart from the list. */
  unattachedThread: ThreadAnnotation | null;
  /** What the user has typed into each thread and not sent. */
  idToSavedInputMessage: ReadonlyMap<string, string>;
}

export interface StickerListState extends AnnotationListState<StickerAnnotation> {
  readRecord: StickersReadRecord | null;
  /** The read record at the time when the sticker panel opened. */
  activeReadRecord: StickersReadRecord | null;
}

export interface AnnotationState {
  thread: ThreadListState;
  sticker: StickerListState;
}

const emptyList = {
  annotations: [],
  activeId: '',
  activePosition: null,
  lastAdded: null,
  lastUpdated: null,
  lastDeleted: null,
  filterIndex: 0,
  alwaysShow: false,
};

export const initialAnnotationState: AnnotationState = {
  thread: { ...emptyList, unattachedThread: null, idToSavedInputMessage: new Map() },
  sticker: { ...emptyList, readRecord: null, activeReadRecord: null },
};
