import { useState } from 'react';
import type { CollaboratorUser, Permissions } from './collaborators';

/** People whose rights are shown changed before the service has agreed. */
export function useRows() {
  const [rows, setRows] = useState<readonly CollaboratorUser[]>([]);

  const setPermission = (userId: string, permission: Permissions) =>
    setRows((known) => known.map((row) => (row.userId === userId ? { ...row, permission } : row)));

  /** Puts the former right back if the service refuses the new one; nothing for an unknown person. */
  const changePermission = async (
    userId: string,
    permission: Permissions,
    ask: () => Promise<unknown>,
  ): Promise<void> => {
    const row = rows.find((each) => each.userId === userId);
    if (!row) return;
    setPermission(userId, permission);
    try {
      await ask();
    } catch (error) {
      setPermission(userId, row.permission);
      throw error;
    }
  };

  const remove = (userId: string) =>
    setRows((known) => known.filter((row) => row.userId !== userId));

  /** Where it stood before. */
  const putBack = (row: CollaboratorUser, index: number) =>
    setRows((known) =>
      known.some(({ userId }) => userId === row.userId) ? known : known.toSpliced(index, 0, row),
    );

  return { rows, setRows, setPermission, changePermission, remove, putBack };
}
