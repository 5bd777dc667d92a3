/** A port from the environment, or the usual one. */
export function portSetting(name: string, usual: number): number {
  const text = process.env[name];
  if (!text) return usual;
  const port = Number(text);
  if (Number.isInteger(port) && port >= 0 && port < 65536) return port;
  throw new Error(`${name} must be a port number from 0 to 65535, not "${text}".`);
}
