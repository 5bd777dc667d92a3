/*
 * Reads the flags of this device once, derives the state of the tours from them and hands that to
 * the children through a context. A tour card is drawn over the children only when one is chosen,
 * while both option dialogs stay mounted and follow their visible prop. Tours and questions share
 * the same flags, so what one marks as read the other sees on the next render.
 */
import type { ReactNode } from 'react';
import { useIsHomeVisible } from '#core';
import { useCanvasReady, useIsActiveBoardEditable } from '../accessors';
import { BrowserDisplayModal } from './options/browser-display-modal';
import { PensStyleModal } from './options/pens-style-modal';
import { Tip } from './tip';
import { TipContext, type TourState } from './tip-context';
import { TipTypes, type TourType } from './tip-types';
import { useOptionPrompts } from './use-option-prompts';
import { useReadFlags } from './use-read-flags';
import { useTours } from './use-tours';

/** Guides new users through what it holds. */
export function TipsProvider({ children }: { children: ReactNode }) {
  const flags = useReadFlags();
  const tours = useTours(flags);
  const { pensStyle, browserDisplay } = useOptionPrompts(flags);
  const shown = useShownTour(tours);
  // The key gives another tour a new Tip, so nothing the former card held in state is carried
  // over.
  return (
    <TipContext value={tours}>
      {children}
      {shown && <Tip key={shown} type={shown} index={tours[shown].step} />}
      <PensStyleModal
        visible={pensStyle.modalVisible}
        onRequestClose={pensStyle.onRequestModalClose}
      />
      <BrowserDisplayModal
        visible={browserDisplay.modalVisible}
        onRequestClose={browserDisplay.onRequestModalClose}
      />
    </TipContext>
  );
}

/** One at a time, and each where there is what it tells of. */
function useShownTour(tours: Readonly<Record<TourType, TourState>>): TourType | undefined {
  const isHomeVisible = useIsHomeVisible();
  const isEditable = useIsActiveBoardEditable();
  const isCanvasReady = useCanvasReady();
  const { CANVAS, BROWSER, PRESENTATION } = TipTypes;
  // Until the flags are loaded everything counts as read, so no card flashes up for someone who is
  // done.
  if (isHomeVisible) return tours[BROWSER].read ? undefined : BROWSER;
  // An unread canvas tour on a board that is not editable falls through, so a presentation can
  // still be told of.
  if (!tours[CANVAS].read && isEditable && isCanvasReady) return CANVAS;
  const { read, listen } = tours[PRESENTATION];
  return !read && listen ? PRESENTATION : undefined;
}
