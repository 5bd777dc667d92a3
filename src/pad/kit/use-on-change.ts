import { useEffect, useEffectEvent, useRef } from 'react';
import { shallowEqual } from 'react-redux';

/** Tells when the value, or a member of it, has become another since the view appeared. */
export function useOnChange(value: unknown, onChange?: () => void): void {
  const last = useRef(value);
  const changed = useEffectEvent(() => onChange?.());
  useEffect(() => {
    if (shallowEqual(last.current, value)) return;
    last.current = value;
    changed();
  }, [value]);
}
