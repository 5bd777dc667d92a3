/** Lets the user pick files with the chooser of the browser; fails when nothing is picked. */
export function chooseFiles(accept: string, { multiple = false } = {}): Promise<readonly File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple });
  return new Promise((resolve, reject) => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]));
    input.addEventListener('cancel', () => reject(new Cancelled()));
    input.click();
  });
}

/** The user has given up. */
export class Cancelled extends Error {
  override name = 'Cancelled';

  constructor() {
    super('Nothing was picked.');
  }
}
