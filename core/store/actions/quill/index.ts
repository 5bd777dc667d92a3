import { following } from './following';
import { frames } from './frames';
import { layers } from './layers';
import { pages } from './pages';
import { tools } from './tools';

/** The open board as the canvas sees it. */
export const quill = { ...pages, ...tools, ...following, ...frames, ...layers };
