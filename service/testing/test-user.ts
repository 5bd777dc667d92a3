/*
 * Signs a user in and sends requests in their name, carrying the cookie and the CSRF token from
 * one to the next. Signing in exchanges a token from the dev tool for a session before the user is
 * handed out. Requests go through `call`, which takes up a new cookie whenever an answer sets one,
 * while the CSRF token changes only with a session or when it is spoiled on purpose.
 */
import type { RunningService } from '..';
import { devTool } from './dev-tool';

interface Sent {
  readonly query?: Readonly<Record<string, string | number>>;
  readonly json?: unknown;
  readonly form?: Readonly<Record<string, string | Blob>>;
}

export interface Answer {
  readonly status: number;
  /** Whatever the service sent, for the test to compare with. */
  // biome-ignore lint/suspicious/noExplicitAny: replies are read by tests alone
  readonly body: any;
}

/** A signed-in user who talks to the service the way the apps do. */
export class TestUser {
  readonly #service: Pick<RunningService, 'url'>;
  readonly userId: string;
  #cookie = '';
  #csrfToken = '';

  private constructor(service: Pick<RunningService, 'url'>, userId: string) {
    this.#service = service;
    this.userId = userId;
  }

  static async signIn(service: Pick<RunningService, 'url'>, email: string): Promise<TestUser> {
    const { access_token, user_id } = await devTool(service, 'tokens', { email });
    const user = new TestUser(service, user_id);
    await user.openSession(access_token);
    return user;
  }

  async openSession(accessToken: string): Promise<Answer> {
    const answer = await this.call('POST /auth/sessions', { query: { access_token: accessToken } });
    this.#csrfToken = answer.body.csrf_token ?? this.#csrfToken;
    return answer;
  }

  forgetCsrfToken(): void {
    this.#csrfToken = 'old';
  }

  /**
   * `request` is a method and a path with one space between: 'GET /users/me' goes to
   * `/v1/users/me`. If both are given, `form` wins over `json`. A refusal comes back as its status
   * and is not thrown, but a reply that is not JSON rejects.
   */
  async call(request: string, { query, json, form }: Sent = {}): Promise<Answer> {
    const [method, path] = request.split(' ');
    const url = new URL(`${this.#service.url}/v1${path}`);
    for (const [name, value] of Object.entries(query ?? {})) {
      url.searchParams.set(name, String(value));
    }
    const headers: Record<string, string> = {
      cookie: this.#cookie,
      'x-csrf-token': this.#csrfToken,
    };
    if (json !== undefined) headers['content-type'] = 'application/json';
    const response = await fetch(url, {
      method: method ?? 'GET',
      headers,
      body: form ? toForm(form) : json === undefined ? null : JSON.stringify(json),
    });
    // Only the name and value before the first semicolon are sent back, without attributes such as
    // the path.
    this.#cookie = response.headers.get('set-cookie')?.split(';')[0] ?? this.#cookie;
    return { status: response.status, body: await response.json() };
  }
}

function toForm(fields: Readonly<Record<string, string | Blob>>): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value as string);
  // The apps end every form with the personal team, whatever the form already says.
  form.append('team_id', 'plim.somebody');
  return form;
}
