/*
 * Runs the shared table of entries on the device's own storage.
 */
import { testPlace } from './testing';

testPlace('local');
