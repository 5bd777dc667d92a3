/**
 * Joins several texts into one multipart/related body and gives the content type that belongs to
 * it. Both carry the boundary of the object, so header and body must be taken from the same one.
 */
const LINE = '\r\n';
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXY';

export interface RelatedPart {
  contentType: string;
  contentTransferEncoding?: string;
  contentDisposition?: string;
  contentId?: string;
  body: string;
}

/** Several texts in one body, each with a type of its own. */
export class MultipartRelatedBody {
  readonly multiparts: readonly RelatedPart[];
  /**
   * Drawn once per object and not per call. With 32 random letters, a clash with the text of a
   * part is very unlikely.
   */
  private readonly boundary = Array.from(
    { length: 32 },
    () => LETTERS[Math.floor(Math.random() * LETTERS.length)],
  ).join('');

  constructor(multiparts: readonly RelatedPart[]) {
    this.multiparts = multiparts;
  }

  get contentType(): string {
    return `multipart/related; boundary=${this.boundary}`;
  }

  get body(): string {
    const parts = this.multiparts.map((part) => {
      // A header without a value leaves no line at all. The empty line after the headers must stay
      // even so, since it marks where the text begins.
      const headers = [
        ['Content-Type', part.contentType],
        ['Content-Transfer-Encoding', part.contentTransferEncoding],
        ['Content-Disposition', part.contentDisposition],
        ['Content-ID', part.contentId],
      ].flatMap(([name, value]) => (value ? `${name}: ${value}${LINE}` : []));
      return `--${this.boundary}${LINE}${headers.join('')}${LINE}${part.body}${LINE}`;
    });
    return `${parts.join('')}--${this.boundary}--`;
  }
}
