/*
 * Keeps what is open beside the toolbar, a popup and the brush editor, in React state and hands it
 * down through two contexts, one to read and one to change. Parts that only open or close things
 * use the second, whose value stays the same object, so a change of state doesn't make them draw
 * again. A popup opens in two steps: its button is measured, and the answer puts it into the state
 * unless something newer was asked meanwhile.
 */
import { createContext, type ReactNode, type RefObject, useMemo, useState } from 'react';
import type { View } from 'react-native';
import type { ToolPopupModes } from '../constants';
import { useProvided } from './context';

/** The open popup, and the place in the window of the button that opened it. */
export interface PopupInfo {
  readonly mode: ToolPopupModes;
  readonly triggerLayout: { readonly x: number; readonly y: number; w: number; h: number };
}

interface LayoutInfo {
  popupInfo: PopupInfo | null;
  isPopupVisible: boolean;
  isBrushEditorVisible: boolean;
}

interface LayoutInfoSetters {
  showPopup(trigger: RefObject<View | null>, mode: ToolPopupModes): void;
  togglePopup(trigger: RefObject<View | null>, mode: ToolPopupModes): void;
  closePopup(): void;
  showBrushEditor(): void;
  closeBrushEditor(): void;
  toggleBrushEditor(): void;
  /** Whatever is open beside the toolbar. */
  closeAll(): void;
}

const LayoutContext = createContext<LayoutInfo | null>(null);
export const useLayoutInfo = () =>
  useProvided(LayoutContext, 'useLayoutInfo should be called under LayoutContext');
const LayoutSetterContext = createContext<LayoutInfoSetters | null>(null);
export const useLayoutInfoSetters = () =>
  useProvided(
    LayoutSetterContext,
    'useLayoutInfoSetters should be called under LayoutSetterContext',
  );

function layoutSetters(
  setPopup: (update: (popup: PopupInfo | null) => PopupInfo | null) => void,
  setEditor: (update: (isVisible: boolean) => boolean) => void,
): LayoutInfoSetters {
  /** A popup that was closed, or replaced, while its button was measured stays so. */
  let asked = {};
  // Without a mounted view no answer comes and the popup stays as it was, but an earlier
  // measurement still loses its claim.
  const measure = (
    { current: view }: RefObject<View | null>,
    mode: ToolPopupModes,
    next: (popup: PopupInfo | null, opened: PopupInfo) => PopupInfo | null,
  ) => {
    const own = {};
    asked = own;
    view?.measureInWindow((x, y, w, h) => {
      if (asked === own) setPopup((popup) => next(popup, { mode, triggerLayout: { x, y, w, h } }));
    });
  };
  const closePopup = () => {
    asked = {};
    setPopup(() => null);
  };
  return {
    showPopup: (trigger, mode) => measure(trigger, mode, (_, opened) => opened),
    // Open or not is judged when the measurement arrives. An open popup is closed even if it has
    // another mode: with popup A open, toggling B ends with none, not with B.
    togglePopup: (trigger, mode) =>
      measure(trigger, mode, (popup, opened) => (popup ? null : opened)),
    closePopup,
    showBrushEditor: () => setEditor(() => true),
    closeBrushEditor: () => setEditor(() => false),
    toggleBrushEditor: () => setEditor((isVisible) => !isVisible),
    closeAll() {
      closePopup();
      setEditor(() => false);
    },
  };
}

/** What stands open beside the toolbar. */
export function LayoutInfoProvider({ children }: { children: ReactNode }) {
  const [popupInfo, setPopupInfo] = useState<PopupInfo | null>(null);
  const [isBrushEditorVisible, setBrushEditorVisible] = useState(false);
  // Made once per provider: the token of the last request lives in this closure, and a second set
  // of setters could not call off what the first one had asked.
  const setters = useMemo(() => layoutSetters(setPopupInfo, setBrushEditorVisible), []);
  const value = useMemo(
    () => ({ popupInfo, isPopupVisible: popupInfo !== null, isBrushEditorVisible }),
    [popupInfo, isBrushEditorVisible],
  );
  return (
    <LayoutSetterContext value={setters}>
      <LayoutContext value={value}>{children}</LayoutContext>
    </LayoutSetterContext>
  );
}
