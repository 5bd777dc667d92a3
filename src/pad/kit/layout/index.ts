export { DimensionContext, DimensionProvider, type WindowDimensions } from './dimension-provider';
export {
  boardGrid,
  ResponsiveStates,
  usePadResponsiveLayout,
  useResponsiveState,
  useSafeLayout,
} from './responsive-layout';
export * from './sizes';
export * from './window';
