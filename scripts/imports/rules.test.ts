/*
 * Tries the import rules on short pieces of source text. The files need not exist, because
 * `wrongImports` judges by path and text alone.
 */
import { expect, test } from 'vitest';
import { wrongImports } from './rules';

// Each row holds the importing file, its text and the number of complaints expected. The row with
// empty text still expects 1: `helpers` has no place in the order of `src/pad`, which is told
// before any import is looked at.
test.each([
  ['core/api/client.ts', "import { Log } from '../base/log';", 0],
  ['core/base/log.ts', "import { getApi } from '../api';", 1],
  ['core/base/log.ts', "import type { Rect } from '../model/geometry';", 1],
  ['src/pad/root/pad-root.tsx', "import {\n  a,\n  b,\n} from '#core';", 0],
  ['src/pad/root/pad-root.tsx', "import { router } from '#phone/router';", 1],
  ['src/pad/root/pad-root.tsx', "import { Log } from '../../../core/base/logging/log';", 1],
  ['src/pad/root/pad-root.tsx', "import { isProduction } from '../../common/build-flags';", 1],
  ['src/pad/home/star-toggle.tsx', "import { Button } from '../kit';", 0],
  ['src/pad/kit/menu/item.tsx', "import { useBoards } from '../../accessors';", 1],
  ['src/pad/boards/share/link.tsx', "export * from '../../home/star-toggle';", 1],
  ['src/pad/helpers/names.ts', '', 1],
  ['core/store/slice.ts', "export * from '#pad';", 1],
  ['app/index.ts', "import '#phone/process-values';", 0],
  ['app/index.ts', "const host = await import('../host');", 1],
  ['core/api/api.test.ts', "import { startService } from '../../service';", 0],
  ['service/index.ts', "import { WebSocketServer } from 'ws';", 0],
])('%s with %s', (file, text, wrong) => {
  expect(wrongImports(file, text)).toHaveLength(wrong);
});
