import type { ReactNode } from 'react';
import { BrushesProvider } from './brushes';
import { LayoutInfoProvider } from './layout-info';
import { NormalToolsProvider } from './normal-tools';

export { changePalette, isEraser } from './brush-setters';
export { useBrushes, useBrushSetters } from './brushes';
export { type PopupInfo, useLayoutInfo, useLayoutInfoSetters } from './layout-info';
export {
  type NormalTools,
  useNormalToolSetters,
  useNormalTools,
  useTakeLaser,
} from './normal-tools';

/** What the parts of the toolbar share. Dialogs and menus open outside of it. */
export const ToolbarProviders = ({ children }: { children: ReactNode }) => (
  <BrushesProvider>
    <NormalToolsProvider>
      <LayoutInfoProvider>{children}</LayoutInfoProvider>
    </NormalToolsProvider>
  </BrushesProvider>
);
