/*
 * Serves the application's calls for logs, appearance, the splash and pictures of the screen. Log
 * texts go to the persistent log, from which they are later packed into an archive along with
 * files of the store. What is made here is written to the cache directory and handed back as a
 * path, which removeFiles can take again.
 */
import { strToU8, zip } from 'fflate';
import type { PlimModule } from '#native/plim';
import type { FileStore } from '../files/file-store';
import { note, type PersistentLog } from '../log';
import { captureScreen } from './capture-screen';
import { hideSplash } from './splash';

export function plimModule(files: FileStore, log: PersistentLog): PlimModule {
  return {
    persistentInfoLog: (text) => log.append('info', text),
    persistentErrorLog: (text) => log.append('error', text),
    hideSplashAnimation(hide) {
      if (hide) hideSplash();
    },
    // There is no such address here, so the answer is null. It comes in a microtask, after the
    // call itself has returned.
    getUserActivityWebURL: (callback) => queueMicrotask(() => callback(null)),
    getRawResource: async (address) => (await fetch(address)).text(),
    getAppearance(callback) {
      const { matches } = window.matchMedia('(prefers-color-scheme: dark)');
      // True means dark.
      queueMicrotask(() => callback(matches));
    },
    captureScreen: () => captureScreen(files),
    async combineLogFilesToZip(paths) {
      const content: Record<string, Uint8Array> = {
        'info.log': strToU8(log.read('info')),
        'error.log': strToU8(log.read('error')),
      };
      for (const path of paths.filter((path) => path !== '')) {
        // Only the last part of a path names its entry, so of two files with the same name the
        // later one is kept.
        const name = path.slice(path.lastIndexOf('/') + 1);
        content[name] = new Uint8Array(await files.read(path).arrayBuffer());
      }
      const target = `${files.cacheDirectory}/logs-${crypto.randomUUID()}.zip`;
      await files.write(target, new Blob([await zipped(content)], { type: 'application/zip' }));
      return target;
    },
    removeFiles(paths) {
      for (const path of paths.filter((path) => path !== '')) {
        // Nobody waits for the removal, so a failure is noted here and doesn't stop the other
        // files from being removed.
        files.remove(path).catch(note('PlimModule'));
      }
    },
  };
}

/**
 * Turns the callback of zip into a promise, so that a failed archive rejects combineLogFilesToZip
 * before anything is written.
 */
function zipped(content: Record<string, Uint8Array>): Promise<Uint8Array<ArrayBuffer>> {
  return new Promise((resolve, reject) => {
    zip(content, (error, archive) => (error ? reject(error) : resolve(archive)));
  });
}
