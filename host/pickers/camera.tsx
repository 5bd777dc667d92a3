/*
 * Takes a photo with the camera: opens a stream, shows it live on a sheet, and resolves with the
 * still that the user accepts. Without a stream, the user chooses a picture instead. The stream is
 * opened before the sheet and stopped after it, whichever way the sheet closes.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { Cancelled } from './choose-files';
import { pictureOf } from './jpeg';
import { choosePhotos } from './photos';
import { ask, Sheet } from './sheet';
import { texts } from './texts';

type Facing = 'user' | 'environment';

/**
 * Shared by all calls. It is true only until the browser has answered the request, not while the
 * sheet is open.
 */
let isStarting = false;

/** Nothing is to be seen while it starts, or while the browser asks: people may press again. */
async function startCamera(facingMode: Facing): Promise<MediaStream | undefined> {
  if (isStarting) throw new Cancelled();
  isStarting = true;
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode } });
  } catch {
    // A refusal and a missing camera both end here, as does a page where `navigator.mediaDevices`
    // is undefined; the caller then falls back to pictures.
    return undefined;
  } finally {
    isStarting = false;
  }
}

/** Lets the user take a photo, or choose one where there is no camera. */
export async function takePhoto(facingMode: Facing = 'environment'): Promise<Blob> {
  const stream = await startCamera(facingMode);
  if (!stream) {
    const words = texts();
    const [photo = new Blob()] = await choosePhotos({ title: words.camera, hint: words.noCamera });
    return photo;
  }
  try {
    return await ask<Blob>(texts().camera, (answer) => <Camera stream={stream} onTake={answer} />);
  } finally {
    // Runs after a cancelled sheet too; otherwise the camera would stay on.
    for (const track of stream.getTracks()) track.stop();
  }
}

function Camera({ stream, onTake }: { stream: MediaStream; onTake: (photo: Blob) => void }) {
  const words = texts();
  const film = useRef<HTMLVideoElement>(null);
  const [photo, setPhoto] = useState<Blob>();
  useLayoutEffect(() => {
    if (film.current) film.current.srcObject = stream;
  }, [stream]);
  const take = async () => {
    const { current } = film;
    if (!current) return;
    // Pausing first makes the frame that stays on view the one that is drawn.
    current.pause();
    setPhoto(await pictureOf(current, [current.videoWidth, current.videoHeight]));
  };
  const retake = () => {
    setPhoto(undefined);
    void film.current?.play();
  };
  return (
    <Sheet title={words.camera}>
      <video ref={film} className="picker-film" autoPlay muted playsInline />
      <div className="picker-foot">
        {photo ? (
          <>
            <button type="button" className="picker-button" onClick={retake}>
              {words.retake}
            </button>
            <button type="button" className="picker-button" onClick={() => onTake(photo)}>
              {words.usePhoto}
            </button>
          </>
        ) : (
          <button
            type="button"
            className="picker-shutter"
            aria-label={words.takePhoto}
            onClick={take}
          />
        )}
      </div>
    </Sheet>
  );
}
