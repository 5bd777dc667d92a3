import '@fontsource/fira-sans/400.css';
import '@fontsource/fira-sans/500.css';
import '@fontsource/fira-sans/600.css';
import { showRootViews } from '../root-views';
import { startHost } from '../start';

await startHost();
// The script reads its device while it loads, so it must not load before the host is there.
await import('../../app/index');
showRootViews();
