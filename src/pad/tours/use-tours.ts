/*
 * Joins the step, the listening state and the registered step data of a tour with its read flag
 * into one TourState. useTours holds one such state for each of the three tours and lets bus
 * events act on them. Finishing a tour goes through onRead to the shared flags, whereas hiding it
 * leaves them alone.
 */
import { useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { PadEventNames } from '../accessors';
import { animationConfigs, useBusEvent } from '../kit';
import type { TipViewData, TourState } from './tip-context';
import { TipTypes, type TourType, tours } from './tip-types';
import type { ReadFlags } from './use-read-flags';

const { CANVAS, BROWSER, PRESENTATION } = TipTypes;

function useTour(type: TourType, { isRead, markRead }: ReadFlags) {
  const [step, setStep] = useState(0);
  const [listen, setListen] = useState(false);
  // One map for the life of the hook, changed in place: registering a step does not cause a render
  // by itself.
  const [steps] = useState(() => new Map<number, TipViewData>());
  const { maxStep, prompt } = tours[type];
  const state: TourState = {
    step,
    onChangeStep(next) {
      LayoutAnimation.configureNext(animationConfigs.quickSpring);
      setStep(next);
    },
    maxStep,
    read: isRead(type),
    onRead() {
      setListen(false);
      markRead(prompt ? [type, prompt] : [type]);
    },
    listen,
    onListen: () => setListen(true),
    tipViewData: steps,
    registerTipViewData: (at, data) => void steps.set(at, data),
    unregisterTipViewData: (at) => void steps.delete(at),
    withMask: true,
  };
  const hide = () => setListen(false);
  const reset = () => {
    hide();
    setStep(0);
  };
  return { state, hide, reset };
}

/** How far the user is in each tour. */
export function useTours(flags: ReadFlags): Readonly<Record<TourType, TourState>> {
  const canvas = useTour(CANVAS, flags);
  const browser = useTour(BROWSER, flags);
  const presentation = useTour(PRESENTATION, flags);
  useBusEvent(PadEventNames.SHOW_TIP, ({ type }) => {
    // Only this tour waits to be called for; the other two depend on their flag and on where the
    // user is.
    if (type === PRESENTATION) presentation.state.onListen();
  });
  useBusEvent(PadEventNames.HIDE_TIP, ({ type }) => {
    if (type === PRESENTATION) presentation.hide();
  });
  useBusEvent(PadEventNames.RESET_TIP, () => {
    for (const { reset } of [canvas, browser, presentation]) reset();
    // The option questions keep their flags, so a reset does not make an answered one due again.
    flags.forget([CANVAS, BROWSER, PRESENTATION]);
  });
  return {
    [CANVAS]: canvas.state,
    [BROWSER]: browser.state,
    [PRESENTATION]: presentation.state,
  };
}
