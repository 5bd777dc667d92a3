import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { itemAfterKey } from './item-after-key';
import type { ModalScopeProps } from './modal-scope';
import { useOpenModal } from './open-modals';
import { isFocusLost, isWithinReach, scopes, TAB_STOPS, topScope } from './within-reach.web';

/** What had the focus, then whatever that had taken it from, in case it is gone by then. */
function placesToReturnTo(): HTMLElement[] {
  const focused = document.activeElement;
  if (!(focused instanceof HTMLElement)) return [];
  // A modal on its way out has let go of the focus already.
  const around = scopes.findLast(
    ({ element }) => element.contains(focused) || (element.inert && focused === document.body),
  );
  return [focused, ...(around?.returnTo ?? [])];
}

export function ModalScope({
  children,
  onEscape,
  isModal = true,
  isLeaving = false,
}: ModalScopeProps) {
  const root = useRef<HTMLDivElement>(null);
  // Asked before the content is there, which may take the focus itself.
  const [returnTo] = useState(placesToReturnTo);
  useOpenModal(isModal && !isLeaving);

  const onKey = useEffectEvent((event: KeyboardEvent, element: HTMLElement) => {
    if (event.isComposing) return;
    if (event.key === 'Escape') {
      event.stopImmediatePropagation();
      if (!endWriting(element)) onEscape?.();
    }
    if (event.key === 'Tab' && isModal) keepInside(event, element);
    answerInMenu(event, element);
  });
  const takeFocus = useEffectEvent((element: HTMLElement) => {
    if (!isModal || element.contains(document.activeElement)) return;
    element.querySelector<HTMLElement>('[role="menuitem"], [role="dialog"]')?.focus();
  });

  useEffect(() => {
    const element = root.current;
    if (!element) return;
    const scope = { element, returnTo, isModal };
    const onKeyDown = (event: KeyboardEvent) => topScope() === scope && onKey(event, element);
    scopes.push(scope);
    document.addEventListener('keydown', onKeyDown);
    takeFocus(element);
    return () => {
      document.removeEventListener('keydown', onKeyDown);
      scopes.splice(scopes.indexOf(scope), 1);
      if (isFocusLost()) returnTo.find(isWithinReach)?.focus();
    };
  }, [returnTo, isModal]);

  return (
    <div ref={root} inert={isLeaving} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}

/** One key must not throw away what took a while to write. Names and the like are typed again at once. */
function endWriting(element: HTMLElement): boolean {
  const field = document.activeElement;
  if (!(field instanceof HTMLTextAreaElement) || !element.contains(field)) return false;
  if (field.value === '') return false;
  field.blur();
  return true;
}

/** After the last place comes the first; focus in another window, that of the toasts, is let be. */
function keepInside(event: KeyboardEvent, element: HTMLElement): void {
  const focused = document.activeElement;
  const isInside = element.contains(focused);
  if (!isInside && focused !== document.body) return;
  const stops = [...element.querySelectorAll<HTMLElement>(TAB_STOPS)];
  const [first, last] = [stops.at(0), stops.at(-1)];
  const isAtStop = stops.some((stop) => stop === focused);
  const isLeaving = event.shiftKey ? focused === first || !isAtStop : focused === last || !isInside;
  if (!isLeaving) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

/** The toolkit itself presses items by the return key only. */
function answerInMenu(event: KeyboardEvent, element: HTMLElement): void {
  const items = [...element.querySelectorAll<HTMLElement>('[role="menuitem"]')];
  const open = items.filter((item) => item.matches(TAB_STOPS));
  const pressed = event.key === ' ' && open.find((item) => item === event.target);
  const next = itemAfterKey(event, open);
  if (!pressed && !next) return;
  event.preventDefault();
  if (pressed) pressed.click();
  else next?.focus();
}
