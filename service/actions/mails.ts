/*
 * Puts a new mail first in the world's list, drops the oldest beyond 50, then tells the listeners.
 */
import type { Mail } from '../records/mail';
import type { World } from '../records/world';

const KEPT = 50;

export function sendMail(world: World, mail: Omit<Mail, 'sentAt'>): void {
  const sent = { ...mail, sentAt: Date.now() };
  world.mails.unshift(sent);
  // Without Math.min a shorter list would be stretched to 50 with empty slots.
  world.mails.length = Math.min(world.mails.length, KEPT);
  world.changes.emit({ kind: 'mailSent', mail: sent });
}
