import { addUser } from '../records/sign-in';
import type { World } from '../records/world';

export function seed(world: World): void {
  addUser(world, { email: 'maya@harbour.example', displayName: 'Maya Lindqvist' });
}
