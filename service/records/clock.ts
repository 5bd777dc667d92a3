export const isoDate = (time: number) => new Date(time).toISOString();
/** Now, but later than the time before: of two changes, clients keep the one with the later time. */
export const later = (before: number) => Math.max(Date.now(), before + 1);
export const seconds = (time: number) => Math.floor(time / 1000);
