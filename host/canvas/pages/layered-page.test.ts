import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { LayeredPage } from './layered-page';

const place = (positionX: number) =>
  new pb.PageEvent().setTransformMagnet(
    new pb.PageEventTransformMagnet().setMagnetId('7').setMask(1).setPositionX(positionX),
  );

test('what somebody is just doing lies above what counts, and below what oneself has done', () => {
  const magnet = new pb.Magnet().setMagnetId('7');
  const page = new LayeredPage();
  page.load([new pb.PageEvent().setAddMagnet(new pb.PageEventAddMagnet().setMagnet(magnet))]);
  const position = () => {
    const [item] = page.content.items;
    return item?.content instanceof pb.Magnet && item.content.getPositionX();
  };
  const own = place(1);
  page.lay('own', own);
  page.slip('guest', place(2));
  expect(position()).toBe(1);
  page.accept(own, 'own');
  expect(position()).toBe(2);
  page.accept(place(3));
  expect(position()).toBe(2);
  page.slip('guest', place(4));
  expect(position()).toBe(4);
  page.lift('guest');
  expect(position()).toBe(3);
});
