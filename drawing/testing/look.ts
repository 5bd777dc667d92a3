import { isMagnet } from '../page/item';
import type { PageContent } from '../page/page-content';

/** Everything on a page, in a form in which two pages can be compared. */
export const look = (page: PageContent) =>
  page.layers.map((layer) => ({
    layer: layer.toObject(),
    items: page.onLayer(layer.getId()).map(({ content }) => ({
      ...content.toObject(),
      // They are members in any order.
      memberIdsList: isMagnet(content) && [...content.getMemberIdsList()].sort(),
    })),
  }));
