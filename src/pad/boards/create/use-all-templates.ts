import { useEffect, useState } from 'react';
import { type BoardInfo, useAwaitAllTemplates } from '#core';
import { whileWanted } from '../../kit';

/** Those of the team and those for everybody, asked for anew by each view; none before they have come. */
export function useAllTemplates(isShown = true): readonly BoardInfo[] | undefined {
  const list = useAwaitAllTemplates();
  const [templates, setTemplates] = useState<readonly BoardInfo[]>();
  useEffect(() => {
    if (!isShown) return;
    return whileWanted(async (isWanted) => {
      const listed = await list(isWanted);
      if (isWanted()) setTemplates(listed);
    });
  }, [isShown, list]);
  return templates;
}
