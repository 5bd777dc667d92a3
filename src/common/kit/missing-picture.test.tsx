import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { serviceSigns } from '#core';
import { useMissingPicture } from './missing-picture';

test('a picture out of reach is tried again once the service is back, and only then', () => {
  const { result, rerender } = renderHook(useMissingPicture, { initialProps: 'face' });
  const isMissing = () => result.current[0];
  act(() => result.current[1]());
  expect(isMissing()).toBe(true);
  act(() => serviceSigns.noteAnswer());
  expect(isMissing()).toBe(true);
  rerender('other');
  expect(isMissing()).toBe(false);
  rerender('face');
  act(() => {
    serviceSigns.noteFailure();
    serviceSigns.noteAnswer();
  });
  expect(isMissing()).toBe(false);
});
