import { recheckForRefresh } from '@/core/net/connectivity';
import { lastServerTime, serverNow } from '@/core/net/serverTime';
import { cryptoUuid } from '@/core/storage/randomValues';

import { all, type Answer } from './agrees';
import { type Failure, failureOf, localFailure } from './failureOf';
import { isStillOpen, type OpenTry, openTries, type Sent } from './openTries';
import type { WriteMethod, WriteOutcome } from './pathSource';
import { employeeTurn, perOwner } from './perOwner';
import { realReadPorts } from './readPorts';
import { fateOf, isLooked, isThisOne, type Looked, type Once, type Repeat, UNSURE } from './repeat';
import { appApi, type Road } from './roads';

/** A change that the employee waits for. */
export interface OnlineWrite<Body extends object = object> {
  readonly method: WriteMethod;
  readonly path: string;
  /** Without the key. */
  readonly body: Body;
  readonly repeat: Repeat<Body>;
  /** Is sent too, and makes it no other thing: where the phone was. */
  readonly along?: object;
  /** `appApi`, if not said. */
  readonly via?: Road;
  /** That road leads into the outbox, so it is taken without a network too. */
  readonly canWait?: true;
  /** Reads again what this may have changed. Not told of what never went out, nor once somebody else has the phone. */
  after?(end: SendEnd): void;
}

const requestOf = ({ method, path }: Pick<OnlineWrite, 'method' | 'path'>): string => `${method} ${path}`;

export type SendEnd =
  | {
      readonly kind: 'done';
      readonly answer: unknown;
      /** When a try from another form about the same went out, which has never arrived. */
      readonly missed?: number;
      /** The first answer was lost, so the figures of this one are of a change that had been made already. */
      readonly isRepeat?: true;
    }
  | {
      /** The server has something of that time, and nothing of this press. */
      readonly kind: 'earlier';
      readonly answer: unknown;
      readonly at: number;
      /** It says what this press says; null when only the employee can tell. */
      readonly isSame: Answer;
      readonly isOnly?: true;
      /** Another form has sent it, so a correction of this one's must not change it. */
      readonly isElsewhere?: true;
    }
  /** Nothing was saved. */
  | { readonly kind: 'offline' | 'refused'; readonly failure: Failure }
  | {
      /** It may have been saved. The same button finds out, and never makes a second one. */
      readonly kind: 'unsure';
      readonly failure: Failure;
      /** The server does not say: the employee has to look, and the next press sends it as a new one. */
      readonly isUntold?: true;
    };

/** The server said it to the body itself, and not to who sent it or how often: under this key it has nothing. */
const isJudged = ({ kind, status }: Failure): boolean =>
  status === 400 || kind === 'conflict' || kind === 'invalid' || kind === 'not_found';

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

/** As JSON, in which a member without a value says that there is none. */
const jsonOf = (value: object): string => JSON.stringify(value, (_, each: unknown) => each ?? null);
/** Null: they differ, and no record of the server would tell one from the other. */
const isLike = (one: Sent, other: Sent): Answer => one.body === other.body || (one.says === other.says ? null : false);

const isAbout =
  (request: string, about: string) =>
  (one: OpenTry): boolean =>
    one.request === request && one.sent.some((each) => each.about === about);

/** One press of the button, beside the last try about the same of which nobody knows whether it has arrived. */
interface Press<Body extends object> {
  readonly repeat: Once<Body>;
  readonly text: Sent;
  readonly last: OpenTry | null;
  readonly isSame: Answer;
  /** When the last try went out, if another form has sent it. */
  readonly missed: number | undefined;
}

interface Doubt {
  readonly one: OpenTry;
  /** The phone had room to keep it, so other forms find it too. */
  readonly isShared: boolean;
}

/** What to tell of something that the server has. `isIt`: whether it says what this press says. */
function told<Body extends object>(press: Press<Body>, answer: unknown, isIt: Answer, at: number): SendEnd {
  const { repeat, text, last, isSame, missed } = press;
  if (isIt && !(isSame && missed !== undefined)) return { kind: 'done', answer, missed };
  const isElsewhere = missed === undefined ? undefined : true;
  // January's payslip leaves room for February's
  const isOnly = last?.sent.every(({ about }) => about === text.about) ? repeat.isOnly : undefined;
  return { kind: 'earlier', answer, at, isSame: isIt, isOnly, isElsewhere };
}

const realPorts = {
  /** A phone that seems to be offline looks again. */
  isOnline: (): boolean | Promise<boolean> => realReadPorts.isOnline() || recheckForRefresh(),
  now: serverNow,
  heardAt: lastServerTime,
  newKey: cryptoUuid,
  tries: openTries,
};

/**
 * One form's sender. Nothing else goes out until it is known what became of the last try:
 *
 * | `repeat`  | pressed again as it was | corrected, or typed anew                              |
 * | --------- | ----------------------- | ----------------------------------------------------- |
 * | key, read | goes out under its key  | goes out under its key, and is read: which one is it? |
 * | key, list | goes out under its key  | is looked for; if it is not there, with a new key     |
 * | list      | is looked for           | is looked for                                         |
 */
