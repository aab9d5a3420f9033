import type { Collections } from './collections';
import type { Person } from './people';

/** What one part of the servers gives; `areas.ts` lists them all. */
export interface Area {
  readonly name: string;
  readonly routes?: readonly Route[];
  /**
   * What no real server has confirmed yet, for `CONTRACT.md`: names of our own, and known names with fields of our own. "/po/*" is
   * all below, and "!/po/approvals" after it is not.
   */
  readonly assumed?: { readonly names?: readonly string[]; readonly fields?: readonly string[] };
  /** Change types of POST /mutations, by name. */
  readonly mutations?: Readonly<Record<string, Mutation>>;
  /** Whether an employee is told of a change type; without it everybody is told of all. */
  readonly mayChange?: (person: Person, type: string) => boolean;
  /** The collections that an employee gets; GET /sync serves them. */
  readonly collections?: (person: Person) => readonly string[];
  readonly capabilities?: (person: Person, state: State) => readonly string[];
  /** This area's share of an employee's bootstrap: records are merged, lists are joined. */
  readonly bootstrap?: (person: Person, state: State) => Readonly<Record<string, unknown>>;
  /** Functions behind /rest/v1/rpc, by name. */
  readonly rpcs?: Readonly<Record<string, Rpc>>;
  /** Those that change nothing, and so also answer somebody who only looks. */
  readonly readingRpcs?: Readonly<Record<string, Rpc>>;
  readonly seed?: (state: State) => void;
  /** Switches for tests and demonstrations: POST /__control/<area>/<name>. */
  readonly controls?: Readonly<Record<string, (state: State, options: Json) => unknown>>;
}

/** Everything that the servers know. A reset makes a new one; `perState` hangs an area's own records on it. */
export interface State {
  /** The servers' clock, in epoch milliseconds. */
  readonly now: () => number;
  readonly areas: readonly Area[];
  readonly people: ReadonlyMap<string, Person>;
  readonly collections: Collections;
  readonly settings: Settings;
}

export interface Settings {
  /** How long a phone may be used without the server. */
  graceMs: number;
  accessTokenMs: number;
  /** How long a replaced refresh token still works, since the answer that replaced it may be lost. */
  refreshOverlapMs: number;
  uploadLinkMs: number;
  downloadLinkMs: number;
  /** Change types, collections and capabilities that are switched off. */
  readonly unserved: Set<string>;
  appUpdate: Json;
}

export type Json = Readonly<Record<string, unknown>>;

export interface Ask {
  readonly method: string;
  readonly path: string;
  readonly query: URLSearchParams;
  /** By lower-case name. */
  readonly headers: Readonly<Record<string, string>>;
  /** The JSON body when it is an object, else an empty one. */
  readonly body: Json;
  /** The JSON body, whatever it is; undefined when there is none. */
  readonly json: unknown;
  readonly bytes: Buffer;
  /** Where the caller reached the server: "http://127.0.0.1:4110". */
  readonly origin: string;
  readonly state: State;
}

export interface Answer {
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
  /** Bytes go out as they are, anything else as JSON. */
  readonly body?: unknown;
}

export interface Route {
  readonly method: string;
  readonly path: string;
  readonly answer: (ask: Ask, params: Readonly<Record<string, string>>) => Answer | Promise<Answer>;
}

export type Rpc = (options: Json, caller: Person, state: State) => unknown;

export interface Change {
  readonly type: string;
  readonly payload: Json;
  readonly expectedVersion: number | null;
  readonly clientUuid: string;
  /** When the employee made it, by the phone's clock; it may have waited for days. */
  readonly createdAtClient: string | null;
}

export interface ChangeResult {
  readonly id: string;
  readonly version: number;
  readonly status: string | null;
  readonly data: unknown;
}

/** Checks a change, applies it and tells the result; a refusal is thrown before anything was touched. */
export type Mutation = (change: Change, caller: Person, state: State) => ChangeResult;

/** Records that belong to one area and to one state: made on first use, gone after a reset. */
export function perState<T>(make: (state: State) => T): (state: State) => T {
  const made = new WeakMap<State, T>();
  return (state) => {
    const known = made.get(state);
    if (known !== undefined) return known;
    const fresh = make(state);
    made.set(state, fresh);
    return fresh;
  };
}
