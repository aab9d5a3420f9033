import type { Answer, Ask, Json, Settings, State } from './area';
import { openSession, secret, sessionsOf, tokenPair } from './auth/session';
import { EVERYONE } from './collections';
import { devicesOf, receiptsOf } from './core/devices';
import { writesOf } from './core/mutations';
import type { createFaults, Fault } from './http/faults';
import type { createLog } from './http/log';
import { type Verdict, type Who, idOf, personOf } from './people';

interface Server {
  readonly state: () => State;
  /** Back to the first morning. */
  readonly reset: () => void;
  readonly clock: { offsetMs: number };
  readonly faults: ReturnType<typeof createFaults>;
  readonly log: ReturnType<typeof createLog>;
}

type Numbers = { -readonly [Name in keyof Settings as Settings[Name] extends number ? Name : never]: number };

export type Controls = ReturnType<typeof createControls>;

/** The switches behind the servers. Each takes one record and answers JSON, so that /__control/<name> can call it too. */
export function createControls({ state, reset, clock, faults, log }: Server) {
  const person = (who: Who) => personOf(state(), who);

  return {
    reset,
    /** Moves the servers' clock away from the real one. */
    setClock({ offsetMs }: { readonly offsetMs: number }) {
      clock.offsetMs = offsetMs;
    },
    configure(settings: Partial<Numbers> & { readonly appUpdate?: Json }) {
      Object.assign(state().settings, settings);
    },
    /** Ends all sessions of an employee; with `blocked` the next sign-in is refused as well. */
    revoke(options: { readonly employee: Who; readonly blocked?: boolean } & Partial<Verdict>) {
      const { employee, blocked = false, reason = 'revoked', wipe = 'session' } = options;
      const { wipe_receipt = wipe === 'none' ? null : secret() } = options;
      const verdict = { reason, wipe, wipe_receipt };
      if (wipe_receipt) receiptsOf(state()).set(wipe_receipt, null);
      person(employee).blocked = blocked ? verdict : null;
      for (const session of sessionsOf(state()).values())
        if (session.employee === idOf(employee)) session.verdict = verdict;
      return verdict;
    },
    /** Lets a suspended employee sign in again. */
    unblock({ employee }: { readonly employee: Who }) {
      person(employee).blocked = null;
    },
    requirePasswordChange({ employee, due = true }: { readonly employee: Who; readonly due?: boolean }) {
      person(employee).mustChangePassword = due;
    },
    setEntitlements({ employee, entitlements }: { readonly employee: Who; readonly entitlements: readonly string[] }) {
      person(employee).entitlements = entitlements;
    },
    setManager({ employee, manager }: { readonly employee: Who; readonly manager: Who | null }) {
      person(employee).manager = manager === null ? null : person(manager).id;
    },
    /** Signs in without a password; `legacy` gives a session as older app versions hold it. */
    signIn({ employee, device = 'control', legacy }: { employee: Who; device?: string; legacy?: boolean }) {
      return tokenPair(state(), openSession(state(), person(employee), device, legacy)) as Record<
        'access_token' | 'refresh_token',
        string
      >;
    },
    fail(fault: Fault) {
      faults.add(fault);
    },
    clearFaults() {
      faults.clear();
    },
    changeEpoch({ collection, afterPages }: { readonly collection: string; readonly afterPages?: number }) {
      state().collections.changeEpoch(collection, afterPages);
    },
    /** Switches a change type, a collection or a capability off or on. */
    serve({ name, served }: { readonly name: string; readonly served: boolean }) {
      const { unserved } = state().settings;
      if (served) unserved.delete(name);
      else unserved.add(name);
    },
    /** Adds or changes an item of one employee, or of all without `employee`. */
    putItem(item: { collection: string; employee?: Who; id: string; data: Json; version?: number }) {
      const { collection, employee = EVERYONE, id, data, version } = item;
      return state().collections.put(collection, idOf(employee), id, data, { version });
    },
    removeItem({ collection, employee = EVERYONE, id }: { collection: string; employee?: Who; id: string }) {
      return state().collections.remove(collection, idOf(employee), id);
    },
    /** Many items at once, for measurements: the collection's own ones again and again, under new ids. */
    fill({ collection, employee = EVERYONE, count }: { collection: string; employee?: Who; count: number }) {
      const { collections } = state();
      const samples = collections.list(collection, idOf(employee));
      for (let n = 0; n < count; n++) {
        const sample = samples[n % samples.length];
        if (!sample) throw new Error(`${collection} has nothing to copy`);
        const id = `bulk-${n}`;
        const members = Object.entries(sample.data).map(([name, value]) => [name, value === sample.id ? id : value]);
        collections.put(collection, idOf(employee), id, Object.fromEntries(members));
      }
    },
    requests: ({ path }: { readonly path?: string } = {}) => log.list(path),
    forgetRequests: () => log.clear(),
    /** The changes that were applied, in order. */
    writes: () => [...writesOf(state()).values()],
    devices: () => [...devicesOf(state()).values()],
    /** What phones sent as proof of a wipe. */
    wiped: () => [...receiptsOf(state()).values()].filter((proof) => proof !== null),
  };
}

const PREFIX = '/__control/';

/** An area's control always gets `employee` as an id. */
const withId = (options: Json): Json =>
  options['employee'] ? { ...options, employee: idOf(options['employee'] as Who) } : options;

/** POST /__control/<name>, or <area>/<name> for an area's own; nothing for any other path. */
export function answerControl(controls: Controls, { path, body, state }: Ask): Answer | undefined {
  if (!path.startsWith(PREFIX)) return undefined;
  const areaControls = state.areas.flatMap(({ name: area, controls: own = {} }) =>
    Object.entries(own).map(
      ([name, run]) => [`${area}/${name}`, (options: Json) => run(state, withId(options))] as const,
    ),
  );
  const all = new Map<string, (options: Json) => unknown>([
    ...(Object.entries(controls) as [string, (options: Json) => unknown][]),
    ...areaControls,
  ]);
  const run = all.get(path.slice(PREFIX.length));
  if (!run) return { status: 404, body: { error: 'no_such_control', details: { controls: [...all.keys()] } } };
  try {
    return { body: run(body) ?? null };
  } catch (error) {
    return { status: 400, body: { error: 'control_failed', message: String(error) } };
  }
}
