/*
 * Checks the imports of all TypeScript files in the areas and fails with one line per finding.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { command } from '../command.ts';
import { areas, wrongImports } from './rules.ts';

await command(async () => {
  const listed = areas.flatMap((area) =>
    readdirSync(area, { recursive: true }).map((name) => `${area}/${name}`),
  );
  // Areas can overlap: a file in `host/page` is also listed under `host`, and the set counts it
  // once.
  const files = [...new Set(listed)].filter((file) => /\.tsx?$/.test(file));
  const wrong = files.flatMap((file) => wrongImports(file, readFileSync(file, 'utf8')));
  if (wrong.length > 0) throw new Error(wrong.join('\n'));
  console.log(`${files.length} files import in the right direction.`);
});
