/*
 * Loads what the dialog offers and puts it into the store: template tags, recent options and the
 * wish to skip the dialog. Each loader returns a function from `whileWanted`, whose `isWanted`
 * goes down to every request.
 */
import { actions, getApi, Log, type Performing, untilAnswered } from '#core';
import { whileWanted } from '../../kit';
import { dummyPresentationTags } from './placeholder-presentations';

/** Answers when the service does, unless nobody wants that any more; each failure is logged. */
const ask = <Answer>(request: () => Promise<Answer>, what: string, isWanted: () => boolean) =>
  untilAnswered(async () => {
    try {
      return await request();
    } catch (error) {
      Log.error(`Create canvas modal failed to load ${what}`, error);
      // Thrown again after logging, so that `untilAnswered` sees a failure and not an empty
      // answer.
      throw error;
    }
  }, isWanted);

async function requestPublicTemplateTagList(isWanted: () => boolean) {
  const answer = await ask(getApi().getPublicTemplateTagList, 'public template tags', isWanted);
  // Without an answer this stays undefined and nothing is dispatched. Otherwise the placeholder
  // tags follow the service's in a new array.
  return answer?.tags && { ...answer, tags: [...answer.tags, ...dummyPresentationTags] };
}

const requestRecentCreateCanvasOptions = (isWanted: () => boolean) =>
  ask(getApi().getRecentCreateOptionList, 'recent options', isWanted);

async function requestSkipCreateCanvasModal(isWanted: () => boolean) {
  const preference = await ask(getApi().getUserPreference, 'user preferences', isWanted);
  // A preference never set counts as false, which leaves undefined to mean that no answer came.
  return preference && (preference.skipCreateCanvasModal ?? false);
}

export const loadTemplateTags = ({ dispatch }: Pick<Performing, 'dispatch'>): (() => void) =>
  whileWanted(async (isWanted) => {
    const tags = await requestPublicTemplateTagList(isWanted);
    if (tags) dispatch(actions.ui.setPublicTemplateTagList(tags));
  });

/** What the user has chosen before, and whether the dialog is to be skipped. */
export const loadCreateHabits = ({ dispatch, getState }: Performing): (() => void) =>
  whileWanted((isWanted) => {
    // Compared again when the answer arrives: if the value has changed since, the answer is
    // dropped.
    const before = getState().ui.skipCreateCanvasModal;
    void requestSkipCreateCanvasModal(isWanted).then((isSkipped) => {
      // The user may have chosen anew meanwhile.
      const isNews = isSkipped !== undefined && getState().ui.skipCreateCanvasModal === before;
      if (isNews) dispatch(actions.ui.setSkipCreateCanvasModal(isSkipped));
    });
    // Runs beside the request above, so neither waits for the other.
    void requestRecentCreateCanvasOptions(isWanted).then(
      (options) => options && dispatch(actions.ui.setRecentCreateOptionList(options)),
    );
  });
