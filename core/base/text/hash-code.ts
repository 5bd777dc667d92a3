/** A signed 32-bit number that is the same for equal texts on every device. */
export function getHashCode(text = ''): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  }
  return hash;
}