export function createSender({ isOnline, now, heardAt, newKey, tries }: typeof realPorts = realPorts) {
  /** By request, the last try of which this form does not know what became. */
  const doubts = perOwner(() => new Map<string, Doubt>());
  /** And the key that it has made, which a refused body leaves to the next. */
  const keys = perOwner(() => new Map<string, string>());

  function keep(one: OpenTry): void {
    doubts().set(one.request, { one, isShared: tries.put(one) });
  }
  function forget({ request, key }: OpenTry, leavesKey = false): void {
    doubts().delete(request);
    tries.drop(key);
    if (!leavesKey) keys().delete(request);
  }

  /** The last try about the same, from this form or any other, of which nobody knows what became of it. */
  function lastTry(request: string, { about, many }: Once<object>, text: Sent): OpenTry | null {
    const own = doubts().get(request);
    // a doubt of this form's own has no end: its key would go out again, and a clock that is put right makes days of a minute
    if (own) return tries.find(({ key }) => key === own.one.key) ?? (own.isShared ? null : own.one);
    const isIt = isAbout(request, about);
    const mayBeThis = ({ sent }: OpenTry) => !many || sent.some((each) => isLike(each, text) !== false);
    return tries.find((one) => isIt(one) && mayBeThis(one) && isStillOpen(one, now()));
  }

  function pressOf<Body extends object>(write: OnlineWrite<Body>, repeat: Once<Body>): Press<Body> {
    const [request, body] = [requestOf(write), jsonOf(write.body)];
    const text = { about: repeat.about, body, says: 'says' in repeat ? jsonOf(repeat.says) : body };
    const last = lastTry(request, repeat, text);
    const isSame = all((last?.sent ?? []).map((each) => isLike(each, text)));
    return { repeat, text, last, isSame, missed: last?.key === keys().get(request) ? undefined : last?.at };
  }

  /** What became of the last try. Null: it is not there. */
  async function look<Body extends object>(
    press: Press<Body>,
    last: OpenTry,
    repeat: Looked<Body>,
    onlyAsks: boolean,
  ): Promise<SendEnd | null> {
    const turn = employeeTurn();
    tries.underway.add(last.key); // two forms that find nothing would both send it
    const fate = await fateOf(repeat, last, onlyAsks);
    tries.underway.delete(last.key);
    if (turn !== employeeTurn()) return UNSURE;
    if (fate.kind === 'unsure' && !fate.isUntold) return fate;
    forget(last);
    if (fate.kind === 'found') return told(press, fate.record, fate.isIt && press.isSame, fate.at);
    return fate.kind === 'nothing' ? null : fate;
  }

  async function sendOnce<Body extends object>(
    write: OnlineWrite<Body>,
    repeat: Once<Body>,
    onlyAsks: boolean,
  ): Promise<SendEnd> {
    const [request, turn] = [requestOf(write), employeeTurn()];
    let press = pressOf(write, repeat);
    const doubt = doubts().get(request);
    if (doubt && !press.last) {
      // another form has heard what became of it, and may have sent something else since
      forget(doubt.one);
      return { ...UNSURE, isUntold: true };
    }
    if (press.last) keep(press.last); // what is not known yet is this form's doubt too
    if (press.last && tries.underway.has(press.last.key)) return UNSURE;
    const keepsKey = repeat.key && press.isSame;
    if (press.last && isLooked(repeat) && !keepsKey) {
      const end = await look(press, press.last, repeat, onlyAsks);
      if (end) return end;
      press = { ...press, last: null, isSame: false };
    }

    const { text, last, isSame } = press;
    const key = last?.key ?? keys().get(request) ?? newKey();
    if (!last) keys().set(request, key);
    const { sent, ...since } = last ?? { sent: [], at: now(), heardAt: heardAt() };
    const one: OpenTry = { ...since, key, request, sent: [...sent, text] };
    keep(one); // before it goes out: the app may be closed while it does
    tries.underway.add(key);
    const outcome = await post(write, repeat.key ? { [repeat.key]: key } : {});
    tries.underway.delete(key);
    if (turn !== employeeTurn()) return plainEnd(outcome);

    if (outcome.kind === 'ok') {
      const isTold = sent.every((each) => isLike(each, text) !== null);
      const isIt = !last || isSame || (isTold ? await isThisOne(repeat, outcome.body) : null);
      if (isIt === 'unread') return UNSURE;
      forget(one);
      return told(press, outcome.body, isIt, one.at);
    }
    if (outcome.details['reason'] === 'client_uuid_reused') {
      forget(one);
      return told(press, null, false, one.at);
    }
    if (outcome.unanswered) return unsaved(outcome);
    // this press has saved nothing, and the last one may have, or arrive yet
    if (last) keep(last);
    else forget(one, true);
    return last && !isJudged(outcome) ? { kind: 'unsure', failure: outcome } : unsaved(outcome);
  }

  /** `onlyAsks`: what the server might take for a second thing does not go out. */
  return async function send<Body extends object>(write: OnlineWrite<Body>, onlyAsks = false): Promise<SendEnd> {
    const [{ repeat }, turn] = [write, employeeTurn()];
    const online = write.canWait || isOnline();
    // looking again takes seconds, and the phone may belong to somebody else by then
    if (online !== true && (!(await online) || turn !== employeeTurn()))
      return unsaved(localFailure('offline', 'offline', doubts().has(requestOf(write))));
    const end = repeat === 'harmless' ? plainEnd(await post(write)) : await sendOnce(write, repeat, onlyAsks);
    if (end.kind !== 'offline' && turn === employeeTurn()) write.after?.(end);
    return end;
  };
}

/** Whether a try about the same has no answer yet. */
export function isOpenTry(write: Pick<OnlineWrite, 'method' | 'path'>, about: string): boolean {
  const one = openTries.find(isAbout(requestOf(write), about));
  return one !== null && isStillOpen(one, serverNow());
}

/** Whether anything that was sent online has no answer yet. */
export const hasOpenTry = (): boolean => openTries.find((one) => isStillOpen(one, serverNow())) !== null;
