const SIGNATURES = [
  [0x89, 0x50, 0x4e, 0x47],
  [0xff, 0xd8, 0xff],
  [0x47, 0x49, 0x46, 0x38],
  [0x52, 0x49, 0x46, 0x46],
] as const;

/** Whether the bytes begin like a PNG, JPEG, GIF or WebP picture, whatever type they claim. */
export const isPicture = (bytes: Uint8Array) =>
  SIGNATURES.some((signature) => signature.every((byte, index) => bytes[index] === byte));
