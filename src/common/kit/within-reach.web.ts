/** What the keyboard stops at. */
export const TAB_STOPS =
  ':is(a[href], button, input, select, textarea, [tabindex]):not(:disabled, [tabindex="-1"])';

interface Scope {
  readonly element: HTMLElement;
  readonly isModal: boolean;
  /** What had the focus when it was opened, the last first. */
  readonly returnTo: readonly HTMLElement[];
}

/** Everything with keys of its own; what was opened last has the keyboard. */
export const scopes: Scope[] = [];

/** Others may stand on a page that has been covered since. */
export const topScope = () =>
  scopes.findLast(({ element }) => !element.parentElement?.closest('[inert]'));

/** Whether the keyboard could get there now. */
export function isWithinReach(element: HTMLElement): boolean {
  const modal = scopes.findLast(({ element, isModal }) => isModal && !element.closest('[inert]'));
  return (
    element.isConnected &&
    !element.matches(':disabled, [aria-disabled="true"]') &&
    !element.closest('[inert]') &&
    // Tests run where nothing is ever laid out.
    element.checkVisibility?.({ visibilityProperty: true }) !== false &&
    (!modal || modal.element.contains(element))
  );
}

/** Browsers take their time to move it away from what has gone out of reach. */
export const isFocusLost = () =>
  document.activeElement === document.body || Boolean(document.activeElement?.closest('[inert]'));
