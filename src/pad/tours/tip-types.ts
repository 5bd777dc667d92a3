/** The guided tours. */
export const TipTypes = { CANVAS: 'tip-canvas', PRESENTATION: 'tip-presentation' } as const;
export type TipTypes = (typeof TipTypes)[keyof typeof TipTypes];
