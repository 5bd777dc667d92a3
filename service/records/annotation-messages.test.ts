/*
 * Sends 5000 times, 7,919 milliseconds apart, through a serialized thread message and checks that
 * dividing by a million and rounding down restores each of them exactly.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { nanoseconds } from './annotation-messages';

test('whoever divides a time by a million gets the same millisecond back', () => {
  const start = Date.UTC(2026, 0, 1);
  const times = Array.from({ length: 5000 }, (_, index) => start + index * 7_919);
  const sent = new pb.ThreadInfo();
  const received = times.map((time) => {
    const bytes = sent.setUpdateAt(nanoseconds(time)).serializeBinary();
    return Math.floor(pb.ThreadInfo.deserializeBinary(bytes).getUpdateAt() / 1_000_000);
  });
  expect(received).toEqual(times);
});
