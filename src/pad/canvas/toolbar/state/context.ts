import { type Context, use } from 'react';

/** What the providers of the toolbar hold. Elsewhere there is none, which is a mistake of the view. */
export function useProvided<Value>(context: Context<Value | null>, complaint: string): Value {
  const value = use(context);
  if (!value) throw new Error(complaint);
  return value;
}
