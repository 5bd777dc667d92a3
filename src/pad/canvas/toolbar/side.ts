import { createContext, use } from 'react';

/** The edge of the window at which the toolbar stands. */
export type ToolbarSide = 'left' | 'right';

export const ToolbarSideContext = createContext<ToolbarSide>('left');
export const useToolbarSide = () => use(ToolbarSideContext);

/** Which way leads from the edge onto the canvas. */
export const outward = (side: ToolbarSide): 1 | -1 => (side === 'left' ? 1 : -1);

export const otherSide = (side: ToolbarSide): ToolbarSide => (side === 'left' ? 'right' : 'left');
