/*
 * Wraps the given options in one untitled section, memoised so that the list gets the same array
 * between renders, and passes the clicked option to create.
 */
import { useMemo } from 'react';
import type { CreateCanvas } from '#core';
import { useCreateCanvasWithOption } from '../create-canvas';
import { OptionList } from '../option-list';

interface RecentTabProps {
  options: readonly CreateCanvas.CreateOption[];
}

/** What the user chose lately. */
export function RecentTab({ options }: RecentTabProps) {
  const create = useCreateCanvasWithOption();
  const sections = useMemo(() => [{ id: 'recent', options }], [options]);
  return <OptionList sections={sections} onClick={create} />;
}
