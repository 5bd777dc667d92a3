/*
 * Reads the build settings from a JSON file and refuses them unless the described fields have the
 * right types. One constant tree describes the fields. A recursive walk goes down that tree and
 * the parsed value together and throws at the first mismatch; only after it is the value cast to
 * its type. The functions at the end derive a changed copy and an address map from settings
 * already read, and leave their input as it was.
 */
import { readFileSync } from 'node:fs';
import type { BuildSettings } from '../core/base/server/build-settings.ts';

/**
 * Turns a type into the same tree with a description at each leaf, so a required field added to
 * BuildSettings does not compile until `shape` describes it.
 */
type Shape<Value> = Value extends string
  ? 'text'
  : Value extends boolean
    ? 'true or false'
    : { [Name in keyof Value]: Shape<Value[Name]> };

const server = { api: 'text', socket: 'text', web: 'text' } as const;

const shape: Shape<BuildSettings> = {
  production: 'true or false',
  debugEntry: 'true or false',
  servers: {
    prod: server,
    beta: server,
    dev: server,
    cnProd: server,
    cnBeta: server,
    cnDev: server,
  },
  drives: {
    dropbox: 'text',
    dropboxContent: 'text',
    google: 'text',
    onedrive: 'text',
    box: 'text',
    boxUpload: 'text',
  },
  updateKeys: {
    iosProduction: 'text',
    iosOther: 'text',
    otherProduction: 'text',
    otherOther: 'text',
  },
  analytics: { productionKey: 'text', otherKey: 'text', dataPlane: 'text' },
  featureFlags: { productionKey: 'text', otherKey: 'text' },
  supportForm: 'text',
  storePage: 'text',
  weChatAppId: 'text',
};

/** The settings of this build: `settings.json`, or the file that PLIM_SETTINGS names. */
export function readSettings(file = process.env.PLIM_SETTINGS ?? 'settings.json'): BuildSettings {
  let settings: unknown;
  try {
    settings = JSON.parse(readFileSync(file, 'utf8'));
  } catch (error) {
    const reason = error instanceof SyntaxError ? 'is not valid JSON' : 'cannot be read';
    throw new Error(`The settings file ${file} ${reason}.`);
  }
  check(settings, shape, file);
  return settings as BuildSettings;
}

type AnyShape = string | { [name: string]: AnyShape };

/**
 * Goes through the expected fields, not the given ones, so extra fields pass unnoticed. The path
 * grows on the way down: a number for the api of prod is reported as "servers.prod.api" must be
 * text.
 */
function check(value: unknown, expected: AnyShape, file: string, path = ''): void {
  if (typeof expected === 'string') {
    const type = expected === 'text' ? 'string' : 'boolean';
    if (typeof value !== type) throw new Error(`${file}: "${path}" must be ${expected}.`);
    return;
  }
  // typeof null is 'object' too, hence the second test. An array gets past here and fails at the
  // first named field.
  if (typeof value !== 'object' || value === null) {
    throw new Error(`${file}: "${path || 'settings'}" must be a record.`);
  }
  for (const [name, inner] of Object.entries(expected)) {
    const field = (value as Record<string, unknown>)[name];
    check(field, inner, file, path ? `${path}.${name}` : name);
  }
}

/** The same settings with the production environment at a stand-in service. */
export function withStandIn(settings: BuildSettings, serviceUrl: string): BuildSettings {
  // Only the leading http is replaced, so http becomes ws and https becomes wss.
  const standIn = { api: serviceUrl, socket: serviceUrl.replace(/^http/, 'ws'), web: serviceUrl };
  return { ...settings, servers: { ...settings.servers, prod: standIn } };
}

/** Where the stand-in service answers in place of the cloud drives. */
export const detoursTo = ({ drives }: BuildSettings, serviceUrl: string): Record<string, string> =>
  Object.fromEntries(
    Object.entries(drives).map(([name, address]) => [address, `${serviceUrl}/drives/${name}`]),
  );
