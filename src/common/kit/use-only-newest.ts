import { useEffect, useState } from 'react';
import { onlyNewest } from '#core';

/**
 * As `onlyNewest`, for a view. An answer doesn't count either once the view has gone, or any of
 * what it was about has become another, such as the board or the user.
 */
export function useOnlyNewest(...subject: readonly unknown[]): () => () => boolean {
  const [ask] = useState(onlyNewest);
  useEffect(() => () => void ask(), [ask, ...subject]);
  return ask;
}
