/*
 * Makes a new page for each measured sheet, holding one locked white rectangle of the sheet's size
 * with its label in the middle. The label is also the page's name.
 */
import { stepsFor } from '#drawing';
import * as pb from '#protocol';
import { makePage } from '../actions/make-board';
import type { Page } from '../records/pages';
import type { Sheet } from './pdf-sheets';

/** A page for each sheet: its outline and number, as nothing here can draw what it holds. */
export const pdfPages = (sheets: readonly Sheet[]): Page[] =>
  sheets.map(({ width, height }, index) => {
    // The index starts at 0, so the third of five sheets is "Page 3 of 5".
    const label = `Page ${index + 1} of ${sheets.length}`;
    const text = new pb.Text().setContent(label).setFontSize(24).setAlign(pb.Text.Align.CENTER);
    const shape = new pb.Shape()
      .setKind(pb.Shape.Kind.RECTANGLE)
      .setWidth(width)
      .setHeight(height)
      .setFillColor('#FFFFFF')
      .setStrokeColor('#C4C4D4')
      .setStrokeWidth(2)
      .setText(text);
    // The id repeats from page to page, as each is made from steps of its own.
    const magnet = new pb.Magnet()
      .setMagnetId('1')
      .setOrder(1)
      .setScale(1)
      .setIsLocked(true)
      .setShape(shape);
    return makePage({ name: label, steps: stepsFor([{ to: magnet }]) });
  });
