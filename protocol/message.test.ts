import { expect, it } from 'vitest';
import * as pb from '#protocol';

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');

it('writes fields in the order of their declaration', () => {
  const event = new pb.PageEventUpdateMagnet()
    .setMagnetId('5')
    .setSkipUndoRedo(true)
    .setText(new pb.Text());
  expect(hex(event.serializeBinary())).toBe('080540012200');
  const back = pb.PageEventUpdateMagnet.deserializeBinary(event.serializeBinary());
  expect(back.getMagnetCase()).toBe(pb.PageEventUpdateMagnet.MagnetCase.TEXT);
  expect(back).toEqual(event);
  expect(back.toObject()).toMatchObject({ magnetId: '5', skipUndoRedo: true, image: undefined });
});
