const service = process.env.PLIM_SERVICE_URL ?? '';

/** The page on which developers find the mails that were sent, and more. */
export const servicePage = service;

/** The address of a board, as people send it to each other. */
export const linkOf = (boardId: string) => `${service}/smart.SHARED_WITH_ME/${boardId}`;

/** What the owner of a board sees who asks for its join code. */
export async function joinCodeOf(boardId: string, ownerEmail: string): Promise<string> {
  const { code } = await askAs(ownerEmail, 'POST', `/boards/board/${boardId}/code`);
  return code;
}

/** Lets everybody draw on a board who has its link, with an account or without. */
export async function openToAll(boardId: string, ownerEmail: string): Promise<void> {
  const form = new FormData();
  form.set('board_id', boardId);
  form.set('share_type', 'anon_edit');
  await askAs(ownerEmail, 'PUT', '/boards', form);
}

/** Asks the service for something that only this user may do. */
async function askAs(email: string, method: string, path: string, form?: FormData) {
  const json = { 'content-type': 'application/json' };
  const body = JSON.stringify({ email });
  const asked = await fetch(`${service}/dev-tools/tokens`, { method: 'POST', headers: json, body });
  const { access_token } = await asked.json();
  const signIn = `${service}/v1/auth/sessions?access_token=${access_token}`;
  const session = await fetch(signIn, { method: 'POST' });
  const { csrf_token } = await session.json();
  const cookie = session.headers.get('set-cookie')?.split(';')[0] ?? '';
  const answer = await fetch(`${service}/v1${path}`, {
    method,
    headers: { cookie, 'x-csrf-token': csrf_token },
    body: form,
  });
  if (!answer.ok) throw new Error(`The service answered ${path} with status ${answer.status}.`);
  return answer.json().catch(() => ({}));
}
