/**
 * What somebody may have set out to do, by the names of what leads there. Whoever only follows what
 * comes finds little that lies behind several presses.
 */
export const errands: readonly RegExp[] = [
  // Clears up, or repents of it.
  /^(More for|Trash$|Delete|Restore|Clear)/,
  // Puts in order.
  /^(More for|All folders|Back to all folders|New folder|Move|Rename|Duplicate|Done$)/,
  // Goes where there is no network; what a canvas is taken along by lies behind its title.
  /offline|^(Put online|Untitled|Summer in|Kitchen|Vegetable|Tablet|Jonas \d|Named)/i,
  // Brings something along.
  /^(New canvas|More ways|Presentations|From a file|Insert|Files|Pictures|Choose a|Your own files|Import|Add$)|Import|\.(pdf|png)$|^(Photos|Camera)/,
  // Arranges pages, layers and frames.
  /^(Pages and layers|Add a|New page|All pages|Menu:|Layers|Visibility|Lock|Page \d|Move|Delete|Duplicate)/,
  // Talks to the others.
  /comment|^(Reply|Send$|Done$|Mark as resolved|Reopen)|stickers?|^(Thumbs|Applause|Love|Party|Thinking)/i,
  // Shows something, or looks on.
  /^(Present|Ask everyone|Follow|Next|Previous|Invite|Copy link|Get a join code|Can )/,
  // Begins from what is there.
  /template|^(More about|Preview|Search)/i,
];

/** Without an account or a canvas there is little to do. */
export const need = /^(Email address$|Sign in with Email$|Infinite canvas|Endless)/;

/** Where there is much to press, and little happens. */
export const dull =
  /feedback$|^(Your account|Profile|Settings|Join a canvas|Join with a code|Scan a QR code|Menu)$/;
