import { isDriveSource, isPlimSource } from './sources';

/** What isn't kept wherever boards and folders can be, and who keeps it: it is offered only there. */
const keepers = {
  pageNames: isPlimSource,
  /** What people see first when they come to a page. */
  landingViews: isPlimSource,
  /** What a presentation goes through. Those that come from the service only rest elsewhere. */
  frames: isPlimSource,
  /** Who may see a folder besides its owner. */
  folderShares: isPlimSource,
  ownTemplates: (source?: string) => !isDriveSource(source),
  publicTemplates: isPlimSource,
} satisfies Record<string, (source?: string) => boolean>;

export const isKeptBy = (source: string | undefined, what: keyof typeof keepers): boolean =>
  keepers[what](source);
