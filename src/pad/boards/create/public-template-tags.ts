import { makeReader } from '#core';

const none: never[] = [];

/** The sections of the public templates, none until the service has told them. */
export const usePublicTemplateTags = makeReader(({ ui }) => ui.publicTemplateTagList?.tags ?? none);
