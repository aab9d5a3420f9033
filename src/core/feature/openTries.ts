import { listOf, numberOf, recordOf, textOf } from './parse';
import { storedJson } from './storedJson';

/** One body that went out, as JSON, and what the server's record would say of it. */
export interface Sent {
  readonly about: string;
  readonly body: string;
  readonly says: string;
}

/** What was sent, while nobody knows whether it has arrived. */
export interface OpenTry {
  /** The server knows it by this, where the request has a key. */
  readonly key: string;
  /** Method and path. */
  readonly request: string;
  /** All that went out under the key. */
  readonly sent: readonly Sent[];
  /** When the first did, by what the phone knew of the servers' clock. */
  readonly at: number;
  /** The last time that a server had told before: surely earlier, also when the phone's clock was wrong. */
  readonly heardAt: number | null;
}

const MOST = 20;
const DAY_MS = 86_400_000;

const sentOf = (value: unknown): Sent | null => {
  const { about, body, says } = recordOf(value);
  return typeof about === 'string' && textOf(body) && textOf(says) ? ({ about, body, says } as Sent) : null;
};

function readTry(value: unknown): OpenTry | null {
  const { key, request, sent, at, heardAt } = recordOf(value);
  const all = listOf(sent, sentOf);
  return textOf(key) && textOf(request) && all.length > 0 && numberOf(at) !== null
    ? ({ key, request, sent: all, at, heardAt: numberOf(heardAt) } as OpenTry)
    : null;
}

const stored = storedJson('sending.open', (value) => listOf(value, readTry));

/** After a day nobody looks for it any more: what is sent then is a thing of its own. */
export const isStillOpen = ({ at }: OpenTry, now: number): boolean => Math.abs(now - at) < DAY_MS;

/** They outlast the form and a restart: what is typed anew after a lost answer must not be there twice. */
export const openTries = {
  /** The keys of what is out at this moment, whichever form has sent it. */
  underway: new Set<string>(),
  find: (isIt: (one: OpenTry) => boolean): OpenTry | null => stored.get()?.findLast(isIt) ?? null,
  /** Answers whether it was stored. */
  put(one: OpenTry): boolean {
    const others = (stored.get() ?? []).filter(({ key }) => key !== one.key);
    return stored.set([...others, one].slice(-MOST));
  },
  drop(key: string): void {
    const all = stored.get() ?? [];
    const left = all.filter((each) => each.key !== key);
    if (left.length < all.length) stored.set(left);
  },
};
