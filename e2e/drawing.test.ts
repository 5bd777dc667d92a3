import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectLook, expectSameLook, expectSeenBy, pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { Network } from './network.ts';
import { goToBoard } from './shared-board.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

async function openBoard(email: string) {
  const tablet = await openDevice('ipad');
  const network = await Network.of(tablet.context);
  await goToBoard(tablet, email);
  return { ...tablet, network };
}

test('two people draw on one board, with and without the network', async () => {
  const maya = await openBoard('maya@harbour.example');
  const ines = await openBoard('ines@harbour.example');
  const [one, other] = [maya.page, ines.page];
  await expectSameLook(one, other);

  await takeTool(one, 'Pen');
  await expectSeenBy(other, () =>
    drag(one, [
      [500, 850],
      [700, 750],
      [900, 850],
    ]),
  );
  await one.mouse.up();
  await expectSameLook(one, other);

  await takeTool(other, 'Note');
  await expectSeenBy(one, () => other.mouse.click(600, 400));
  await expectSeenBy(one, () => other.keyboard.type('Bring the tickets'));
  await takeTool(other, 'Select');
  await expectSeenBy(one, () =>
    drag(other, [
      [600, 340],
      [800, 600],
    ]),
  );
  await other.mouse.up();
  await takeTool(other, 'Pen');
  await expectSameLook(one, other);

  await maya.network.cut();
  await takeTool(one, 'Pen');
  await drag(one, [
    [450, 200],
    [900, 200],
  ]);
  await one.mouse.up();
  await takeTool(other, 'Marker');
  await drag(other, [
    [450, 300],
    [900, 300],
  ]);
  await other.mouse.up();
  await expectSeenBy(other, () => maya.network.restore());
  await expectSameLook(one, other);

  await takeTool(one, 'Note');
  await expectSeenBy(other, () => one.mouse.click(870, 400));
  await expectSeenBy(other, () => one.keyboard.insertText('Back at ten'));
  const written = await pixelsOf(other);
  await one.reload();
  await expectLook(one, written);
  await expectLook(other, written);
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});
