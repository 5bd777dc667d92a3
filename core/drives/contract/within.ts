/** The outcome of the work, or a failure with the text "Timeout" after so many milliseconds. */
export function within<Result>(milliseconds: number, work: Promise<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject('Timeout'), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
