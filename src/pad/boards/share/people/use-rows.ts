import { useRef, useState } from 'react';
import { isUnanswered, untilAnswered } from '#core';
import { useAttempts, whileWanted } from '../../../kit';
import type { CollaboratorUser, Permissions } from './collaborators';

type Rows = readonly CollaboratorUser[];

/** The people of a board or folder, whose rights show changed before the service has agreed. */
export function useRows(owner: string) {
  const [rows, drawRows] = useState<Rows>([]);
  /** As they are now, for an answer that comes after others were heard. */
  const latest = useRef(rows);
  const [isUnknown, setUnknown] = useState(false);
  const [doubts, setDoubts] = useState(0);
  const isAsking = useRef(false);
  const { shown, attempt } = useAttempts<Permissions>(owner);

  const change = (next: (known: Rows) => Rows) => {
    latest.current = next(latest.current);
    drawRows(latest.current);
  };
  const setPermission = (userId: string, permission: Permissions) =>
    change((known) => known.map((row) => (row.userId === userId ? { ...row, permission } : row)));
  const permissionOf = (userId: string) =>
    latest.current.find((row) => row.userId === userId)?.permission;

  const remove = (userId: string) =>
    change((known) => known.filter((row) => row.userId !== userId));

  const askAgain = () => setDoubts((count) => count + 1);

  /** Takes what others are told to have done. Of whoever is new here, only the service knows more. */
  const hear = (userId: string, permission: Permissions) => {
    if (permission === 'none') remove(userId);
    else if (permissionOf(userId) !== undefined) setPermission(userId, permission);
    else if (isAsking.current) change((known) => [...known]);
    else askAgain();
  };

  /** What got no answer may have been done. */
  const doubt = (error: unknown): never => {
    if (isUnanswered(error)) askAgain();
    throw error;
  };

  /** A refusal brings back the right that the person has by then. */
  const changePermission = (
    userId: string,
    permission: Permissions,
    ask: () => Promise<unknown>,
  ): Promise<void> =>
    attempt(userId, permission, async () => {
      const before = permissionOf(userId);
      await ask().catch(doubt);
      if (permissionOf(userId) === before) setPermission(userId, permission);
    });

  /** Asks again if anything changes while the answer is on its way, which may not know of that. */
  const upToDate = async <Answer>(ask: () => Promise<Answer>): Promise<Answer> => {
    const before = latest.current;
    const answer = await ask();
    return latest.current === before ? answer : upToDate(ask);
  };

  /** Asks as often as it takes, until the function that it returns is called. */
  const load = <Answer>(
    ask: () => Promise<Answer>,
    onAnswer: (answer: Answer) => void,
    onFailure: (error: unknown) => void,
  ): (() => void) => {
    return whileWanted((isWanted) => {
      isAsking.current = true;
      const attempt = () =>
        upToDate(ask).catch((error) => {
          onFailure(error);
          if (isWanted()) setUnknown(true);
          throw error;
        });
      untilAnswered(attempt, isWanted).then((answer) => {
        if (!isWanted()) return;
        isAsking.current = false;
        if (answer === undefined) return;
        onAnswer(answer);
        setUnknown(false);
      });
    });
  };

  return {
    load,
    /** Has changed when they are to be loaded again. */
    doubts,
    /** For requests whose failure says so. */
    doubt,
    hear,
    /** The service could not be asked for them. */
    isUnknown,
    rows: rows.map((row) => ({ ...row, permission: shown(row.userId, row.permission) })),
    setRows: (next: Rows) => change(() => next),
    changePermission,
    remove,
    /** Where it stood before. */
    putBack: (row: CollaboratorUser, index: number) =>
      change((known) =>
        known.some(({ userId }) => userId === row.userId) ? known : known.toSpliced(index, 0, row),
      ),
  };
}
