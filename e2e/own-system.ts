import { afterAll } from 'vitest';
import { startSystem } from '../scripts/running-system.ts';

/** A page and a service for each file: what one does to people and boards is no other's concern. */
const stop = await startSystem();
afterAll(stop);
