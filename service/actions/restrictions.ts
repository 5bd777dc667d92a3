import type { Restriction } from '../records/boards';

const DOTS_PER_INCH = 300;
const inches = (width: number, height: number) =>
  [Math.round(width * DOTS_PER_INCH), Math.round(height * DOTS_PER_INCH)] as const;
const centimetres = (width: number, height: number) => inches(width / 2.54, height / 2.54);

const FIXED_SIZES: Readonly<Record<string, readonly [width: number, height: number]>> = {
  smartboard: [3840, 2160],
  desktop: [1920, 1080],
  tablet: [768, 1024],
  mobile: [360, 800],
  a3: centimetres(29, 42),
  a4: centimetres(21, 29.7),
  a5: centimetres(14.8, 21),
  tabloid: inches(11, 17),
  letter: inches(8.5, 11),
};

/** Of the sides of a page that somebody could draw on. */
const SMALLEST = 100;
const LARGEST = 20_000;

/** Requests name the kind of restriction only; the sizes that belong to it are known here. */
export function restrictionOf(type: string, fixedType: string): Restriction | undefined {
  if (type === 'vertical') return { type, fixedType: '', width: 1920, height: 0 };
  if (type === 'horizontal') return { type, fixedType: '', width: 0, height: 1080 };
  const size = type === 'fixed' ? FIXED_SIZES[fixedType] : undefined;
  return size && { type: 'fixed', fixedType, width: size[0], height: size[1] };
}

/** Both in the order of the numbers that stand for them in messages. */
const TYPES = ['', 'horizontal', 'vertical', 'fixed'];
const FIXED_TYPES = ['', ...Object.keys(FIXED_SIZES)];

interface Restricted {
  setRestrictedType(type: number): unknown;
  setFixedType(type: number): unknown;
  setRestrictedWidth(width: number): unknown;
  setRestrictedHeight(height: number): unknown;
}

export function restricted<Message extends Restricted>(
  message: Message,
  restriction: Restriction | undefined,
): Message {
  message.setRestrictedType(TYPES.indexOf(restriction?.type ?? ''));
  message.setFixedType(FIXED_TYPES.indexOf(restriction?.fixedType ?? ''));
  message.setRestrictedWidth(restriction?.width ?? 0);
  message.setRestrictedHeight(restriction?.height ?? 0);
  return message;
}

interface ReadRestriction {
  getRestrictedType(): number;
  getFixedType(): number;
  getRestrictedWidth(): number;
  getRestrictedHeight(): number;
}

export function restrictionIn(message: ReadRestriction): Restriction | undefined {
  const type = TYPES[message.getRestrictedType()] ?? '';
  const [width, height] = [message.getRestrictedWidth(), message.getRestrictedHeight()];
  const known = restrictionOf(type, FIXED_TYPES[message.getFixedType()] ?? '');
  // Devices keep the measures of a fixed size, but not its name.
  const isPage = Math.min(width, height) >= SMALLEST && Math.max(width, height) <= LARGEST;
  if (known || type !== 'fixed' || !isPage) return known;
  return { type, fixedType: '', width, height };
}
