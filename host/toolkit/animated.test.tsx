/*
 * Renders an animated circle within a drawing and looks at both the resulting attribute and the
 * console.
 */
import { render } from '@testing-library/react';
import { Animated } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { expect, test, vi } from 'vitest';

test('a drawing can move without a complaint of the browser', () => {
  // React reports attributes it can't accept through console.error; the mock records and mutes
  // them.
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  const AnimatedCircle = Animated.createAnimatedComponent(Circle);
  const { container } = render(
    <Svg>
      <AnimatedCircle r={new Animated.Value(4)} />
    </Svg>,
  );
  expect(container.querySelector('circle')?.getAttribute('r')).toBe('4');
  expect(complain).not.toHaveBeenCalled();
});
