export { DimensionContext, DimensionProvider } from './dimension-provider';
export {
  boardGrid,
  ResponsiveStates,
  usePadResponsiveLayout,
  useResponsiveState,
  useSafeLayout,
} from './responsive-layout';
export * from './sizes';
export * from './window';
