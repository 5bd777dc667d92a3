import { type RefObject, useEffect } from 'react';
import type { Role, TextInput, View } from 'react-native';
import { elementOf } from '../element-of.web';
import { isFocusLost, isWithinReach, scopes, TAB_STOPS } from './within-reach.web';

/** Something that had the focus, and where it stood. */
interface Visit {
  readonly element: HTMLElement;
  /** What it was part of, the smallest first. */
  readonly places: readonly HTMLElement[];
  /** What came after it, then what came before, the nearest first. */
  readonly neighbours: readonly HTMLElement[];
}

/** Milliseconds after which a place has come, and the one before has gone. */
const ARRIVAL = 100;
const MOST_VISITS = 8;
/** What was pressed by key, the newest first. */
let visits: readonly Visit[] = [];
/** Whoever points needs no focus. */
let isByKey = false;
let isArriving = false;
/** Where the focus was brought since the last key. */
let found: HTMLElement | undefined;

function visitTo(element: HTMLElement): Visit {
  // A dialog leaves nothing beside it when it goes.
  const end = scopes.findLast((scope) => scope.element.contains(element))?.element;
  const places: HTMLElement[] = [];
  for (let at = element.parentElement; at && at !== end; at = at.parentElement) places.push(at);
  const stops = [...document.querySelectorAll<HTMLElement>(TAB_STOPS)];
  const isAfter = (stop: HTMLElement) =>
    Boolean(element.compareDocumentPosition(stop) & Node.DOCUMENT_POSITION_FOLLOWING);
  const before = stops.filter((stop) => stop !== element && !isAfter(stop));
  return { element, places, neighbours: [...stops.filter(isAfter), ...before.toReversed()] };
}

/** So far around what is only hidden there may be what has traded places with it. */
const CLOSELY = 3;

function nearestTo({ element, places, neighbours }: Visit): HTMLElement | undefined {
  const hasGone = !element.isConnected || element.matches(':disabled');
  const left = neighbours.filter(isWithinReach);
  for (const place of hasGone ? places : places.slice(0, CLOSELY)) {
    const nearest = place.isConnected && left.find((stop) => place.contains(stop));
    if (nearest) return nearest;
  }
  return undefined;
}

function findFocus(lost: Visit): void {
  if (!isFocusLost()) return;
  if (isArriving) {
    focusHeading();
    return;
  }
  for (const visit of [lost, ...visits]) {
    const next = isWithinReach(visit.element) ? visit.element : nearestTo(visit);
    if (next) {
      next.focus();
      found = next;
      return;
    }
  }
  focusHeading();
}

function focusHeading(): void {
  const headings = document.querySelectorAll<HTMLElement>('h1, h2, h3, [role="heading"]');
  const heading = [...headings].find(isWithinReach);
  if (!heading) return;
  heading.tabIndex = -1;
  heading.style.outline = 'none';
  heading.focus();
}

function onKeyDown({ key, target }: KeyboardEvent): void {
  isByKey = true;
  found = undefined;
  if ((key !== 'Enter' && key !== ' ') || !(target instanceof HTMLElement)) return;
  const others = visits.filter(({ element }) => element !== target);
  visits = [visitTo(target), ...others].slice(0, MOST_VISITS);
}

function onPointerDown(): void {
  isByKey = false;
}

/** Whoever points needs no focus, but an open dialog must not lose it to what lies beneath. */
function keepInDialog(): void {
  if (!isFocusLost()) return;
  const modal = scopes.findLast(({ element, isModal }) => isModal && !element.closest('[inert]'));
  modal?.element.querySelector<HTMLElement>('[role="dialog"]')?.focus();
}

function onFocusOut({ target, relatedTarget }: FocusEvent): void {
  if (relatedTarget || !(target instanceof HTMLElement)) return;
  const lost = isByKey ? visitTo(target) : undefined;
  // It is still there, and whoever takes its place may take the focus.
  setTimeout(() => {
    if (lost && !isWithinReach(target)) findFocus(lost);
    else keepInDialog();
  });
}

/** When what has the focus goes away, the keyboard goes on beside it, or where it was before. */
export function useFocusKeeper(): void {
  useEffect(() => {
    document.addEventListener('keydown', onKeyDown, true);
    document.addEventListener('pointerdown', onPointerDown, true);
    document.addEventListener('focusout', onFocusOut);
    return () => {
      document.removeEventListener('keydown', onKeyDown, true);
      document.removeEventListener('pointerdown', onPointerDown, true);
      document.removeEventListener('focusout', onFocusOut);
      isByKey = false;
    };
  }, []);
}

/** The user has come to another place, where the keyboard begins at the heading. */
export function enterPlace(): void {
  visits = [];
  isArriving = true;
  setTimeout(() => {
    isArriving = false;
    if (isByKey && (isFocusLost() || document.activeElement === found)) focusHeading();
  }, ARRIVAL);
}

/** What a key opens beside other things gets the focus, at what is chosen. Its `EscapeKey` gives it back. */
export function useFocusInside(view: RefObject<View | null>): void {
  useEffect(() => {
    const stops = elementOf(view.current)?.querySelectorAll<HTMLElement>(TAB_STOPS);
    if (!isByKey || !stops) return;
    const chosen = [...stops].find((stop) => stop.ariaChecked === 'true');
    (chosen ?? stops[0])?.focus();
  }, [view]);
}

/** For what turns other things into a choice: there the keyboard goes on, at the first of them. */
export function useFocusOnFirst(role: Role): void {
  useEffect(() => {
    if (!isByKey) return;
    // The menu from which they were asked for is still open.
    const timer = setTimeout(() => {
      const choices = document.querySelectorAll<HTMLElement>(`[role="${role}"]`);
      [...choices].find(isWithinReach)?.focus();
    });
    return () => clearTimeout(timer);
  }, [role]);
}

/** Takes the keyboard off the screen. Who has a real one stays in the field. */
export function endWriting(field: TextInput | null): void {
  if (!isByKey) field?.blur();
}
