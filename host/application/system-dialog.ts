/** Shows what the system asks above the application, until it is closed. */
export function showSystemDialog(dialog: HTMLDialogElement): Promise<void> {
  // The application below must not take the keys for its own.
  const keepKey = (event: KeyboardEvent) => event.stopPropagation();
  window.addEventListener('keydown', keepKey, { capture: true });
  document.body.append(dialog);
  dialog.showModal();
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      window.removeEventListener('keydown', keepKey, { capture: true });
      dialog.remove();
      resolve();
    });
  });
}
