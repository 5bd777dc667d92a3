/**
 * What a record class is made from: any of its fields, but neither its methods nor the
 * values that it derives from the others.
 */
export type FieldsOf<Rec, Derived extends keyof Rec = never> = Partial<{
  [K in keyof Rec as K extends Derived
    ? never
    : Rec[K] extends (...args: never[]) => unknown
      ? never
      : K]: Rec[K];
}>;
