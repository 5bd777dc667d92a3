/*
 * Compares three implementations of one message format by the time they need to encode and decode
 * each sample. Each is wrapped as a Contender, so that `measure` deals only with functions that
 * take no arguments. Our own code serialises a sample once, and the three decode those same bytes.
 * Two of them read the schema from `protocol` at run time, so the script has to be started in the
 * folder that contains it.
 */
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { createFileRegistry, fromBinary, toBinary } from '@bufbuild/protobuf';
import { FileDescriptorSetSchema } from '@bufbuild/protobuf/wkt';
import protobufjs from 'protobufjs';
import { PlimMessage } from '#protocol';
import { samples } from './wire-samples';

interface Contender {
  name: string;
  decode(bytes: Uint8Array): unknown;
  /** Gives the encoder of one message, as this contender holds it. */
  encoderOf(bytes: Uint8Array): () => Uint8Array;
}

const ours: Contender = {
  name: 'ours',
  decode: (bytes) => PlimMessage.deserializeBinary(bytes),
  // Decodes before it returns the function, so the timed part is the encoding alone. The other
  // contenders keep to the same split.
  encoderOf(bytes) {
    const message = PlimMessage.deserializeBinary(bytes);
    return () => message.serializeBinary();
  },
};

/** Builds its coders from the schema with the generator that also writes its static code. */
function protobufJs(): Contender {
  const root = new protobufjs.Root();
  for (const file of readdirSync('protocol/schema')) {
    // The files go into one shared root, in whatever order they are listed; references between
    // them are resolved by resolveAll, after the last file is in.
    protobufjs.parse(readFileSync(`protocol/schema/${file}`, 'utf8'), root, { keepCase: true });
  }
  const type = root.resolveAll().lookupType('proto.plim.pb.PlimMessage');
  return {
    name: 'protobufjs',
    decode: (bytes) => type.decode(bytes),
    encoderOf(bytes) {
      const message = type.decode(bytes);
      return () => type.encode(message).finish();
    },
  };
}

function protobufEs(): Contender {
  // The `-` sends the compiled schema to standard output, and without an encoding execFileSync
  // returns it as bytes, which fromBinary needs.
  const image = execFileSync('npx', ['buf', 'build', 'protocol', '-o', '-#format=binpb']);
  const registry = createFileRegistry(fromBinary(FileDescriptorSetSchema, image));
  const type = registry.getMessage('proto.plim.pb.PlimMessage');
  if (!type) throw new Error('The schema has no PlimMessage');
  return {
    name: '@bufbuild/protobuf',
    decode: (bytes) => fromBinary(type, bytes),
    encoderOf(bytes) {
      const message = fromBinary(type, bytes);
      return () => toBinary(type, message);
    },
  };
}

/**
 * Microseconds for one run of each. The contenders take turns in short rounds, and each one's best
 * round counts: what else the machine does can only slow a round down.
 */
function measure(runs: (() => unknown)[], repeat: number): number[] {
  // Infinity lets the first round replace it, whatever that round takes.
  const best = runs.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < 60; round++) {
    runs.forEach((run, index) => {
      const start = performance.now();
      for (let count = 0; count < repeat; count++) run();
      // Milliseconds times 1000 are microseconds: a round of 200 runs in 5 ms gives 25 for one
      // run.
      const time = ((performance.now() - start) * 1000) / repeat;
      best[index] = Math.min(best[index] ?? time, time);
    });
  }
  return best;
}

const contenders = [ours, protobufJs(), protobufEs()];
const row = (label: string, cells: string[]) =>
  console.log(label.padEnd(36), ...cells.map((cell) => cell.padStart(18)));

row(
  'microseconds',
  contenders.map(({ name }) => name),
);
for (const [name, message] of Object.entries(samples)) {
  const bytes = message.serializeBinary();
  // Gives rounds a similar amount of work for small and large messages: 1900 bytes are run 500
  // times, and 999,900 bytes or more once. The added 100 keeps tiny messages from going above
  // 10,000 runs.
  const repeat = Math.ceil(1_000_000 / (bytes.length + 100));
  const decode = measure(
    contenders.map((contender) => () => contender.decode(bytes)),
    repeat,
  );
  const encode = measure(
    contenders.map((contender) => contender.encoderOf(bytes)),
    repeat,
  );
  row(
    `encode ${name}`,
    encode.map((time) => time.toFixed(2)),
  );
  row(
    `decode ${name}`,
    decode.map((time) => time.toFixed(2)),
  );
}
