import { type Annotation, type AppState, makeReader } from '#core';

/** Its page is no longer on the board. It has no marker then, and only lists can show it. */
export const isAnnotationUnattached = (
  { quill }: Pick<AppState, 'quill'>,
  annotation: Pick<Annotation, 'pageId'> | undefined,
): boolean =>
  annotation !== undefined && !quill.pages.some(({ pageId }) => pageId === annotation.pageId);

export const useIsAnnotationUnattached = makeReader(isAnnotationUnattached);
