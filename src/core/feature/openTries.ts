import { listOf, numberOf, recordOf, textOf } from './parse';
import { storedJson } from './storedJson';

/** What was sent, while nobody knows whether it has arrived. */
export interface OpenTry {
  /** The server knows it by this, where the request has a key. */
  readonly key: string;
  /** Method and path. */
  readonly request: string;
  readonly about: string;
  /** Each body that went out under the key, as JSON. */
  readonly bodies: readonly string[];
  /** When the first did, by the servers' clock. */
  readonly at: number;
}

const MOST = 20;

function readTry(value: unknown): OpenTry | null {
  const { key, request, about, bodies, at } = recordOf(value);
  const texts = listOf(bodies, textOf);
  return textOf(key) && textOf(request) && typeof about === 'string' && texts.length > 0 && numberOf(at) !== null
    ? ({ key, request, about, bodies: texts, at } as OpenTry)
    : null;
}

const stored = storedJson('sending.open', (value) => listOf(value, readTry));

/** They outlast the form and a restart: what is typed anew after a lost answer must not be there twice. */
export const openTries = {
  find: (request: string, about: string): OpenTry | null =>
    stored.get()?.findLast((each) => each.request === request && each.about === about) ?? null,
  put(one: OpenTry): void {
    const others = (stored.get() ?? []).filter(({ key }) => key !== one.key);
    stored.set([...others, one].slice(-MOST));
  },
  drop(key: string): void {
    const all = stored.get() ?? [];
    const left = all.filter((each) => each.key !== key);
    if (left.length < all.length) stored.set(left);
  },
};
