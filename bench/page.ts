import { JSDOM } from 'jsdom';

/** A page for views to be drawn in; what draws them must be imported after this. */
const { window } = new JSDOM();
const { document, ShadowRoot } = window;
Object.assign(globalThis, { window, document, ShadowRoot });
