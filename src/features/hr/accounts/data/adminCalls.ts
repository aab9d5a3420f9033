import { refreshReads } from '@/core/feature/cachedQuery';
import { type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { useAuthStore } from '@/core/session/sessionStore';
import { appAuthFetch } from '@/core/session/tokens/appAuth';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';

import { useAction } from '../../kit/useAction';

// The sign-in function's answers here hold a temporary password. They go to the screen that asked, and nowhere else.

async function adminCall(path: string, body: object): Promise<JsonRecord> {
  refuseIfViewing();
  const answer = await appAuthFetch(`/admin${path}`, { body, bearer: useAuthStore.getState().accessToken });
  const told = recordOf(answer.body);
  if (answer.status >= 200 && answer.status < 300) return told;
  throw new Error(textOf(told['error']) || `http_${answer.status}`);
}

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

/** Null when the answer came without it: then another reset is needed. */
const passwordOf = (answer: JsonRecord): string | null => textOf(answer['temp_password']) || null;

export async function createRep(wanted: NewRepRequest) {
  const answer = await adminCall('/create-rep', wanted);
  for (const key of ['app-reps', 'app-managers']) void refreshReads(key);
  const { full_name: name, username } = recordOf(answer['rep']);
  return {
    rep: { full_name: textOf(name) ?? wanted.full_name, username: textOf(username) ?? wanted.username },
    temp_password: passwordOf(answer),
  };
}

export const resetRepPassword = async ({ repId }: { readonly repId: string }) => ({
  temp_password: passwordOf(await adminCall('/reset-password', { rep_id: repId })),
});

export const useCreateRep = () => useAction(createRep);
export const useResetRepPassword = () => useAction(resetRepPassword);
