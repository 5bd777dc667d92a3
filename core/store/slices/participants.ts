import { removeItems } from '../lists';

interface User {
  userId: string;
}

/** Who takes part in a thread once this user has written in it. */
export function withParticipant<Person extends User>(users: Person[], user: Person): Person[] {
  return users.some(({ userId }) => userId === user.userId) ? users : [...users, user];
}

/**
 * Who still takes part once a comment of the author was deleted: the author only as the thread's
 * creator or with another comment.
 */
export function withoutAuthor<Person extends User>(
  thread: { creator: User; users: Person[] },
  author: User,
  commentsLeft: { creator: User }[],
): Person[] {
  const writers = [thread.creator, ...commentsLeft.map(({ creator }) => creator)];
  if (writers.some(({ userId }) => userId === author.userId)) return thread.users;
  return removeItems(thread.users, ({ userId }) => userId === author.userId);
}
