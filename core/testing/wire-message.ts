import { readdirSync, readFileSync } from 'node:fs';
import protobufjs from 'protobufjs';

const schemas = 'protocol/schema';
const root = new protobufjs.Root();
for (const file of readdirSync(schemas)) {
  protobufjs.parse(readFileSync(`${schemas}/${file}`, 'utf8'), root, { keepCase: true });
}
const envelope = root.lookupType('proto.plim.pb.PlimMessage');

/** A frame of the live socket, written by somebody who knows only the schemas. */
export const encodeMessage = (message: object): Uint8Array =>
  envelope.encode(envelope.fromObject(message)).finish();
