import { useEffect, useState } from 'react';
import type { Annotation } from '#core';
import { canvasModule } from '#native/canvas/module';

/**
 * Selects an annotation on the canvas as soon as its page is there. The function that it gives back
 * stays the same, and takes the annotation, or nothing to wait no longer.
 */
export function useSelectionInTime(pageReady: boolean) {
  const [waiting, setWaiting] = useState<Annotation>();
  useEffect(() => {
    if (!waiting || !pageReady) return;
    canvasModule.setActiveAnnotation(waiting.id);
    setWaiting(undefined);
  }, [waiting, pageReady]);
  return setWaiting;
}
