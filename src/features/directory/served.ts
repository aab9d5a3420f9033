import { recordOf, wordsOf } from '@/core/feature/parse';
import { grants } from '@/core/feature/useBootstrapBody';
import type { BilingualName } from '@/core/format/names';

const CARD_COLLECTION = 'card';

export interface DirectoryBootstrap {
  /** The employee's own. */
  readonly team: BilingualName | null;
  readonly directory: boolean;
  readonly card: boolean;
}

/** What the server gives this employee of the two; null for a bootstrap that names nobody. */
export function parseDirectoryBootstrap(body: unknown): DirectoryBootstrap | null {
  const { employee_id: id, team } = recordOf(recordOf(body)['employee']);
  if (typeof id !== 'string') return null;
  return {
    team: wordsOf(recordOf(team)['name']),
    directory: grants(body, 'served_collections', 'directory'),
    card: grants(body, 'served_collections', CARD_COLLECTION),
  };
}
