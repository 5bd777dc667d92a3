import type * as pb from '#protocol';

/** Where an annotation sits: a point of the page, or an offset from a canvas object. */
export interface AnnotationPosition {
  worldX: number;
  worldY: number;
  /** The canvas object ("magnet") that holds the annotation; empty or "0" for none. */
  magnetId: string;
  offsetX: number;
  offsetY: number;
}

/** The same position as the REST API writes it. */
export interface PositionData {
  x: number;
  y: number;
  magnet_id?: string;
  offset_x?: number;
  offset_y?: number;
}

type PositionMessage =
  pb.ThreadInfo | pb.StickerInfo | pb.UpdateThread.MoveAction | pb.UpdateSticker.MoveAction;

export const createPosition = (): AnnotationPosition => ({
  worldX: 0,
  worldY: 0,
  magnetId: '',
  offsetX: 0,
  offsetY: 0,
});

export function positionDataToPosition(data: PositionData): AnnotationPosition {
  return {
    worldX: data.x,
    worldY: data.y,
    magnetId: data.magnet_id ?? '',
    offsetX: data.offset_x ?? 0,
    offsetY: data.offset_y ?? 0,
  };
}

export function positionToData(position: AnnotationPosition): Required<PositionData> {
  return {
    x: position.worldX,
    y: position.worldY,
    magnet_id: position.magnetId,
    offset_x: position.offsetX,
    offset_y: position.offsetY,
  };
}

export function pbInfoToPosition(info: PositionMessage): AnnotationPosition {
  return {
    worldX: info.getX(),
    worldY: info.getY(),
    magnetId: info.getMagnetId(),
    offsetX: info.getOffsetX(),
    offsetY: info.getOffsetY(),
  };
}

/** The identifier of the holding object as 64-bit fields take it, "0" for none. */
export const magnetIdOf = ({ magnetId }: AnnotationPosition): string => magnetId || '0';

export function positionEquals(a: AnnotationPosition, b: AnnotationPosition): boolean {
  return (
    a.worldX === b.worldX &&
    a.worldY === b.worldY &&
    magnetIdOf(a) === magnetIdOf(b) &&
    a.offsetX === b.offsetX &&
    a.offsetY === b.offsetY
  );
}

export const isSamePlace = (
  one: AnnotationPosition | null | undefined,
  other: AnnotationPosition | null | undefined,
): boolean => one === other || (one && other ? positionEquals(one, other) : false);
