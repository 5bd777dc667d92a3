export const isoDate = (time: number) => new Date(time).toISOString();
export const seconds = (time: number) => Math.floor(time / 1000);
