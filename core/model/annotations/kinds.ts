export const annotationType = { CommentThread: 0, Sticker: 1 } as const;
export type AnnotationType = (typeof annotationType)[keyof typeof annotationType];

/** The phase of a drag that the native view reports. */
export const annotationMovingPhase = { Start: 0, Moving: 1, End: 2 } as const;
