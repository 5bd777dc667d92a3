import { createContext, type ReactNode, useEffect, useState } from 'react';
import { actions, CanvasModes, useAppDispatch } from '#core';
import { useCanvasMode, useUpdateCanvasMode } from '../../../accessors';
import { useAppThemeDesign } from '../../../kit';
import { shapes, useSetCanvasShapeType } from '../canvas-tools';
import {
  ArrowStyles,
  LaserColorTypes,
  LaserTypes,
  NormalToolItems,
  ShapeTypes,
} from '../constants';
import { useInsertPress } from '../normal-tools/use-insert-press';
import { useProvided } from './context';

/** How the tools that are no brushes are set. */
export interface NormalTools {
  arrowStyle: ArrowStyles;
  shapeType: ShapeTypes;
  shapeColor: string;
  postitColor: string;
  laserType: LaserTypes;
  laserColor: LaserColorTypes;
}

const initialTools: NormalTools = {
  arrowStyle: ArrowStyles.SINGLE,
  shapeType: ShapeTypes.RECTANGLE,
  shapeColor: '#8176FF',
  postitColor: '#FFF9B1',
  laserType: LaserTypes.LASER,
  laserColor: LaserColorTypes.NONE,
};

interface NormalToolSetters {
  /** Changes what the toolbar shows and what its next tap takes; the canvas isn't told. */
  setNormalTools(changes: Partial<NormalTools>): void;
  /** Takes a tool into the hand, set as it is. */
  applyNormalToolByType(item: NormalToolItems): void;
}

const NormalToolsContext = createContext<NormalTools | null>(null);
export const useNormalTools = () =>
  useProvided(NormalToolsContext, 'useNormalTools should be called under NormalToolsContext');
const NormalToolsSetterContext = createContext<NormalToolSetters | null>(null);
export const useNormalToolSetters = () =>
  useProvided(
    NormalToolsSetterContext,
    'useNormalToolSetters should be called under NormalToolsSetterContext',
  );

/** The callback takes the laser into the hand, in a colour of the theme. */
export function useTakeLaser() {
  const dispatch = useAppDispatch();
  const { themeColors } = useAppThemeDesign();
  const updateCanvasMode = useUpdateCanvasMode();
  return (type: LaserTypes, color: LaserColorTypes) => {
    dispatch(actions.quill.setStrokeColor(themeColors[color]));
    dispatch(actions.quill.setStrokeSize('LASER'));
    updateCanvasMode(type);
  };
}

export function NormalToolsProvider({ children }: { children: ReactNode }) {
  const [tools, setTools] = useState(initialTools);
  const updateCanvasMode = useUpdateCanvasMode();
  const setCanvasShapeType = useSetCanvasShapeType();
  const takeLaser = useTakeLaser();
  const insert = useInsertPress();
  // Keys take shapes into the hand, too.
  const { canvasMode } = useCanvasMode();
  const shapeInHand = Object.values(ShapeTypes).find((type) => shapes[type][0] === canvasMode);
  useEffect(() => {
    if (shapeInHand) setTools((current) => ({ ...current, shapeType: shapeInHand }));
  }, [shapeInHand]);

  const take: Record<NormalToolItems, () => void> = {
    [NormalToolItems.SELECT]: () => updateCanvasMode(CanvasModes.POINTER_SELECT),
    [NormalToolItems.TEXT]: () => updateCanvasMode(CanvasModes.TEXT),
    [NormalToolItems.LASSO]: () => updateCanvasMode(CanvasModes.LASSO),
    [NormalToolItems.LASER]: () => takeLaser(tools.laserType, tools.laserColor),
    // Its heads are a setting of the canvas: without any it is an arrow all the same.
    [NormalToolItems.LINE]: () => updateCanvasMode(CanvasModes.SHAPE_ARROW),
    [NormalToolItems.SHAPE]: () => setCanvasShapeType(tools.shapeType),
    [NormalToolItems.POSTIT]: () => updateCanvasMode(CanvasModes.POST_IT),
    [NormalToolItems.INSERT]: insert,
  };
  const setters = {
    setNormalTools: (changes: Partial<NormalTools>) =>
      setTools((current) => ({ ...current, ...changes })),
    applyNormalToolByType: (item: NormalToolItems) => take[item](),
  };
  return (
    <NormalToolsSetterContext value={setters}>
      <NormalToolsContext value={tools}>{children}</NormalToolsContext>
    </NormalToolsSetterContext>
  );
}
