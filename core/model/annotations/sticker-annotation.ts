import type * as pb from '#protocol';
import type { FieldsOf } from '../fields';
import type { Avatar } from '../guests/avatar';
import { pbTimestampToDate } from '../message-time';
import { AnnotationBase } from './annotation-base';
import { annotationType } from './kinds';
import { genLocalId } from './local-ids';
import { type PositionData, pbInfoToPosition, positionDataToPosition } from './position';
import type { AnnotationCreation } from './requests';

/** How far the user has read the stickers of a board. */
export interface StickersReadRecord {
  readUntil: number;
  readAt: Date;
}

/** A sticker as the REST API writes it; times in milliseconds. */
export interface StickerData extends PositionData {
  page_id: string;
  sticker_id: string;
  created_at: number;
  update_at: number;
  message: string;
  order: number;
}

/** A sticker on a page. */
export class StickerAnnotation extends AnnotationBase {
  readonly type = annotationType.Sticker;
  /** The sticker's emoji. */
  message = '';
  order = -1;

  constructor(fields: FieldsOf<StickerAnnotation, 'type'> = {}) {
    super();
    Object.assign(this, fields);
  }

  static fromResponseData(data: StickerData, creator: Avatar): StickerAnnotation {
    return new StickerAnnotation({
      id: data.sticker_id,
      pageId: data.page_id,
      position: positionDataToPosition(data),
      creator,
      createdAt: new Date(data.created_at),
      updateAt: new Date(data.update_at),
      message: data.message,
      order: data.order,
    });
  }

  static fromPbData(info: pb.StickerInfo, pageId: string, creator: Avatar): StickerAnnotation {
    return new StickerAnnotation({
      id: info.getStickerId(),
      pageId,
      position: pbInfoToPosition(info),
      creator,
      createdAt: pbTimestampToDate(info.getCreatedAt()),
      updateAt: pbTimestampToDate(info.getUpdateAt()),
      message: info.getMsg(),
      order: info.getOrder(),
    });
  }

  /** The sticker to show at once, while the service is still being asked to create it. */
  static fromLocalCreation(
    { pageId, body }: Pick<AnnotationCreation, 'pageId' | 'body'>,
    creator: Avatar,
  ): StickerAnnotation {
    return new StickerAnnotation({
      id: genLocalId(),
      pageId,
      position: positionDataToPosition(body),
      creator,
      message: body.message,
    });
  }

  clone(): StickerAnnotation {
    return new StickerAnnotation(this);
  }
}
