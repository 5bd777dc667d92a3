/** How PNG, JPEG, GIF and WebP pictures begin: others are not shown on all devices. */
const BEGINNINGS = [/^\x89PNG/, /^\xff\xd8/, /^GIF8/, /^RIFF.{4}WEBP/s];
const LONGEST = 12;

/** Whether everybody would see the picture, whatever its name says that it is. */
export async function isShareable(picture: Blob): Promise<boolean> {
  const bytes = new Uint8Array(await picture.slice(0, LONGEST).arrayBuffer());
  const beginning = String.fromCharCode(...bytes);
  return BEGINNINGS.some((each) => each.test(beginning));
}
