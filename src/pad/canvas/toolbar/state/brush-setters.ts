import { actions, CanvasModes, type DiyBrush, type Performing, UserTypes } from '#core';
import { preferenceKeeper, updateCanvasMode } from '../../../accessors';
import { PaintToolTypes } from '../constants';

export interface BrushSetters {
  setBrushes(brushes: readonly DiyBrush[]): void;
  /** The list was last set here, and not by storage, the service or a reset. */
  isOwnList(brushes: readonly DiyBrush[]): boolean;
  /** The whole palette, as colour texts. */
  setColors(colors: readonly string[]): void;
  /** Begins with nothing in the hand, and the first brush that draws at hand. */
  startSetup(): void;
  /** Takes the brush into the hand; one that is gone changes nothing. */
  applyPaintToolById(id: string): void;
  /** Only marks the brush as the one to be taken next. */
  selectPaintToolById(id: string): DiyBrush | undefined;
  /** Changes the selected brush. The eraser stays as it is. */
  setSelectedBrush(changes: Partial<Omit<DiyBrush, 'id'>>): void;
}

/** Changes of the user's own brushes reach the service only with an account. */
function accountOf({ getState }: Performing): string | undefined {
  const user = getState().auth.result?.user;
  return user?.userType === UserTypes.NORMAL ? user.userId : undefined;
}

/** Shows the palette at once, and saves it when it rests. */
export function changePalette(store: Performing, colorPalette: readonly string[]): void {
  const colors = colorPalette.map((name) => ({ type: 'color', name, keepDown: false }) as const);
  store.dispatch(actions.quill.setDiyBrushColorList(colors));
  preferenceKeeper.saveSoon({ colorPalette: [...colorPalette] }, accountOf(store));
}

/** Gives the canvas mode, colour and width of the brush. */
export function takeBrush(store: Performing, { brush_type, thickness, color }: DiyBrush): void {
  updateCanvasMode(store, brush_type);
  if (brush_type === PaintToolTypes.ERASER) return;
  const size = brush_type === PaintToolTypes.MARKER ? `MARKER_${thickness}` : thickness;
  store.dispatch(actions.quill.setStrokeColor(color));
  store.dispatch(actions.quill.setStrokeSize(size));
}

export const isEraser = ({ brush_type }: DiyBrush) => brush_type === PaintToolTypes.ERASER;

/** What every list has is an eraser, and a brush after it. */
export const findFirstTool = (brushes: readonly DiyBrush[]): DiyBrush | undefined =>
  brushes.find((brush) => !isEraser(brush)) ?? brushes[1] ?? brushes[0];

/** They work on the list as it is when they are called. */
export function brushSetters(
  store: Performing,
  selectedId: { current: string },
  select: (id: string) => void,
): BrushSetters {
  const getBrushes = () => store.getState().quill.diyBrushList;
  let ownList: readonly DiyBrush[] | undefined;
  const setters: BrushSetters = {
    isOwnList: (brushes) => brushes === ownList,
    setBrushes(brushes) {
      ownList = brushes;
      store.dispatch(actions.quill.setDiyBrushList(brushes));
      preferenceKeeper.saveSoon({ brushSets: [...brushes] }, accountOf(store));
    },
    setColors: (colors) => changePalette(store, colors),
    startSetup() {
      store.dispatch(actions.quill.setCanvasMode(CanvasModes.POINTER_SELECT));
      select(findFirstTool(getBrushes())?.id ?? '');
    },
    selectPaintToolById(id) {
      const brush = getBrushes().find((brush) => brush.id === id);
      if (brush) select(id);
      return brush;
    },
    applyPaintToolById(id) {
      const brush = setters.selectPaintToolById(id);
      if (brush) takeBrush(store, brush);
    },
    setSelectedBrush(changes) {
      const brushes = getBrushes();
      const at = brushes.findIndex(({ id }) => id === selectedId.current);
      const brush = brushes[at];
      if (at > 0 && brush) setters.setBrushes(brushes.with(at, { ...brush, ...changes }));
    },
  };
  return setters;
}
