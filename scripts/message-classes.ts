import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';

const timesIn = (folder: string) =>
  readdirSync(folder).map((name) => statSync(`${folder}/${name}`).mtimeMs);

/**
 * The message classes come with the installation of packages. When their schemas or the generator
 * have changed since, as a pull may do, they are generated again.
 */
export function updateMessageClasses(): void {
  const sources = ['protocol/schema', 'protocol/generator'].flatMap(timesIn);
  const made = existsSync('protocol/gen') ? timesIn('protocol/gen') : [0];
  if (Math.min(...made) >= Math.max(...sources)) return;
  execFileSync('npm', ['run', '--silent', 'generate'], { stdio: 'inherit' });
}
