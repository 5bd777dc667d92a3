import { act } from '@testing-library/react';
import { holdAnswers as hold } from '#core/testing/hold-answers';

/** The same for views, which are drawn again when the answer has come. */
export const holdAnswers: typeof hold = (owner, name) => {
  const { asked, answer } = hold(owner, name);
  return { asked, answer: (...given) => act(() => answer(...given)) };
};
