import { type FocusEvent, type KeyboardEvent, useState } from 'react';
import type { ViewProps } from 'react-native';
import type { ListKeys } from './list-keys';

const steps: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowUp: -1 };

/** The arrow keys lead from a field to the items that it offers below, and from one to the next. */
export function useListKeys(itemTestId: string): ListKeys {
  const [list, setList] = useState<HTMLElement | null>(null);
  const [isInList, setInList] = useState(false);
  const items = () => [
    ...(list?.querySelectorAll<HTMLElement>(`[data-testid="${itemTestId}"]`) ?? []),
  ];

  const listProps = {
    ref: setList,
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key];
      if (!step || !isInList) return;
      event.preventDefault();
      const all = items();
      const at = all.findIndex((item) => item.parentElement?.contains(document.activeElement));
      all[Math.max(0, at + step)]?.focus();
    },
    onBlur: ({ relatedTarget }: FocusEvent) => {
      if (!list?.contains(relatedTarget)) setInList(false);
    },
  };
  return {
    isInList,
    onFieldKey(key) {
      const first = key === 'ArrowDown' && items()[0];
      if (!first) return;
      setInList(true);
      first.focus();
    },
    // The toolkit's types know of the events of devices only.
    listProps: listProps as unknown as ViewProps,
  };
}
