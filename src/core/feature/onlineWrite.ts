import { recheckForRefresh } from '@/core/net/connectivity';
import { serverNow } from '@/core/net/serverTime';
import { cryptoUuid } from '@/core/storage/randomValues';

import { type Failure, failureOf, localFailure } from './failureOf';
import { type OpenTry, openTries } from './openTries';
import { recordOf } from './parse';
import type { WriteMethod, WriteOutcome } from './pathSource';
import { realReadPorts } from './readPorts';
import { appApi, type Road } from './roads';

interface Named {
  /** The member of the body with the UUID. The server gives a known one its first answer, or refuses it as reused. */
  readonly key: string;
}
interface Compared<Body> {
  /** Whether an answer is about this body, and not about the one from before a correction. */
  isAsSent(answer: unknown, body: Body): boolean;
}
interface Looked<Body> {
  /**
   * What the server has of this body, sent at `since` (compare with `isMadeSince`); null for nothing. It is asked before
   * anything else goes out. With a key, a changed body gets a new one.
   */
  look(body: Body, since: number): Promise<unknown>;
}

/**
 * How a repeat is told from a second thing. `harmless`: a setting, a decision, a removal. There is no "not at all":
 * whoever adds a write has to decide.
 */
export type Repeat<Body> = 'harmless' | (Named & Compared<Body>) | Looked<Body> | (Named & Looked<Body>);

/** A change that the employee waits for. */
export interface OnlineWrite<Body extends object = object> {
  readonly method: WriteMethod;
  readonly path: string;
  /** Without the key. */
  readonly body: Body;
  readonly repeat: Repeat<Body>;
  /** Is sent too, and makes it no other thing: where the phone was. */
  readonly along?: object;
  /**
   * What it is about, such as the customer. In a form that is begun anew, even another body about the same waits until
   * the fate of the last one is known; without it, only the same body does.
   */
  readonly about?: string;
  /** `appApi`, if not said. */
  readonly via?: Road;
  /** That road leads into the outbox, so it is taken without a network too. */
  readonly canWait?: true;
  /** Reads again what this may have changed. Not told of what never went out. */
  after?(end: SendEnd): void;
}

const requestOf = ({ method, path }: Pick<OnlineWrite, 'method' | 'path'>): string => `${method} ${path}`;

export type SendEnd =
  /** `missed`: when a try from another form about the same went out, which has never arrived. */
  | { readonly kind: 'done'; readonly answer: unknown; readonly missed?: number }
  /** The server has what was sent `at` that time, and nothing of this press. `isSame`: it says what this one says. */
  | { readonly kind: 'earlier'; readonly answer: unknown; readonly at: number; readonly isSame: boolean }
  /** Nothing was saved. */
  | { readonly kind: 'offline' | 'refused'; readonly failure: Failure }
  /** It may have been saved. The same button finds out, and never makes a second one. */
  | { readonly kind: 'unsure'; readonly failure: Failure };

/** What the server said to the body itself, and not to who sent it or how often: under this key it has nothing. */
const JUDGED: ReadonlySet<number> = new Set([400, 404, 409, 422]);

function unsaved(failure: Failure): SendEnd {
  if (failure.unanswered) return { kind: 'unsure', failure };
  return { kind: failure.kind === 'offline' ? 'offline' : 'refused', failure };
}
const plainEnd = (outcome: WriteOutcome): SendEnd =>
  outcome.kind === 'ok' ? { kind: 'done', answer: outcome.body } : unsaved(outcome);

async function post<Body extends object>(write: OnlineWrite<Body>, key: object = {}): Promise<WriteOutcome> {
  const { method, path, body, along, via = appApi } = write;
  try {
    return await via(method, path, { ...key, ...body, ...along });
  } catch (error) {
    return failureOf(error);
  }
}

const realPorts = {
  /** A phone that seems to be offline looks again. */
  isOnline: (): boolean | Promise<boolean> => realReadPorts.isOnline() || recheckForRefresh(),
  now: serverNow,
  newKey: cryptoUuid,
  tries: openTries,
};

