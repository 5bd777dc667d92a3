/*
 * Draws a vector animation into a div of its own, with a player fetched on demand. One effect
 * builds the animation from the document and keeps it in state; a second moves it by progress or
 * autoPlay once it is there. The commands of the ref act on that same animation and do nothing
 * before it exists.
 */
import type { AnimationItem } from 'lottie-web';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import type { AnimationCommands, AnimationView as NativeView } from '#native/views/animation';

type Props = Parameters<typeof NativeView>[0];

/** The player is loaded by the first animation that is shown. */
const loadPlayer = () => import('lottie-web/build/player/lottie_light').then((it) => it.default);

/** Plays vector animations. */
export function AnimationView(props: Props) {
  const { ref, style, nativeID, document, fit = 'contain', progress } = props;
  const { autoPlay = false, loop = false, onEnd } = props;
  const stage = useRef<HTMLDivElement>(null);
  const [animation, setAnimation] = useState<AnimationItem>();
  // Reaches the latest onEnd, so a new function from the parent doesn't rebuild the animation.
  const end = useEffectEvent(() => onEnd?.());

  useEffect(() => {
    if (!document) return;
    let shown: AnimationItem | undefined;
    let isWanted = true;
    loadPlayer().then((player) => {
      // The player can arrive after the cleanup has run; an animation made then would never be
      // destroyed.
      if (!isWanted || !stage.current) return;
      shown = player.loadAnimation({
        container: stage.current,
        renderer: 'svg',
        autoplay: false,
        loop,
        // The player writes into what it is given.
        animationData: JSON.parse(document),
        rendererSettings: {
          preserveAspectRatio: fit === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet',
        },
      });
      shown.addEventListener('complete', end);
      setAnimation(shown);
    });
    return () => {
      isWanted = false;
      shown?.destroy();
      setAnimation(undefined);
    };
  }, [document, fit, loop]);

  useEffect(() => {
    if (!animation) return;
    // A given progress wins over autoPlay. The flag makes the position a frame, not a time: 0.25
    // of 120 frames stops at frame 30.
    if (progress !== undefined) animation.goToAndStop(progress * animation.totalFrames, true);
    else if (autoPlay) animation.play();
  }, [animation, progress, autoPlay]);

  useImperativeHandle(
    ref as Ref<AnimationCommands>,
    () => ({
      playFrames({ from, to }) {
        // Else a jump would be measured from the frames that were played before.
        animation?.resetSegments(true);
        animation?.playSegments([from, to], true);
      },
      reset() {
        animation?.resetSegments(true);
        animation?.goToAndStop(0, true);
      },
    }),
    [animation],
  );
  return (
    <View style={style} nativeID={nativeID}>
      <div ref={stage} aria-hidden style={{ position: 'absolute', inset: 0, overflow: 'hidden' }} />
    </View>
  );
}
