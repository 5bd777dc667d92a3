/*
 * Lets listeners hear of replaced images through `RudderEmitter`, or on the device's channel where
 * hosts lack that emitter.
 */
import { eventSource } from '../lookup';

export interface ReplacedImageEvents {
  replaceImageEvent: {
    readonly fileId: string;
    readonly fileType: string;
    readonly fileSize: number;
    readonly boardId: string;
    readonly pageId: string;
  };
}

export const replacedImageEvents = eventSource<ReplacedImageEvents>('RudderEmitter');
