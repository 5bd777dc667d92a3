/** What a file on one of the drives can't have in its name, or what hides its ending. */
const UNSUPPORTED = /[~"#%&*:<>?/\\{|}.]/g;

export const findUnsupported = (name: string): string | undefined => name.match(UNSUPPORTED)?.[0];
export const replaceUnsupported = (name: string): string => name.replace(UNSUPPORTED, '_');
export const removeUnsupported = (name: string): string => name.replace(UNSUPPORTED, '');
