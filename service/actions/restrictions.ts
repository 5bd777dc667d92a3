import { boardSize, fixedBoardTypes } from '#protocol';
import type { Restriction } from '../records/boards';

/** Of the sides of a page that somebody could draw on. */
const SMALLEST = 100;
const LARGEST = 20_000;

export function restrictionOf(type: string, fixedType: string): Restriction | undefined {
  const size = boardSize(type, fixedType);
  // Only such boards have a size.
  const known = type as Restriction['type'];
  return size && { type: known, fixedType: type === 'fixed' ? fixedType : '', ...size };
}

/** Both in the order of the numbers that stand for them in messages. */
const TYPES = ['', 'horizontal', 'vertical', 'fixed'];
const FIXED_TYPES = ['', ...fixedBoardTypes];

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
