import { untilAnswered } from '../base/async/until-answered';
import type { AppAction } from '../store/actions';

interface Question<Answer> {
  ask: () => Promise<Answer>;
  isWanted: () => boolean;
  /** Another value than before means that something was told of what is asked for. */
  news: () => unknown;
  show: (answer: Answer) => AppAction[];
}

/** Asks until an answer knows all that was told meanwhile, also while it waited for its turn. */
export async function showNewest<Answer>(
  { ask, isWanted, news, show }: Question<Answer>,
  dispatch: (make: () => AppAction[]) => void,
): Promise<void> {
  let isShown = false;
  while (!isShown) {
    let known: unknown;
    const answer = await untilAnswered(() => {
      known = news();
      return ask();
    }, isWanted);
    if (!answer) return;
    isShown = await new Promise<boolean>((resolve) =>
      dispatch(() => {
        const isNewest = isWanted() && news() === known;
        resolve(isNewest);
        return isNewest ? show(answer) : [];
      }),
    );
  }
}
