import { createHash, randomUUID } from 'node:crypto';

import { type Area, type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';
import { storeFile } from './files';

const MINUTE = 60_000;
const PENDING_MS = 3000;

export interface ExportFile {
  readonly name: string;
  readonly mime: string;
  readonly bytes: Buffer;
}

interface Order<Facts> {
  /** What the area wants to know of the job later. */
  readonly facts: Facts;
  /** Runs when the job is first found ripe. `plan` is what the control `next` was given. */
  readonly build: (plan: Json) => ExportFile | Promise<ExportFile>;
  /** For a sample: when it was asked for. */
  readonly at?: number;
}

type Outcome =
  | { readonly status: 'pending' | 'expired' }
  | { readonly status: 'failed'; readonly error: string }
  | { readonly status: 'ready'; readonly file: ExportFile & { readonly id: string; readonly sha256: string } };

export type ExportJob<Facts> = Outcome & {
  readonly id: string;
  readonly facts: Facts;
  readonly askedAt: number;
  readonly expiresAt: number;
};

interface Job<Facts> extends Required<Order<Facts>> {
  readonly id: string;
  readonly owner: string;
  readonly plan: Json;
  made?: Promise<Outcome>;
}

async function make(state: State, { id, owner, plan, build }: Job<unknown>): Promise<Outcome> {
  if (plan['outcome'] === 'failed') return { status: 'failed', error: 'build_failed' };
  const file = { ...(await build(plan)), id: `export-${id}` };
  storeFile(state, { ...file, readers: [owner] });
  const digested = plan['outcome'] === 'wrong_digest' ? 'another file' : file.bytes;
  return { status: 'ready', file: { ...file, sha256: createHash('sha256').update(digested).digest('hex') } };
}

/** An area's exports. They ripen and expire by the servers' clock; the area words the answers. */
export function createExportJobs<Facts>({ lastsMs }: { readonly lastsMs: number }) {
  const deskOf = perState(() => ({ jobs: [] as Job<Facts>[], perMinute: 5, next: {} as Json }));
  const ownJobs = (state: State, person: Person) => deskOf(state).jobs.filter(({ owner }) => owner === person.id);

  async function look(state: State, job: Job<Facts>): Promise<ExportJob<Facts>> {
    const readyAt = job.at + Number(job.plan['pendingMs'] ?? PENDING_MS);
    const known = { id: job.id, facts: job.facts, askedAt: job.at, expiresAt: readyAt + lastsMs };
    if (state.now() < readyAt) return { ...known, status: 'pending' };
    if (state.now() >= known.expiresAt) return { ...known, status: 'expired' };
    job.made ??= make(state, job);
    return { ...known, ...(await job.made) };
  }

  const controls: NonNullable<Area['controls']> = {
    /** Of the next export: {outcome?: "failed" | "wrong_digest", pendingMs?} and whatever the area's `build` reads. */
    next: (state, plan) => void (deskOf(state).next = plan),
    limit: (state, { perMinute }) => void (deskOf(state).perMinute = Number(perMinute)),
  };

  return {
    controls,
    /** Answers the job's id, or 429. Call it inside `once`, so that a repeat is neither counted nor refused. */
    start(state: State, person: Person, { at = state.now(), ...order }: Order<Facts>): string {
      const desk = deskOf(state);
      const recent = ownJobs(state, person).filter((job) => job.at > at - MINUTE && job.at <= at);
      if (recent.length >= desk.perMinute) {
        refuse(429, 'rate_limited', { retry_after_s: Math.ceil(((recent[0]?.at ?? at) + MINUTE - at) / 1000) });
      }
      const id = randomUUID();
      desk.jobs.push({ ...order, id, at, owner: person.id, plan: desk.next });
      desk.next = {};
      return id;
    },
    /** Somebody else's is 404. */
    find: (state: State, person: Person, id: string) =>
      look(state, ownJobs(state, person).find((job) => job.id === id) ?? refuse(404, 'not_found')),
    /** Newest first. */
    list: (state: State, person: Person) =>
      Promise.all(
        ownJobs(state, person)
          .toSorted((a, b) => b.at - a.at)
          .map((job) => look(state, job)),
      ),
  };
}
