import { actions, getApi, Log, type Performing } from '#core';
import { dummyPresentationTags } from './placeholder-presentations';

/** Nothing comes of a failed request but a line in the log. */
async function ask<Answer>(request: Promise<Answer>, what: string): Promise<Answer | undefined> {
  try {
    return await request;
  } catch (error) {
    Log.error(`Create canvas modal failed to load ${what}`, error);
    return undefined;
  }
}

export async function requestPublicTemplateTagList() {
  const answer = await ask(getApi().getPublicTemplateTagList(), 'public template tags');
  return answer?.tags && { ...answer, tags: [...answer.tags, ...dummyPresentationTags] };
}

export const requestRecentCreateCanvasOptions = () =>
  ask(getApi().getRecentCreateOptionList(), 'recent options');

export const requestSkipCreateCanvasModal = async () =>
  (await ask(getApi().getUserPreference(), 'user preferences'))?.skipCreateCanvasModal;

/** Asks early for what the dialog that creates boards shows. */
export function loadCreateOptions({ dispatch }: Performing): void {
  const { ui } = actions;
  void requestPublicTemplateTagList().then(
    (tags) => tags && dispatch(ui.setPublicTemplateTagList(tags)),
  );
  void requestSkipCreateCanvasModal().then((isSkipped = false) =>
    dispatch(ui.setSkipCreateCanvasModal(isSkipped)),
  );
  void requestRecentCreateCanvasOptions().then(
    (options) => options && dispatch(ui.setRecentCreateOptionList(options)),
  );
}
