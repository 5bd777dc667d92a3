const INTERVAL = 5000;

type Apply = (pageId: string, previewUrl: string, thumbnailUrl: string) => void;

/** Somebody who draws changes the preview all the time; of each interval only the last counts. */
export class PagePreviews {
  private readonly pending = new Map<string, [previewUrl: string, thumbnailUrl: string]>();
  private readonly apply: Apply;

  constructor(apply: Apply) {
    this.apply = apply;
  }

  update(pageId: string, previewUrl: string, thumbnailUrl: string): void {
    if (!this.pending.has(pageId)) setTimeout(() => this.finish(pageId), INTERVAL);
    this.pending.set(pageId, [previewUrl, thumbnailUrl]);
  }

  private finish(pageId: string): void {
    const urls = this.pending.get(pageId);
    this.pending.delete(pageId);
    if (urls) this.apply(pageId, ...urls);
  }
}
