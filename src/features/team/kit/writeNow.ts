import { failureOf } from '@/core/feature/failureOf';
import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';

export interface Refused {
  readonly ok: false;
  readonly forbidden: boolean;
  readonly notFound: boolean;
  readonly codes: readonly string[];
}
export type Written<Data> = { readonly ok: true; readonly data: Data } | Refused;

/** The codes of a refusal: those of its fields, then its reason. */
function parseIssues(details: unknown): string[] {
  const { fields, reason } = recordOf(details);
  return [...listOf(fields, (field) => textOf(recordOf(field)['code'])), ...listOf([reason], textOf)];
}

/** Makes the writes of a screen whose calls all answer with the whole of what it shows. They never throw. */
export const writeNow =
  <Data>(parse: (body: unknown) => Data | null, put: (data: Data) => void) =>
  async (method: string, path: string, body: object): Promise<Written<Data>> => {
    try {
      const data = parse(await realReadPorts.request(method, path, body));
      if (data === null) return { ok: false, forbidden: false, notFound: false, codes: [] };
      put(data);
      return { ok: true, data };
    } catch (error) {
      const { status, details } = failureOf(error);
      return { ok: false, forbidden: status === 403, notFound: status === 404, codes: parseIssues(details) };
    }
  };
