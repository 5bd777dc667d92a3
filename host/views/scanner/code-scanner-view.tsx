import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import type { CodeScannerView as NativeView } from '#native/views/code-scanner';
import { CodeDesk } from './code-desk';
import { codeIn } from './read-code';

type Props = Parameters<typeof NativeView>[0];

/** Milliseconds between two looks at the camera's picture. */
const PAUSE = 200;

/**
 * What the camera sees, in search of codes. Where there is no camera, or no code to hold before it,
 * its user picks a picture of one or types its text.
 */
export function CodeScannerView({ style, nativeID, onCodeRead }: Props) {
  const film = useRef<HTMLVideoElement>(null);
  const [hasCamera, setHasCamera] = useState(true);
  const look = useEffectEvent(() => {
    const { current } = film;
    const text = current?.videoWidth && codeIn(current, [current.videoWidth, current.videoHeight]);
    if (text) onCodeRead({ text });
  });

  useEffect(() => {
    const camera = openCamera();
    camera.then(
      (stream) => {
        if (film.current) film.current.srcObject = stream;
      },
      () => setHasCamera(false),
    );
    const looking = setInterval(() => look(), PAUSE);
    return () => {
      clearInterval(looking);
      camera.then(close, () => {});
    };
  }, []);

  return (
    <View style={[style, { backgroundColor: '#000000' }]} nativeID={nativeID}>
      <video ref={film} className="scanner-film" autoPlay muted playsInline />
      <CodeDesk hasCamera={hasCamera} onCode={(text) => onCodeRead({ text })} />
    </View>
  );
}

/** Pages that are not served safely have no cameras to ask for. */
const openCamera = async () =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });

const close = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop();
};
