/*
 * Answers requests for images of users, teams and pages. A user's own upload is sent as it was
 * stored, and a badge made from identifier and name stands in where there is none; teams get such
 * a badge in any case. Page pictures are produced from the board's content when asked for. An
 * identifier that matches nothing is refused as not found.
 */
import { pagePicture } from '../../drawing/page-picture';
import { notFound } from '../../http/refusal';
import { file, picture } from '../../http/reply';
import { anyone, type Call } from '../../http/router';
import { badge } from '../../pictures/badges';

/**
 * Shared by two addresses, one with the user in the path and one with the user in the query.
 */
function avatar({ world }: Call, userId: string) {
  const user = world.users.get(userId);
  if (!user) throw notFound('The user');
  return user.avatar
    ? file(user.avatar.type, user.avatar.bytes)
    : picture(badge(user.id, user.displayName));
}

/** Image views send neither headers nor cookies: whoever knows a picture's address sees it. */
export const pictureRoutes = [
  anyone('GET /pictures/users/:userId', (call) => avatar(call, call.at.userId)),
  anyone('GET /v1/users/avatar', (call) => avatar(call, call.query.text('user_id'))),

  anyone('GET /pictures/teams/:teamId', ({ world, at }) => {
    const team = world.teams.get(at.teamId);
    if (!team) throw notFound('The team');
    return picture(badge(team.id, team.name));
  }),

  anyone('GET /pictures/pages/:pictureId', async ({ world, at, query }) => {
    // A picture identifier differs from a page identifier and does not tell the board, so the
    // boards are searched in turn until a page carries it.
    for (const board of world.boards.values()) {
      const page = board.pages.find((each) => each.pictureId === at.pictureId);
      // Any view other than landing counts as page, so an unknown value is not refused.
      const view = query.text('view') === 'landing' ? 'landing' : 'page';
      if (page) return file('image/webp', await pagePicture(world, board, page, view));
    }
    throw notFound('The page');
  }),
];
