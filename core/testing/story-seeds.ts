/** "300" or "40-60" tells stories of other seeds than the usual few. */
const [first = 1, last = first] = (process.env.PLIM_STORIES ?? '1-2').split('-').map(Number);

export const storySeeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);
