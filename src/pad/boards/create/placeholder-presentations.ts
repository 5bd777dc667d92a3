import { type BoardInfo, IdleBoard, publicTemplateCategories } from '#core';

// Presentations are to be offered beside templates; the service has none yet.

export const dummyPresentationTags = [
  { tag: 'business', section_name: 'Business' },
  { tag: 'education', section_name: 'Education' },
] as const;

/** Each names the picture that the application has for it. */
const presentations = [
  ['business_plan', 'Business plan', 'business'],
  ['marketing_strategy', 'Marketing strategy', 'business'],
  ['sales_proposal', 'Sales proposal', 'business'],
  ['class_syllabus', 'Class syllabus', 'education'],
  ['math_lesson', 'Math lesson', 'education'],
] as const;

export type PresentationName = (typeof presentations)[number][0];

export const dummyPresentationTemplates: readonly BoardInfo[] = presentations.map(
  ([name, boardName, tag]) => ({
    ...IdleBoard,
    boardId: name,
    thumbnailUrlV2: name,
    boardName,
    tag,
    isPublicTemplate: true,
    category: publicTemplateCategories.Presentation,
  }),
);