/** One form's sender: nothing else goes out until it is known what became of the last try. */
export function createSender({ isOnline, now, newKey, tries }: typeof realPorts = realPorts) {
  /** The last try of each request. Without bodies nothing is in doubt, and only its key is used again. */
  const lastOf = new Map<string, OpenTry>();
  const born = new Set<string>();

  function keep(one: OpenTry): void {
    lastOf.set(one.request, one);
    if (one.bodies.length > 0) tries.put(one);
    else tries.drop(one.key);
  }
  function forget(one: OpenTry): void {
    lastOf.delete(one.request);
    tries.drop(one.key);
  }

  async function sendOnce<Body extends object>(
    write: OnlineWrite<Body>,
    repeat: Exclude<Repeat<Body>, 'harmless'>,
    onlyAsks: boolean,
  ): Promise<SendEnd> {
    const request = requestOf(write);
    const text = JSON.stringify(write.body);
    const about = write.about ?? text;
    let last = lastOf.get(request) ?? tries.find(request, about);
    const isOwn = last === null || born.has(last.key);
    const isSame = last?.bodies.every((each) => each === text) ?? true;
    const missed = isOwn ? undefined : last?.at;
    const found = (answer: unknown, { at }: OpenTry, isThisOne: boolean): SendEnd =>
      isThisOne ? { kind: 'done', answer, missed } : { kind: 'earlier', answer, at, isSame };

    const [sent] = last?.bodies ?? [];
    if (last && sent && 'look' in repeat && !('key' in repeat && isSame)) {
      let there: unknown;
      try {
        there = await repeat.look(JSON.parse(sent) as Body, last.at);
      } catch (error) {
        return { kind: 'unsure', failure: failureOf(error) };
      }
      // the server may still be at it
      if (there === null && onlyAsks) return { kind: 'unsure', failure: localFailure('error', 'unsure', true) };
      forget(last);
      if (there !== null) return found(there, last, isOwn && isSame);
      last = null;
    }

    const { key = newKey(), bodies = [], at = now() } = last ?? {};
    const one: OpenTry = { key, request, about, bodies: [...new Set([...bodies, text])], at };
    if (!last) born.add(key);
    keep(one); // before it goes out: the app may be closed while it does
    const outcome = await post(write, 'key' in repeat ? { [repeat.key]: key } : {});
    if (outcome.kind === 'ok') {
      forget(one);
      const isThisOne = isSame ? isOwn : !('isAsSent' in repeat) || repeat.isAsSent(outcome.body, write.body);
      return found(outcome.body, one, bodies.length === 0 || isThisOne);
    }
    if (outcome.details['reason'] === 'client_uuid_reused') {
      forget(one);
      return found(null, one, false);
    }
    if (outcome.unanswered) return unsaved(outcome);
    if (JUDGED.has(outcome.status) && !('look' in repeat)) keep({ ...one, bodies: [] });
    else if (last && !JUDGED.has(outcome.status)) keep(last);
    else forget(one);
    return unsaved(outcome);
  }

  /** `onlyAsks`: what the server might take for a second thing does not go out. */
  return async function send<Body extends object>(write: OnlineWrite<Body>, onlyAsks = false): Promise<SendEnd> {
    const { repeat } = write;
    const online = write.canWait || isOnline();
    if (online !== true && !(await online)) {
      const isInDoubt = Boolean(lastOf.get(requestOf(write))?.bodies.length);
      return unsaved(localFailure('offline', 'offline', isInDoubt));
    }
    const end = repeat === 'harmless' ? plainEnd(await post(write)) : await sendOnce(write, repeat, onlyAsks);
    if (end.kind !== 'offline') write.after?.(end);
    return end;
  };
}

/** Whether a try about the same has no answer yet. */
export const isOpenTry = (write: Pick<OnlineWrite, 'method' | 'path'>, about: string): boolean =>
  openTries.find(requestOf(write), about) !== null;

/** Whether a record of the server says what was sent. A member that it does not have proves nothing. */
export function says(record: unknown, sent: object): boolean {
  const there = recordOf(record);
  // amounts come as numbers or as numeric texts, and nothing as null or as an empty one
  const textOf = (value: unknown = '') =>
    typeof value === 'string' ? value : value === null ? '' : JSON.stringify(value);
  return Object.entries(sent).every(([name, value]) => !(name in there) || textOf(there[name]) === textOf(value));
}

/** Whether a record is no older than a try: both times are the servers', and some of them count in seconds. */
export const isMadeSince = (createdAt: unknown, since: number): boolean =>
  Date.parse(String(createdAt)) >= since - 5000;
