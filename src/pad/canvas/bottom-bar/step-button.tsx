import { useEffect, useRef } from 'react';
import { useThemeDesign } from '../../kit';
import type { IconView } from '../../kit/icons';
import { BarButton } from '../top-bar/bar-controls';

interface StepButtonProps<Target> {
  Icon: IconView;
  label: string;
  testID?: string;
  /** Where the step leads; nothing where there is no way on. */
  target: Target | undefined;
  onStep: (target: Target) => void;
}

/** Milliseconds in which a further tap is impatience, unless the last one has led on already. */
const PATIENCE = 500;

/** One step on or back. */
export function StepButton<Target>({ target, onStep, ...rest }: StepButtonProps<Target>) {
  const { themeColors } = useThemeDesign();
  const lastTap = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the last tap has led on.
  useEffect(() => {
    lastTap.current = 0;
  }, [target]);
  const step = () => {
    const now = Date.now();
    if (target === undefined || now - lastTap.current < PATIENCE) return;
    lastTap.current = now;
    onStep(target);
  };
  const isDeadEnd = target === undefined;
  return (
    <BarButton
      {...rest}
      disabled={isDeadEnd}
      fill={isDeadEnd ? themeColors.fill_3 : themeColors.fill_1}
      onPress={step}
    />
  );
}
