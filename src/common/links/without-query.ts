/** A link as it may be logged: its query may hold an access token. */
export const withoutQuery = (link: string | null | undefined): string | undefined =>
  link?.split(/[?#]/, 1)[0];
