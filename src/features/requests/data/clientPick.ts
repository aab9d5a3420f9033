import { listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { bffFetch } from '@/core/net/bff';
import { withQuery } from '@/core/net/paths';

/** A client of the representatives, as a search finds them. */
interface PickedClient {
  readonly client_id: string;
  readonly name: string;
  readonly area: string | null;
  /** Something is wrong with the account. */
  readonly over_warning: boolean;
}

function clientOf(value: unknown): PickedClient | null {
  const { client_id: id, name, area, over_warning: warning } = recordOf(value);
  const [key, words] = [textOf(id), trimmedOf(name)];
  return key && words ? { client_id: key, name: words, area: trimmedOf(area), over_warning: warning === true } : null;
}

const parseClients = (body: unknown): readonly PickedClient[] => listOf(recordOf(body)['items'], clientOf);

/** The clients that fit the words. Null asks nothing. */
export const useClientPick = (words: string | null) =>
  useQueryRead({
    queryKey: ['client-pick', words],
    queryFn: async () => parseClients((await bffFetch(withQuery('/field/client-pick', { q: words ?? '' }))).body),
    enabled: words !== null,
    staleTime: 30_000,
    meta: { persist: false },
  });
