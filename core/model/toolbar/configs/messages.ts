/*
 * Translates toolbar settings into the protocol's ToolbarConfigs message and back. Each choice
 * from a fixed list of texts has one table that serves both directions. On the way out, a text
 * without a number falls back to a default; on the way in, a number without a text is dropped
 * along with empty texts. The directions are not mirror images: smart text settings go out but are
 * not read back, and stroke and eraser settings are not written.
 */
import * as pb from '#protocol';
import { ToolbarPositions } from '../../interface-options';
import type { TextFontSize } from '../fonts';
import type { ColorPalette } from '../sets/color-palette';
import type { LineArrow, ShapeMode } from '../tools';
import { type ModeConfigs, withoutEmptySettings } from './mode-configs';

const { ArrowStyle, FontSize, Position, Shape } = pb.ToolbarConfigs;

/** Texts and the numbers that stand for them in messages, read in both directions. */
class NumberedTexts<Text extends string> {
  /**
   * In a map, unlike in a plain object, a stored text such as "constructor" finds nothing by
   * accident.
   */
  private readonly numbers: ReadonlyMap<string, number>;
  private readonly texts: ReadonlyMap<number, Text>;

  /**
   * The record type asks for a number for each text, so a text added to the union does not compile
   * until its table has it. If two texts shared a number, reading back would give the later one.
   */
  constructor(numbers: Readonly<Record<Text, number>>) {
    const entries = Object.entries(numbers) as [Text, number][];
    this.numbers = new Map(entries);
    this.texts = new Map(entries.map(([text, number]) => [number, text]));
  }

  toNumber(text: Text): number | undefined {
    return this.numbers.get(text);
  }

  /** None for a number without text, such as the one that says "not given". */
  toText(number: number): Text | undefined {
    return this.texts.get(number);
  }
}

const shapes = new NumberedTexts<ShapeMode>({
  rectangle: Shape.RECTANGLE,
  ellipse: Shape.ELLIPSE,
  polygon3: Shape.POLYGON3,
  polygon4: Shape.POLYGON4,
  rounded_rectangle: Shape.ROUNDEDRECTANGLE,
  star: Shape.STAR,
  trapezoid: Shape.TRAPEZOID,
  parallelogram: Shape.PARALLELOGRAM,
  right_triangle: Shape.RIGHTTRIANGLE,
  barrel: Shape.BARREL,
});

const fontSizes = new NumberedTexts<TextFontSize>({
  h1: FontSize.H1,
  h2: FontSize.H2,
  h3: FontSize.H3,
  body: FontSize.BODY,
  auto: FontSize.AUTO,
});

const arrows = new NumberedTexts<LineArrow>({
  none: ArrowStyle.NONE,
  single: ArrowStyle.SINGLE,
  double: ArrowStyle.DOUBLE,
});

const positions = new NumberedTexts<ToolbarPositions>({
  [ToolbarPositions.LEFT]: Position.LEFT,
  [ToolbarPositions.RIGHT]: Position.RIGHT,
  [ToolbarPositions.BOTTOM]: Position.BOTTOM,
});

export const colorPaletteToPb = (palette: ColorPalette): pb.ToolbarConfigs =>
  new pb.ToolbarConfigs().setPaletteColorsList(palette.toColors());

/**
 * Plain and smart text share this table and its fallback.
 */
const toFontSize = (size: TextFontSize) => fontSizes.toNumber(size) ?? FontSize.FONTSIZEDEFAULT;

/** An update of the settings that are given. Stored texts of old can be unknown here. */
export function modeConfigsToPb(configs: ModeConfigs): pb.ToolbarConfigs {
  const message = new pb.ToolbarConfigs();
  const { shapeMode, textFontSize, lineArrow, smartTextFontSize } = configs;
  // An absent shape leaves the field alone, while an unknown one such as "cloud" is sent as a
  // rectangle.
  if (shapeMode) message.setShapeType(shapes.toNumber(shapeMode) ?? Shape.RECTANGLE);
  if (textFontSize) message.setTextFontSize(toFontSize(textFontSize));
  if (lineArrow) message.setLineArrowStyle(arrows.toNumber(lineArrow) ?? ArrowStyle.NONE);
  if (smartTextFontSize) message.setSmartTextFontSize(toFontSize(smartTextFontSize));
  // In a message, the empty text is the same as no text.
  return message
    .setShapeFillColor(configs.shapeColor ?? '')
    .setPostItBgColor(configs.postItColor ?? '')
    .setTextColor(configs.textColor ?? '')
    .setLineColor(configs.lineColor ?? '')
    .setSectionFillColor(configs.sectionColor ?? '')
    .setSmartTextFontFamily(configs.smartTextFontFamily ?? '');
}

/**
 * A message with only the star and "#a6d2ff" set gives just shapeMode and shapeColor, since the
 * other fields read as empty texts or as numbers without a text.
 */
export const pbToModeConfigs = (message: pb.ToolbarConfigs): ModeConfigs =>
  withoutEmptySettings<ModeConfigs>({
    shapeColor: message.getShapeFillColor(),
    shapeMode: shapes.toText(message.getShapeType()),
    postItColor: message.getPostItBgColor(),
    textColor: message.getTextColor(),
    textFontSize: fontSizes.toText(message.getTextFontSize()),
    lineColor: message.getLineColor(),
    lineArrow: arrows.toText(message.getLineArrowStyle()),
    sectionColor: message.getSectionFillColor(),
  });

export const pbToToolbarPosition = (message: pb.ToolbarConfigs): ToolbarPositions | undefined =>
  positions.toText(message.getToolbarPosition());
