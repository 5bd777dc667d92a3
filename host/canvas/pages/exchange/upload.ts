import { UnusablePicture } from './pictures';

/** Who puts the picture where. */
export interface PictureTarget {
  readonly restBaseUrl: string;
  readonly boardId: string;
}

/** In milliseconds, with which a large picture has time on a slow network. */
const PATIENCE = { token: 20_000, upload: 300_000 };

/** Gives a picture to the service, and resolves with the address at which everybody finds it. */
export async function uploadPicture(
  { restBaseUrl, boardId }: PictureTarget,
  picture: Blob,
): Promise<string> {
  // The script has a token of its own, which stays with it.
  const { csrf_token: token } = await send<{ csrf_token: string }>(`${restBaseUrl}/ping`, {
    signal: AbortSignal.timeout(PATIENCE.token),
  });
  const form = new FormData();
  form.append('file', picture);
  const request = {
    method: 'POST',
    headers: { 'X-Csrf-Token': token },
    body: form,
    // What is drawn after the picture waits for it.
    signal: AbortSignal.timeout(PATIENCE.upload),
  };
  const address = `${restBaseUrl}/files/file?board_id=${encodeURIComponent(boardId)}`;
  return (await send<{ url: string }>(address, request)).url;
}

async function send<Answer>(address: string, request: RequestInit): Promise<Answer> {
  const response = await fetch(address, { ...request, credentials: 'include' });
  const answer = await response.json();
  if (response.ok) return answer;
  // Codes stand for what may be mended: nobody is signed in, or the token is old.
  const isFinal = response.status < 500 && !answer.error;
  throw isFinal ? new UnusablePicture(answer.message) : new Error(answer.message);
}
