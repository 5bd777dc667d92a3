/*
 * Builds the starting content of a connected drive and keeps it in world.driveFiles, one
 * DriveFiles for each app and address. The first request for an account creates and fills the
 * drive; later ones get the same object, with all changes made since. What is added depends partly
 * on the app.
 */
import { drawLandscape, type LandscapeName } from '../pictures/landscapes';
import { DriveFiles, ROOT } from '../records/drive-files';
import { type DriveAccount, DriveApp } from '../records/drives';
import type { World } from '../records/world';
import { asPdf } from './renditions';

const DAY = 86_400_000;

/**
 * Each landscape is drawn at most once and its bytes are shared by the drives that show it, so
 * they must not be changed in place.
 */
const pictures = new Map<LandscapeName, Uint8Array>();

function pictureOf(name: LandscapeName): Uint8Array {
  const picture = pictures.get(name) ?? drawLandscape(name);
  pictures.set(name, picture);
  return picture;
}

/** People used their drives before they connected them: each holds some files worth importing. */
export function driveFilesOf(world: World, { app, email }: DriveAccount): DriveFiles {
  const key = `${app} ${email}`;
  const known = world.driveFiles.get(key);
  if (known) return known;
  const files = emptyDrive(app);
  world.driveFiles.set(key, files);
  fill(files, app);
  return files;
}

export const emptyDrive = (app: DriveApp) =>
  new DriveFiles({ hasOpenTrash: app === DriveApp.GOOGLE });

function fill(files: DriveFiles, app: DriveApp): void {
  let age = 0;
  const add = (parentId: string, name: string, type = '', bytes?: Uint8Array, isShared = false) => {
    // Each item is one day older than the one added before it: "Plans" is a day old, "Photos" two
    // days. Reordering the calls below changes the dates.
    age += 1;
    const modifiedAt = Date.now() - age * DAY;
    const sharedAt = isShared ? modifiedAt : undefined;
    return files.add({ parentId, name, type, bytes, modifiedAt, sharedAt }).id;
  };
  const addPicture = (parentId: string, name: string, picture: LandscapeName, isShared = false) =>
    add(parentId, name, 'image/png', pictureOf(picture), isShared);
  const addPdf = (parentId: string, name: string) =>
    add(parentId, name, 'application/pdf', asPdf({ name }));

  // Folders come first because the files inside need their ids. Leaving out the bytes makes an
  // item a folder.
  const plans = add(ROOT, 'Plans');
  const photos = add(ROOT, 'Photos');
  const summer = add(photos, 'Summer in the north');
  addPdf(plans, 'Harbour garden.pdf');
  addPdf(plans, 'Ferry pier.pdf');
  addPicture(plans, 'View from the pier.png', 'morning');
  addPicture(photos, 'Dunes.png', 'desert');
  addPicture(photos, 'Forest path.png', 'forest');
  addPicture(summer, 'Last light.png', 'sunset');
  addPicture(summer, 'Clear night.png', 'night');
  addPdf(ROOT, 'Welcome.pdf');
  addPicture(ROOT, 'Winter trip.png', 'winter');
  add(ROOT, 'Kick-off.pptx', POWERPOINT, Buffer.from('slides'));
  add(ROOT, 'Packing list.txt', 'text/plain', Buffer.from('tent, stove, map'));

  if (app === DriveApp.GOOGLE) {
    add(ROOT, 'Workshop notes', 'application/vnd.google-apps.document', Buffer.alloc(0));
    // The key of the team drive serves as the parent id of the picture below, so the two must stay
    // equal.
    files.teamDrives.set('team-drive', 'Harbour Studio');
    addPicture('team-drive', 'Office in the morning.png', 'morning');
  }
  if (app === DriveApp.GOOGLE || app === DriveApp.ONEDRIVE) {
    const shared = add(ROOT, 'From Inés', '', undefined, true);
    addPicture(shared, 'Coast.png', 'sunset');
    addPicture(ROOT, 'Map of the site.png', 'desert', true);
  }
}

/**
 * fill reads this only when it is called, after the module has loaded; a call while loading, above
 * this line, would throw.
 */
const POWERPOINT = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';
