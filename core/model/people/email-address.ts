const longestAddress = 64;

const word = String.raw`[^<>()[\]\\.,;:@"\s]+`;
const localPart = String.raw`(?:${word}(?:\.${word})*|".+")`;
const addressLiteral = String.raw`\[\d{1,3}(?:\.\d{1,3}){3}\]`;
const domainName = String.raw`(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,}`;
const emailAddress = new RegExp(`^${localPart}@(?:${addressLiteral}|${domainName})$`);

export function isValidEmail(text?: string): boolean {
  return text !== undefined && text.length <= longestAddress && emailAddress.test(text);
}

/** People write their own address with capitals, and others' as it came to them. */
export const isSameEmail = (one = '', other = ''): boolean =>
  one !== '' && one.toLowerCase() === other.toLowerCase();
