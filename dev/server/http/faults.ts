import type { Answer, Json } from '../area';

/** What goes wrong with the next requests to a path. */
export interface Fault {
  /** The path without its query; "*" stands for anything. */
  readonly path: string;
  readonly method?: string;
  /** How many requests are hit, 1 if not said; 0 means all until the faults are cleared. */
  readonly times?: number;
  /** How many matching requests pass first. */
  readonly skip?: number;
  readonly delayMs?: number;
  /** Answers this instead, a text as it is; nothing is applied unless `applied` is set. */
  readonly status?: number;
  readonly body?: unknown;
  readonly headers?: Readonly<Record<string, string>>;
  readonly applied?: boolean;
  /** Cuts the connection without an answer, before or after the request was applied. */
  readonly drop?: 'before' | 'after';
  /** Sends the headers and half of the body, then cuts the connection. */
  readonly cut?: boolean;
  /** Never answers. */
  readonly stall?: boolean;
  /** Members put over those of the real JSON answer, in a list over those of every record. */
  readonly merge?: Json;
  /** Headers left out of the real answer. */
  readonly without?: readonly string[];
}

export function createFaults() {
  const planned: { fault: Fault; skip: number; left: number }[] = [];

  /** The fault for this request, used up by one. */
  function take(method: string, path: string): Fault | undefined {
    const hits = planned.filter(({ fault }) => fits(fault, method, path));
    const plan = hits.find(({ skip }) => skip === 0);
    for (const each of hits) if (each.skip > 0) each.skip--;
    if (!plan) return undefined;
    plan.left--;
    if (plan.left === 0) planned.splice(planned.indexOf(plan), 1);
    return plan.fault;
  }

  return {
    take,
    add(fault: Fault) {
      planned.push({ fault, skip: fault.skip ?? 0, left: fault.times ?? 1 });
    },
    clear() {
      planned.length = 0;
    },
  };
}

function fits(fault: Fault, method: string, path: string): boolean {
  if (fault.method && fault.method !== method) return false;
  const parts = fault.path.split('*').map((part) => part.replaceAll(/[.+?^${}()|[\]\\]/g, String.raw`\$&`));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
}

/** The answer that a fault gives in place of the real one, if it gives one. */
export function replacement({ status, body, headers }: Fault): Answer | undefined {
  if (status === undefined && body === undefined) return undefined;
  if (typeof body === 'string') return { status, headers, body: Buffer.from(body) };
  return { status, headers, body: body ?? { error: `http_${status}` } };
}

export function distort(answer: Answer, { merge, without = [] }: Fault): Answer {
  const headers = Object.fromEntries(Object.entries(answer.headers ?? {}).filter(([name]) => !without.includes(name)));
  const { body } = answer;
  if (!merge || Buffer.isBuffer(body)) return { ...answer, headers };
  const put = (record: Json): Json => ({ ...record, ...merge });
  return { ...answer, headers, body: Array.isArray(body) ? body.map(put) : put(body as Json) };
}
