/*
 * Shows the card of one tour step and moves the tour along. Mounted views register their steps in
 * the tour's `tipViewData`; the card takes its own entry from there and a place from useTipPlace,
 * which useWithinWindow then corrects by the measured size. The footer's buttons run the callback
 * of the step and afterwards look for the nearest registered step in that direction. Closing,
 * Escape and running past either end all lead to `finish`, which hides the card and reports the
 * tour as read.
 */
import { useContext, useState } from 'react';
import { LayoutAnimation, StyleSheet, View, type ViewStyle } from 'react-native';
import { T } from '../i18n';
import {
  animationConfigs,
  DimensionContext,
  fixedColors,
  IconButton,
  ModalScope,
  noFocusRing,
  radius,
  slidingPlace,
  space,
  ThemedText,
  textStyles,
  WHITE,
} from '../kit';
import { CloseDynamicSvg } from '../kit/icons';
import type { TipPlace } from './make-tip';
import { StepContent } from './step-content';
import { useTips } from './tip-context';
import { TipFooter } from './tip-footer';
import type { TourType } from './tip-types';
import { useTipPlace } from './use-tip-place';
import { useTipTexts } from './use-tip-texts';

/** What a step asks the application to do before the tour goes on, such as to trade panels. */
const DEED = 350;

interface TipProps {
  type: TourType;
  /** Of the step. */
  index: number;
}

/** The card of one step, and a ground that keeps touches from what it explains. */
export function Tip({ type, index }: TipProps) {
  const tour = useTips(type);
  /** After the greeting. Where there is little room, some have nothing to tell of. */
  const steps = [...tour.tipViewData.keys()].filter((step) => step > 0).toSorted((a, b) => a - b);
  // The last argument tells whether this is the final step. With steps 1, 3 and 4 registered that
  // is 4; with none after the greeting it is the greeting itself, 0.
  const texts = useTipTexts(type, index, index === (steps.at(-1) ?? 0));
  const place = useTipPlace(tour, index);
  // Hides the card at once, while `onRead` waits for the animation. Nothing sets it back, so it
  // lasts until the card is mounted anew.
  const [isOver, setIsOver] = useState(false);
  const data = tour.tipViewData.get(index);
  const within = useWithinWindow(place);
  // Has to stay below the hooks, which must run in the same order on each render, also when there
  // is nothing to show.
  if (!data || !place || isOver) return null;

  const finish = () => {
    // Configured before the state changes, so that the disappearance is what gets animated.
    // `onRead` is passed as the callback for the end of that animation.
    LayoutAnimation.configureNext(animationConfigs.quickSpring, tour.onRead);
    setIsOver(true);
  };
  /** To the next step in that direction for which there is something to point at. */
  const go = (direction: 1 | -1, deed?: () => void) => {
    // Skips steps that no mounted view has registered. With 0, 1 and 3 registered, going on from 1
    // passes over 2 and lands on 3; going back from 3 lands on 1. Leaving the range from 0 to
    // `maxStep` on either side finishes the tour.
    const move = () => {
      let next = index + direction;
      while (next >= 0 && next <= tour.maxStep && !tour.tipViewData.has(next)) next += direction;
      if (next < 0 || next > tour.maxStep) finish();
      else tour.onChangeStep(next);
    };
    deed?.();
    // With a deed the step changes 350 milliseconds after the deed was started, as its end is not
    // awaited. Without one there is nothing to wait for.
    if (deed) setTimeout(move, DEED);
    else move();
  };

  // With a mask the full-size view takes touches itself. Without it, `box-none` lets them through
  // to the application, while the card still receives its own.
  return (
    <ModalScope onEscape={finish} isModal={tour.withMask}>
      <View style={StyleSheet.absoluteFill} pointerEvents={tour.withMask ? 'auto' : 'box-none'}>
        <View
          role="dialog"
          aria-modal={tour.withMask}
          tabIndex={-1}
          aria-label={texts.title}
          onLayout={within.onLayout}
          style={[styles.card, noFocusRing, slidingPlace, within.tipStyle]}
        >
          {place.arrowStyle && (
            <View style={[styles.arrow, place.arrowStyle, within.arrowStyle]}>
              <View style={styles.point} />
            </View>
          )}
          <View style={styles.header}>
            {texts.titleEmoji !== '' && (
              <ThemedText value={texts.titleEmoji} style={styles.emoji} />
            )}
            <ThemedText role="heading" value={texts.title} numberOfLines={1} style={styles.title} />
            <IconButton
              Icon={CloseDynamicSvg}
              label={T('default-close')}
              fill={WHITE}
              onPress={finish}
              style={styles.close}
            />
          </View>
          <View style={styles.content}>
            <StepContent type={type} index={index} info={texts.info} />
          </View>
          <TipFooter
            texts={texts}
            position={steps.indexOf(index) + 1}
            count={steps.length}
            onNext={() => go(1, data.onPositiveCallback)}
            onBack={() => go(-1, data.onNegativeCallback)}
          />
        </View>
      </View>
    </ModalScope>
  );
}

