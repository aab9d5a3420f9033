import { agrees, all, type Answer } from './agrees';
import { type Failure, failureOf, localFailure, mayPass, UnreadableError } from './failureOf';
import type { OpenTry } from './openTries';
import { isRecord, type JsonRecord, recordOf } from './parse';

interface Told {
  /**
   * The subject, such as the customer, the invoice or the brand; never a text or a file. Whatever is sent about it waits
   * until the fate of the last try is known, also from a form that was begun anew.
   */
  readonly about: string;
  /**
   * What the server's record will say of it, by the record's own names. Files stand there by type and size: their ids are
   * new in every form.
   */
  readonly says: object;
  /** There is one or none, so the words offer no second one. */
  readonly isOnly?: true;
  /**
   * People file several about the same: another one from a form that was begun anew is no correction, and goes out at once.
   * In the form whose answer was lost a change is a correction all the same.
   */
  readonly many?: true;
}

interface Keyed extends Told {
  /** The member of the body with the UUID. The server gives a known one its first answer, or refuses it as reused. */
  readonly key: string;
  /** The record that an answer names: after a correction it tells which of the two the server has. */
  read(answer: unknown): Promise<unknown>;
}

interface Listed extends Told {
  /** A corrected body gets a new one. */
  readonly key?: string;
  /**
   * Where the record of a try would be, by when it went out and what it said: the form may say something else by now.
   * `demandList` takes a list out of an answer: one that was left out is no empty one.
   */
  list(at: number, says: JsonRecord): Promise<readonly object[]>;
}
interface Dated {
  /** The member that says when a record was made. `any`: nobody wants an equal one beside it, however old it is. */
  readonly time: string;
  /** `me`: the list has nobody else's. `any`: whoever made an equal one, it is as good. */
  readonly by: 'me' | 'any' | ((record: JsonRecord) => Answer);
}

/** Compares by hand, for a few things that no record tells as they were sent. Do not copy: `says` and `list` know more. */
type Older<Body> = Pick<Told, 'about' | 'isOnly' | 'many'> & {
  readonly key?: string;
  look(body: Body, since: number): Promise<unknown>;
};

export function demandList(answer: unknown, name: string): readonly JsonRecord[] {
  const list = recordOf(answer)[name];
  if (!Array.isArray(list)) throw new UnreadableError(name);
  return list.filter(isRecord);
}

export type Looked<Body> = (Listed & (Dated | { readonly isOnly: true })) | Older<Body>;
export const isLooked = <Body>(repeat: Once<Body>): repeat is Looked<Body> => 'list' in repeat || 'look' in repeat;

export type Once<Body> = Keyed | Looked<Body>;
/**
 * How a repeat is told from a second thing. `harmless`: a setting, an end, a removal, which a second time changes nothing;
 * never the next step of a path. There is no "not at all": whoever adds a write has to decide.
 */
export type Repeat<Body> = 'harmless' | Once<Body>;

const SLACK_MS = 5000; // some servers count in seconds
const APART_MS = 30_000; // the app API's clock and the hosted backend's

/** Whether a record is no older than a try. The phone's clock may have been wrong, and then it cannot tell. */
function isSince(made: number, { at, heardAt }: OpenTry): Answer {
  if (Number.isNaN(made) || heardAt === null) return null;
  if (made + APART_MS < heardAt) return false;
  return made + SLACK_MS >= Math.max(at, heardAt) || null;
}

/** `isIt`: null when it may be an older one, or a colleague's. */
interface Found {
  readonly record: unknown;
  readonly isIt: Answer;
  readonly at: number;
}

async function lookFor<Body>(repeat: Looked<Body>, one: OpenTry): Promise<Found | undefined> {
  const [{ body, says } = { body: '{}', says: '{}' }] = one.sent;
  if ('look' in repeat) {
    const record = await repeat.look(JSON.parse(body) as Body, one.at);
    return record === null ? undefined : { record, isIt: true, at: one.at };
  }
  const wanted = JSON.parse(says) as JsonRecord;
  const found = (await repeat.list(one.at, wanted)).map((each): Found => {
    const record = recordOf(each);
    if (!('time' in repeat)) return { record, isIt: agrees(record, wanted), at: one.at };
    const { time, by } = repeat;
    const made = Date.parse(String(record[time]));
    const isOwn = typeof by === 'function' ? by(record) : true;
    const isIt = all([agrees(record, wanted), isOwn, time === 'any' || isSince(made, one)]);
    return { record, isIt, at: made || one.at };
  });
  const best = found.findLast(({ isIt }) => isIt) ?? found.findLast(({ isIt }) => isIt === null);
  return best ?? (repeat.isOnly && found.at(-1));
}

/** The next press may hear more. */
const mayTell = (failure: Failure): boolean => failure.code !== 'unexpected' && mayPass(failure);

type Fate =
  | ({ readonly kind: 'found' } & Found)
  | { readonly kind: 'nothing' }
  | { readonly kind: 'unsure'; readonly failure: Failure; readonly isUntold?: true };

export const UNSURE = { kind: 'unsure', failure: localFailure('error', 'unsure', true) } as const;

/** What became of a try, as far as the server says. `onlyAsks`: nobody has pressed for it, and the server may still be at it. */
export async function fateOf<Body>(repeat: Looked<Body>, one: OpenTry, onlyAsks: boolean): Promise<Fate> {
  try {
    const found = await lookFor(repeat, one);
    if (found) return { kind: 'found', ...found };
    return onlyAsks ? UNSURE : { kind: 'nothing' };
  } catch (error) {
    const failure = failureOf(error);
    return onlyAsks || mayTell(failure) ? { kind: 'unsure', failure } : { kind: 'unsure', failure, isUntold: true };
  }
}

/** Of two bodies that went out under one key, whether the server has this one. */
export async function isThisOne<Body>(repeat: Once<Body>, answer: unknown): Promise<Answer | 'unread'> {
  if (!('read' in repeat)) return true;
  try {
    return agrees(await repeat.read(answer), repeat.says);
  } catch (error) {
    return mayTell(failureOf(error)) ? 'unread' : null;
  }
}
