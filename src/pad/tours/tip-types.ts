/** The guided tours. */
export const TipTypes = { PRESENTATION: 'tip-presentation' } as const;
export type TipTypes = (typeof TipTypes)[keyof typeof TipTypes];