/**
 * Offsets in a style may also be percentages or other non-numbers. Those cannot be reckoned with
 * here, so they count as undefined and are passed on unchanged.
 */
const numberOf = (value: unknown) => (typeof value === 'number' ? value : undefined);

/** Moves the card where it would reach beyond an edge of the window, which nothing could bring back. */
function useWithinWindow(place?: TipPlace) {
  const { windowWidth, windowHeight } = useContext(DimensionContext);
  // Zero until the first layout has been measured, so the first corrections are made without the
  // card's size.
  const [size, setSize] = useState({ width: 0, height: 0 });
  const { tipStyle = {}, arrowStyle = {} } = place ?? {};
  const top = numberOf(tipStyle.top);
  const left = numberOf(tipStyle.left);
  const right = numberOf(tipStyle.right);
  // The largest distance from the right edge at which the card's left side still keeps `space.xs`
  // from the window's left edge.
  const mostRight = Math.max(0, windowWidth - size.width - space.xs);
  // How far the card would reach below the window, margin included. With a top of 500, a height of
  // 400 and a window of 800, it is 100 plus `space.xs`. It starts from the place asked for and not
  // from the corrected one, so measuring again does not add up shifts.
  const up = Math.max(0, (top ?? 0) + size.height + space.xs - windowHeight);
  const aside = Math.max(0, (left ?? 0) + size.width + space.xs - windowWidth);
  const arrowTop = numberOf(arrowStyle.top) ?? 0;
  // An arrow with a negative top sticks out above the card and moves along with it. Otherwise it
  // sits at the card's side and is lowered by as much as the card was raised: with a shift of 100,
  // a top of 40 becomes 140.
  const isBeside = arrowTop >= 0;
  // Only offsets that came as numbers are overwritten. Adding a missing one would pin the card to
  // a second edge.
  return {
    onLayout: ({ nativeEvent }: { nativeEvent: { layout: typeof size } }) =>
      setSize(nativeEvent.layout),
    tipStyle: {
      ...tipStyle,
      ...(top !== undefined && { top: Math.max(0, top - up) }),
      ...(left !== undefined && { left: Math.max(0, left - aside) }),
      ...(right !== undefined && { right: Math.min(Math.max(0, right), mostRight) }),
    } satisfies ViewStyle,
    /** Goes on pointing at what the card stands beside. */
    arrowStyle: isBeside && { top: arrowTop + up },
  };
}

/**
 * Side of a square that is turned by 45 degrees, so that one corner forms the point; across its
 * corners it measures about 17.
 */
const ARROW = 12;
/** Between a label and the title of a dialog. */
const TITLE = 18;

/**
 * The card is positioned absolutely, and the computed place comes last in its list of styles, so
 * offsets given there win over anything set here.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    width: 438,
    maxWidth: '100%',
    borderRadius: radius.s,
    backgroundColor: fixedColors.tip,
  },
  arrow: { position: 'absolute', width: ARROW, height: ARROW },
  point: {
    width: ARROW,
    height: ARROW,
    backgroundColor: fixedColors.tip,
    transform: [{ rotate: '45deg' }],
  },
  header: { height: 88, paddingHorizontal: space.l, flexDirection: 'row', alignItems: 'center' },
  emoji: { ...textStyles.label, marginRight: space.xs },
  title: { flex: 1, fontSize: TITLE, fontWeight: '500', color: WHITE },
  close: { marginRight: -space.xs },
  content: { paddingHorizontal: space.l, gap: space.m },
});
