export { DimensionContext, DimensionProvider } from './dimension-provider';
export * from './older-sizes';
export {
  boardGrid,
  ResponsiveStates,
  usePadResponsiveLayout,
  useResponsiveState,
  useSafeLayout,
} from './responsive-layout';
export * from './sizes';
export * from './window';
