import { useEffect, useRef, useState } from 'react';
import { photoModule } from '#native/photo';
import { plimModule } from '#native/plim';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** What can be sent along: a picture or a video, or room for one. */
export interface FeedbackUpload {
  /** Of a video it is a picture. Empty where nothing is attached. */
  readonly imagePath: string;
  readonly videoPath: string;
  readonly isVideo: boolean;
  /** The picture with which the form was opened. */
  readonly isScreenshot: boolean;
  /** In bytes; some hosts give it as text or not at all. */
  readonly size: number | string;
  /** The user is choosing it, or the host prepares it. */
  readonly isCompressing: boolean;
}

const nothing: FeedbackUpload = {
  imagePath: '',
  videoPath: '',
  isVideo: false,
  isScreenshot: false,
  size: 0,
  isCompressing: false,
};

type Slots = readonly [first: FeedbackUpload, second: FeedbackUpload];
type Place = 0 | 1;

const put = ([first, second]: Slots, place: Place, upload: FeedbackUpload): Slots =>
  filledFromTheFirst(place === 0 ? [upload, second] : [first, upload]);

const filledFromTheFirst = ([first, second]: Slots): Slots =>
  first.imagePath === '' && second.imagePath !== '' ? [second, nothing] : [first, second];

export const filesOf = (slots: Slots): string[] =>
  slots.flatMap(({ imagePath, videoPath }) => [imagePath, videoPath]);

/** At most two, and the first of them is the picture of the screen. */
export function useAttachments(screenshotPath: string) {
  const [slots, setSlots] = useState<Slots>([nothing, nothing]);
  useEffect(() => {
    const screenshot = { ...nothing, imagePath: screenshotPath, isScreenshot: true };
    setSlots(([, second]) => [screenshot, second]);
  }, [screenshotPath]);

  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const add = async (place: Place) => {
    setSlots((now) => put(now, place, { ...now[place], isCompressing: true }));
    try {
      const picked = await photoModule.selectFeedbackUpload();
      if (isOpen.current) {
        setSlots((now) => put(now, place, { ...nothing, ...picked, size: picked.size ?? 0 }));
      } else {
        plimModule.removeFiles([picked.imagePath, picked.videoPath]);
      }
    } catch (error) {
      // Only this slot: what the user removed meanwhile must not come back.
      setSlots((now) => put(now, place, { ...now[place], isCompressing: false }));
      explain(error);
    }
  };

  const remove = (place: Place) => {
    const { imagePath, videoPath } = slots[place];
    setSlots((now) => put(now, place, nothing));
    plimModule.removeFiles([imagePath, videoPath]);
  };

  return {
    slots,
    count: slots.filter(({ imagePath }) => imagePath !== '').length,
    isPreparing: slots.some(({ isCompressing }) => isCompressing),
    add,
    remove,
  };
}

/** The user knows of having given up, which is the only other way to fail. */
function explain(error: unknown): void {
  const { message } = error as Partial<Error>;
  if (message === 'exceeded') showToast(T('feedback-exceed-max-limit'));
  if (message === 'unavailable') showToast(T('feedback-unavailable-os'));
}
