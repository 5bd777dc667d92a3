/*
 * Runs the shared table of entries on a cloud drive, Dropbox.
 */
import { testPlace } from './testing';

testPlace('dropbox');
