import type { Annotation } from '../../../model/annotations/annotation';
import type { AnnotationMoveUpdate } from '../../../model/annotations/conversions/from-messages';
import { type AnnotationType, annotationType } from '../../../model/annotations/kinds';
import { hasLocalId, hasServerId, linkId, toLocalId } from '../../../model/annotations/local-ids';
import { positionDataToPosition, positionEquals } from '../../../model/annotations/position';
import { removeItems, updateItems } from '../../lists';
import { shouldUpdateFields } from '../../map-state';
import { change, type SliceCases } from '../../slice';
import type { AnnotationListState, AnnotationState } from './state';

type PartChange = <Part extends AnnotationListState>(part: Part) => Part;

function changePart<Part extends AnnotationListState>(
  part: Part,
  fields: Partial<AnnotationListState>,
): Part {
  return shouldUpdateFields<AnnotationListState>(part, fields) ? { ...part, ...fields } : part;
}

/** Changes the part of the state that holds annotations of this kind. */
function mapAnnotationState(
  state: AnnotationState,
  kind: AnnotationType,
  update: PartChange,
): AnnotationState {
  switch (kind) {
    case annotationType.CommentThread:
      return change(state, { thread: update(state.thread) });
    case annotationType.Sticker:
      return change(state, { sticker: update(state.sticker) });
    default:
      return state;
  }
}

/** A list may have come with the service's identifier before that was linked to the local one. */
function isNamed(id: string | null): (held: { id: string }) => boolean {
  const localId = id && toLocalId(id);
  return (held) => toLocalId(held.id) === localId;
}

/** What was made on this device keeps its name in lists that the service sends anew. */
function withOwnName(annotation: Annotation): Annotation {
  const id = toLocalId(annotation.id);
  return id === annotation.id ? annotation : Object.assign(annotation.clone(), { id });
}

/**
 * An annotation that was made on this device comes back from the service under another identifier;
 * it takes the place of the local one and keeps its name.
 */
function addOrLinkAnnotation<Part extends AnnotationListState>(
  part: Part,
  annotation: Annotation,
  activeOnAdded = false,
  localIdToLink = '',
): Part {
  if (hasLocalId(localIdToLink)) {
    // The news comes twice, and the user may have deleted the annotation in between.
    if (hasServerId(annotation.id)) return part;
    linkId(localIdToLink, annotation.id);
    const linked = Object.assign(annotation.clone(), { id: localIdToLink });
    const local = part.annotations.find(isNamed(localIdToLink));
    // Without an answer to its maker, or by an older list, it was taken away.
    if (!local) return addFirst(part, linked, activeOnAdded);
    // Nobody else could move it before: the user's own move is newer.
    linked.position = local.position;
    return changePart(part, {
      annotations: updateItems(part.annotations, (held) => (held === local ? linked : held)),
      lastUpdated: linked,
    });
  }
  const held = part.annotations.find(isNamed(annotation.id));
  // The live session may tell of it before the service has answered who made it.
  if (held) {
    return activeOnAdded
      ? changePart(part, { lastAdded: { annotation: held, activeOnAdded } })
      : part;
  }
  return addFirst(part, annotation, activeOnAdded);
}

const addFirst = <Part extends AnnotationListState>(
  part: Part,
  annotation: Annotation,
  activeOnAdded: boolean,
): Part =>
  changePart(part, {
    annotations: [annotation, ...part.annotations],
    lastAdded: { annotation, activeOnAdded },
  });

function deleteAnnotationById<Part extends AnnotationListState>(part: Part, id: string): Part {
  const deleted = part.annotations.find(isNamed(id));
  if (!deleted) return part;
  return changePart(part, {
    annotations: removeItems(part.annotations, (held) => held === deleted),
    lastDeleted: deleted,
    ...(isNamed(part.activeId)(deleted) ? { activeId: '', activePosition: null } : {}),
  });
}

/** Moves arrive late and twice; only one that is newer than what is shown counts. */
function updateAnnotationPosition<Part extends AnnotationListState>(
  part: Part,
  { id, update_at, position: data }: AnnotationMoveUpdate,
): Part {
  const held = part.annotations.find(isNamed(id));
  const position = positionDataToPosition(data);
  const isOutdated = held && update_at && held.updateAt?.getTime() >= update_at;
  if (!held || isOutdated || positionEquals(held.position, position)) return part;
  const moved = Object.assign(held.clone(), {
    position,
    updateAt: update_at ? new Date(update_at) : held.updateAt,
  });
  return changePart(part, {
    annotations: updateItems(part.annotations, (listed) => (listed === held ? moved : listed)),
    lastUpdated: moved,
  });
}

/** What concerns annotations of either kind. */
export const annotationListCases: SliceCases<AnnotationState> = {
  ANNOTATION_SET_ANNOTATIONS: (state, { annoType, annotations }) =>
    mapAnnotationState(state, annoType, (part) =>
      changePart(part, { annotations: updateItems<Annotation>(annotations, withOwnName) }),
    ),
  ANNOTATION_SET_ACTIVE_ID: (state, { annoType, activeId }) =>
    mapAnnotationState(state, annoType, (part) => changePart(part, { activeId })),
  ANNOTATION_SET_ACTIVE_POSITION: (state, { annoType, activePosition }) =>
    mapAnnotationState(state, annoType, (part) => changePart(part, { activePosition })),
  ANNOTATION_CLEAR_ACTIVE: (state, { annoType }) =>
    mapAnnotationState(state, annoType, (part) =>
      changePart(part, { activeId: null, activePosition: null }),
    ),
  ANNOTATION_ADD: (state, { annotation, activeOnAdded, localIdToLink }) =>
    mapAnnotationState(state, annotation.type, (part) =>
      addOrLinkAnnotation(part, annotation, activeOnAdded, localIdToLink),
    ),
  ANNOTATION_DELETE: (state, { annoType, id }) =>
    mapAnnotationState(state, annoType, (part) => deleteAnnotationById(part, id)),
  ANNOTATION_UPDATE_POSITION_MAGNET: (state, { updated }) =>
    mapAnnotationState(state, updated.type, (part) => updateAnnotationPosition(part, updated)),
  ANNOTATION_SET_FILTER_INDEX: (state, { annoType, index }) =>
    mapAnnotationState(state, annoType, (part) => changePart(part, { filterIndex: index })),
  ANNOTATION_SET_ALWAYS_SHOW: (state, { annoType, alwaysShow }) =>
    mapAnnotationState(state, annoType, (part) => changePart(part, { alwaysShow })),
};
