/** Milliseconds in which a second tap may follow the one that has led here: it isn't meant for the answers. */
const SECOND_TAP = 400;

/** Shows what the system asks above the application, until it is closed. */
export function showSystemDialog(dialog: HTMLDialogElement): Promise<void> {
  // The application below must not take the keys for its own.
  const keepKey = (event: KeyboardEvent) => event.stopPropagation();
  window.addEventListener('keydown', keepKey, { capture: true });
  document.body.append(dialog);
  dialog.showModal();
  dialog.style.pointerEvents = 'none';
  setTimeout(() => dialog.style.removeProperty('pointer-events'), SECOND_TAP);
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      window.removeEventListener('keydown', keepKey, { capture: true });
      dialog.remove();
      resolve();
    });
  });
}
