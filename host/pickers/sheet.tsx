import type { ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { showSystemDialog } from '../application/system-dialog';
import { Cancelled } from './choose-files';
import { texts } from './texts';
import './pickers.css';

/** Asks the user on a sheet above the application; fails when it is closed without an answer. */
export async function ask<Answer>(
  title: string,
  content: (answer: (value: Answer) => void) => ReactNode,
  /** Closes the sheet like its user does. */
  signal?: AbortSignal,
): Promise<Answer> {
  const dialog = document.createElement('dialog');
  dialog.className = 'picker';
  dialog.ariaLabel = title;
  const root = createRoot(dialog);
  let answered: { readonly value: Answer } | undefined;
  root.render(
    content((value) => {
      answered = { value };
      dialog.close();
    }),
  );
  signal?.addEventListener('abort', () => dialog.close());
  await showSystemDialog(dialog);
  root.unmount();
  if (!answered) throw new Cancelled();
  return answered.value;
}

interface SheetProps {
  title: string;
  /** At the end of its head. */
  action?: ReactNode;
  children: ReactNode;
}

export const Sheet = ({ title, action, children }: SheetProps) => (
  <section className="picker-sheet">
    <header className="picker-head">
      <form method="dialog">
        <button type="submit" className="picker-button">
          {texts().cancel}
        </button>
      </form>
      <h1>{title}</h1>
      <div>{action}</div>
    </header>
    {children}
  </section>
);
