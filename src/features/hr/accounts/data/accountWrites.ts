import { refreshReads } from '@/core/feature/cachedQuery';
import { failureOf } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf, textOf } from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { changing, type Road } from '@/core/feature/roads';
import { authedFetch } from '@/core/net/direct';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { withQuery } from '@/core/net/paths';
import { RefusedError } from '@/core/net/RefusedError';
import { useAuthStore } from '@/core/session/sessionStore';
import { appAuthFetch } from '@/core/session/tokens/appAuth';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import type { RepAccount } from './account';
import { REPS } from './accounts';

export interface NewRepRequest {
  readonly username: string;
  readonly full_name: string;
  readonly role_code: string;
  readonly phone?: string;
  readonly email?: string;
  /** Ids of brands. */
  readonly brand_ids?: readonly string[];
  readonly manager_id?: string;
  readonly language?: string;
  readonly province?: string;
}

export type RepChanges = { readonly id: string } & Partial<
  Pick<
    RepAccount,
    'full_name' | 'phone' | 'email' | 'language' | 'province' | 'is_active' | 'brand_scope' | 'role_id' | 'manager_id'
  >
>;

const DAY_MS = 86_400_000;
const SIGN_IN = '/functions/v1/app-auth';

/** Its answers here hold a temporary password. They go to the screen that asked, and nowhere else. */
const signInFunction: Road = async (_method, path, body) => {
  try {
    refuseIfViewing();
    const bearer = useAuthStore.getState().accessToken;
    const answer = await appAuthFetch(path.slice(SIGN_IN.length), { body, bearer });
    const told = recordOf(answer.body);
    if (answer.status === 0) throw new NoAnswerError();
    if (answer.status < 300) return { kind: 'ok', body: told };
    throw new RefusedError(textOf(told['error']) || `http_${answer.status}`, answer.status);
  } catch (error) {
    return failureOf(error);
  }
};

const refresh = (...keys: readonly (readonly [string, ...unknown[]])[]) =>
  keys.forEach((key) => void refreshReads(key));

export const accountWrites = {
  /** A lost answer takes the password with it: what is found then is the account alone. */
  create: (wanted: NewRepRequest): OnlineWrite<NewRepRequest> => ({
    method: 'POST',
    path: `${SIGN_IN}/admin/create-rep`,
    body: wanted,
    repeat: {
      about: 'account',
      says: { username: wanted.username, full_name: wanted.full_name },
      async list(at, { username }) {
        // whoever has had the name for longer has taken it; the phone's clock may be wrong by hours
        const created_at = `gte.${new Date(at - DAY_MS).toISOString()}`;
        const query = { select: 'full_name,username,created_at', username: `eq.${String(username)}`, created_at };
        return demandList({ rows: await authedFetch(withQuery(REPS, query)) }, 'rows');
      },
      time: 'created_at',
      by: 'any',
    },
    via: signInFunction,
    after: () => refresh(['app-reps'], ['app-managers']),
  }),
  resetPassword: (rep_id: string): OnlineWrite => ({
    method: 'POST',
    path: `${SIGN_IN}/admin/reset-password`,
    body: { rep_id },
    repeat: 'harmless',
    via: signInFunction,
  }),
  update: ({ id, ...changes }: RepChanges): OnlineWrite => ({
    method: 'PATCH',
    path: withQuery(REPS, { id: `eq.${id}`, select: 'id' }),
    body: changes,
    repeat: 'harmless',
    via: changing,
    after: () => refresh(['app-reps'], ['app-rep', id], ['app-managers']),
  }),
};

/** Null when the answer came without it: then another reset is needed. */
export const passwordOf = (answer: unknown): string | null => textOf(recordOf(answer)['temp_password']) || null;
