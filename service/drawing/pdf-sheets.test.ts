/*
 * Gives readSheets files of about four megabytes that would be slow to search carelessly, and
 * checks only that it returns within two seconds, not what it finds.
 */
import { deflateSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { readSheets } from './pdf-sheets';

const SIZE = 4_000_000;
/**
 * The count is cut to a whole number: 11 characters fit 363,636 times.
 */
const fill = (part: string) => part.repeat(SIZE / part.length);

/** Unpacks to a thousand times its length, and then turns out to be damaged. */
const bomb = deflateSync(Buffer.alloc(30_000_000)).toString('latin1').slice(0, -4);

test.each([
  ['boxes that never close', fill('/MediaBox [')],
  ['packed records without a start', `${fill('/ObjStm ')}stream endstream`],
  ['packed records that unpack to too much', fill(`/ObjStm stream\n${bomb}\nendstream `)],
])('a file of %s is read in no time', (_, content) => {
  const start = performance.now();
  readSheets(Buffer.from(`%PDF-1.7\n${content}`, 'latin1'));
  expect(performance.now() - start).toBeLessThan(2000);
});
