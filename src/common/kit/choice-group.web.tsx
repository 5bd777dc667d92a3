/*
 * Gives a group of radios or tabs a single tab stop and lets keys move within it. An effect sets
 * the tab stops once, then a MutationObserver sets them again whenever items or their states
 * change. Key presses look the items up afresh, so no list of them can go stale.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { elementOf } from '../element-of.web';
import type { ChoiceGroupProps } from './choice-group';
import { itemAfterKey } from './item-after-key';

/**
 * Disabled items are left out here, so they neither become the stop nor get the focus from a key.
 */
const ITEMS = ':is([role="radio"], [role="tab"]):not(:disabled, [aria-disabled="true"])';
const CHOSEN = '[aria-checked="true"], [aria-selected="true"]';

const itemsOf = (group: HTMLElement) => [...group.querySelectorAll<HTMLElement>(ITEMS)];

/** The keyboard stops at the group once, at what is chosen. */
function keepOneStop(group: HTMLElement): void {
  const items = itemsOf(group);
  // With nothing chosen the first item is the stop, or the group could not be reached by Tab.
  const stop = items.find((item) => item.matches(CHOSEN)) ?? items[0];
  for (const item of items) {
    const tabIndex = item === stop ? 0 : -1;
    if (item.tabIndex !== tabIndex) item.tabIndex = tabIndex;
  }
}

/** Around several choices of which one holds: the arrow keys lead from one to the next. */
export function ChoiceGroup({ isChosenByPress = false, ...rest }: ChoiceGroupProps) {
  const view = useRef<View>(null);

  // An effect event sees the current isChosenByPress, though the listener is added once.
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const group = elementOf(view.current);
    const next = group && itemAfterKey(event, itemsOf(group));
    // Other keys, and those with Ctrl, Meta or Alt, go on untouched.
    if (!next) return;
    event.preventDefault();
    event.stopPropagation();
    next.focus();
    // Runs the item's own press handler, so the choice is made as by a tap.
    if (!isChosenByPress) next.click();
  });

  useEffect(() => {
    const group = elementOf(view.current);
    if (!group) return;
    keepOneStop(group);
    const observer = new MutationObserver(() => keepOneStop(group));
    // Without tabindex in this list, the changes that keepOneStop makes do not call it again.
    const attributeFilter = ['aria-checked', 'aria-selected', 'aria-disabled'];
    observer.observe(group, { subtree: true, childList: true, attributeFilter });
    const listen = (event: KeyboardEvent) => onKeyDown(event);
    group.addEventListener('keydown', listen);
    return () => {
      observer.disconnect();
      group.removeEventListener('keydown', listen);
    };
  }, []);

  return <View {...rest} ref={view} />;
}
