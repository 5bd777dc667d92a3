/*
 * Keeps the toolbar and the native canvas in step, in both directions. The brush colours go out
 * whenever they change. Messages from the canvas are decoded, reduced to the fields they set, and
 * put into the state of the normal tools, and may also move the toolbar.
 */
import { useEffect, useRef } from 'react';
import { canvasEvents } from '#native/canvas/events';
import * as pb from '#protocol';
import { arrowStyles, sendToolbarConfigs, shapes } from '../canvas-tools';
import type { ArrowStyles, ShapeTypes } from '../constants';
import { type NormalTools, useBrushes, useNormalToolSetters } from '../state';
import { useMoveToolbar } from './use-presentation-tools';

const { Position } = pb.ToolbarConfigs;

/**
 * The sending table turned round, to get from the canvas's value back to the toolbar's type.
 */
const shapeTypes = new Map<pb.ToolbarConfigs.Shape, ShapeTypes>(
  Object.entries(shapes).map(([type, [, shape]]) => [shape, type as ShapeTypes]),
);
const arrowTypes = new Map<pb.ToolbarConfigs.ArrowStyle, ArrowStyles>(
  Object.entries(arrowStyles).map(([type, style]) => [style, type as ArrowStyles]),
);

/** What the message sets; fields that it lacks change nothing. */
export function readToolbarConfigs(configs: pb.ToolbarConfigs): Partial<NormalTools> {
  // An empty colour counts as absent, and so does a shape or arrow that the maps don't know.
  const given = {
    postitColor: configs.getPostItBgColor() || undefined,
    shapeColor: configs.getShapeFillColor() || undefined,
    arrowStyle: arrowTypes.get(configs.getLineArrowStyle()),
    shapeType: shapeTypes.get(configs.getShapeType()),
  };
  // Keys without a value are dropped, since a present key holding undefined could overwrite a
  // setting when merged.
  return Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined));
}

/** The canvas has the palette for its own menus, and tells when it has changed how a tool is set. */
export function useCanvasSettings(): void {
  const { colors } = useBrushes();
  const { setNormalTools } = useNormalToolSetters();
  const moveToolbar = useMoveToolbar();
  useEffect(() => {
    sendToolbarConfigs(new pb.ToolbarConfigs().setPaletteColorsList([...colors]));
  }, [colors]);

  const take = (message: string) => {
    const configs = pb.ToolbarConfigs.deserializeBinary(message);
    setNormalTools(readToolbarConfigs(configs));
    // Any other position leaves the toolbar where it is.
    if (configs.getToolbarPosition() === Position.LEFT) moveToolbar('left');
    if (configs.getToolbarPosition() === Position.RIGHT) moveToolbar('right');
  };
  const latest = useRef(take);
  // Runs after every render, so the listener, which is added only once, calls the newest function.
  useEffect(() => {
    latest.current = take;
  });
  useEffect(() => {
    const subscription = canvasEvents.addListener('onSetToolbarConfigs', (message) =>
      latest.current(message),
    );
    return () => subscription.remove();
  }, []);
}
