const service = process.env.PLIM_SERVICE_URL ?? '';

/** The page on which developers find the mails that were sent, and more. */
export const servicePage = service;

/** The address of a board, as people send it to each other. */
export const linkOf = (boardId: string) => `${service}/smart.SHARED_WITH_ME/${boardId}`;

/** What the owner of a board sees who asks for its join code. */
export async function joinCodeOf(boardId: string, ownerEmail: string): Promise<string> {
  const json = { 'content-type': 'application/json' };
  const body = JSON.stringify({ email: ownerEmail });
  const asked = await fetch(`${service}/dev-tools/tokens`, { method: 'POST', headers: json, body });
  const { access_token } = await asked.json();
  const signIn = `${service}/v1/auth/sessions?access_token=${access_token}`;
  const session = await fetch(signIn, { method: 'POST' });
  const { csrf_token } = await session.json();
  const cookie = session.headers.get('set-cookie')?.split(';')[0] ?? '';
  const answer = await fetch(`${service}/v1/boards/board/${boardId}/code`, {
    method: 'POST',
    headers: { cookie, 'x-csrf-token': csrf_token },
  });
  const { code } = await answer.json();
  return code;
}
