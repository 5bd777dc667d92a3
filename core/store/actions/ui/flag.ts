import { action } from '../action';

/** The creator of an action that switches one thing on or off. */
export const flag =
  <const Type extends string>(type: Type) =>
  (value: boolean) =>
    action(type, { value });
