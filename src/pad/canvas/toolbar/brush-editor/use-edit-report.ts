import { useEffect, useRef } from 'react';
import { reportBrush } from '../brushes/reports';
import { useBrushes } from '../state';

/** The callback notes an edit, which is reported with the brush as it was before. */
export function useEditReport() {
  const { brushes, selectedBrush } = useBrushes();
  const isEdited = useRef(false);
  const { id, brush_type, color, thickness } = selectedBrush;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the brush itself may be a new copy.
  useEffect(() => {
    const place = brushes.indexOf(selectedBrush);
    return () => {
      if (isEdited.current) reportBrush('editBrush', selectedBrush, place);
      isEdited.current = false;
    };
  }, [brushes, id, brush_type, color, thickness]);
  return (isNew: boolean) => {
    isEdited.current = isNew;
  };
}
