/*
 * Signs an employee in through the server's controls and returns the calls that a test makes as
 * that person. Each request goes through `ask`, which reads the shared token at the moment of the
 * call, so `useToken` counts from the next request on.
 */
import { randomUUID } from 'node:crypto';

import type { ChangeResult, Json } from './area';
import type { Item } from './collections';
import type { Server } from './createServer';
import type { Who } from './people';

/** The members that the tests read. */
interface Body {
  readonly error: string;
  readonly details: Json;
  readonly result: ChangeResult;
  readonly items: readonly Item[];
  readonly tombstones: readonly { readonly id: string }[];
  readonly next_cursor: string;
  readonly has_more: boolean;
  readonly epoch: number;
  readonly access_token: string;
  readonly refresh_token: string;
  readonly file_id: string;
  readonly upload_url: string;
  readonly url: string;
}

interface Repeat {
  readonly uuid?: string;
  readonly version?: number | null;
}

/** A phone for the servers' own tests: plain requests with a token. */
export function testPhone({ url, controls }: Server, employee: Who) {
  let { access_token: token } = controls.signIn({ employee });

  // The caller's headers are spread last, so an `authorization` given here replaces the default. A
  // string body is sent as it stands, which lets a test send text that is not valid JSON.
  async function ask(method: string, path: string, body?: unknown, headers: Readonly<Record<string, string>> = {}) {
    const answer = await fetch(path.startsWith('http') ? path : url + path, {
      method,
      headers: { apikey: 'public', authorization: `Bearer ${token}`, ...headers },
      body: typeof body === 'string' || body === undefined ? body : JSON.stringify(body),
    });
    // Text that does not begin with a brace is read as an empty object, so an empty answer or an
    // array does not throw. The members of `body` are then undefined, while `text` keeps what
    // came.
    const text = await answer.text();
    return {
      status: answer.status,
      headers: answer.headers,
      text,
      body: JSON.parse(text.startsWith('{') ? text : '{}') as Body,
    };
  }

  return {
    ask,
    useToken(next: string) {
      token = next;
    },
    /** Sends a change; the same `uuid` makes it a repeat. */
    change(type: string, payload: Json, { uuid = randomUUID(), version = null }: Repeat = {}) {
      // The default uuid is drawn anew on each call, so two calls without one are two separate
      // changes.
      return ask('POST', '/mutations', { client_uuid: uuid, type, expected_version: version, payload });
    },
  };
}
