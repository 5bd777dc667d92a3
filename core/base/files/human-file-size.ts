/**
 * Writes a byte count as text, dividing by 1000 or 1024 until the rounded number is below that
 * step. The sign is kept, and smaller counts stay in bytes.
 */
const decimalUnits = ['KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];
const binaryUnits = ['KiB', 'MiB', 'GiB', 'TiB', 'PiB', 'EiB', 'ZiB', 'YiB'];

export function humanFileSize(bytes: number, isDecimal = false, decimals = 1): string {
  const step = isDecimal ? 1000 : 1024;
  if (Math.abs(bytes) < step) return `${bytes} B`;
  const units = isDecimal ? decimalUnits : binaryUnits;
  // Rounded first, so that 999999 bytes are 1.0 MB and not 1000.0 KB.
  const isTooLong = (size: number) => Math.abs(Number(size.toFixed(decimals))) >= step;
  let size = bytes / step;
  let unit = 0;
  // The last unit takes whatever remains, which also keeps `unit` inside the list.
  while (isTooLong(size) && unit < units.length - 1) {
    size /= step;
    unit += 1;
  }
  return `${size.toFixed(decimals)} ${units[unit]}`;
}
