import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser } from '../device.ts';
import { Story } from './story.ts';

/** "40-60" tells the stories of these seeds; otherwise there is one, always the same. */
const { PLIM_STORIES = '1' } = process.env;
const [first = 1, last = first] = PLIM_STORIES.split('-').map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);
const TOLD_STEPS = 40;

async function tell(seed: number, time = ''): Promise<Story> {
  const story = new Story(seed);
  await story.tell(`dist/restless/${seed}${time}`);
  return story;
}

beforeAll(openBrowser);
afterAll(closeBrowser);

const limit = { timeout: 900_000 };

test.for(seeds)('after story %i everything holds', limit, async (seed) => {
  const { findings, steps } = await tell(seed);
  if (findings.length === 0) return;
  // Answers come a little earlier or later each time, so that it may go another way.
  const again = await tell(seed, ' again');
  const report = [
    ...findings,
    `Told again, the story ended with ${again.findings.join('; ') || 'no finding'}.`,
    'The last steps of the first time:',
    ...steps.slice(-TOLD_STEPS),
  ];
  expect.fail(report.join('\n'));
});
