import { isRecord, numberOf, textOf } from '@/core/feature/parse';

import { useCollectRead } from './cachedRead';

/** What the user has to do with collections. Everybody gets an answer. */
export interface CollectMe {
  readonly has_own: boolean;
  readonly own_kind: string | null;
  readonly team_count: number;
  readonly debts_view: boolean;
}

// by hand, since the Services tab asks for it and must not load the schemas
function parse(body: unknown): CollectMe | null {
  if (!isRecord(body)) return null;
  return {
    has_own: body['has_own'] === true,
    own_kind: textOf(body['own_kind']),
    team_count: numberOf(body['team_count']) ?? 0,
    debts_view: body['debts_view'] === true,
  };
}

export const useCollectMe = (enabled = true) =>
  // everybody gets it, so also people who may see no amounts
  useCollectRead(['me'], '/collect/me', { parse, enabled, staleTime: 1_800_000, ownMoney: false });
