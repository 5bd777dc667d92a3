/*
 * Runs the shared table of entries on the service itself.
 */
import { testPlace } from './testing';

testPlace('plim');
