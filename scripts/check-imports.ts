/*
 * Hands the TypeScript files that git tracks, or would offer to add, to `wrongImports` and fails
 * with all complaints at once.
 */
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { command } from './fail.ts';
import { wrongImports } from './import-rules.ts';

await command(async () => {
  const listed = execFileSync('git', ['ls-files', '-co', '--exclude-standard', '*.ts', '*.tsx']);
  // Drops deleted files still in the index, and the empty last line.
  const files = listed.toString().split('\n').filter(existsSync);
  const wrong = files.flatMap((file) => wrongImports(file, readFileSync(file, 'utf8')));
  if (wrong.length > 0) throw new Error(wrong.join('\n'));
  console.log(`${files.length} files import in the right direction.`);
});
