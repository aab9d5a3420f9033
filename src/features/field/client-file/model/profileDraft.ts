import { listOf, recordOf, textOf } from '@/core/feature/parse';

import type { ClientProfile } from '../../clientbook/clientProfile';
import type { ProfileEdit } from '../../clientbook/profileWrites';
import { changedAttrs, DOCTOR_PROFILE_KEYS } from '../profileKeys';

export interface NamedClient {
  readonly client_id: string;
  readonly name: string;
}

interface ProfileDraft {
  readonly answers: Readonly<Record<string, string | null>>;
  readonly warehouses: readonly string[];
  readonly nearest: NamedClient | null;
}

export function draftOf({ attrs }: Pick<ClientProfile, 'attrs'>): ProfileDraft {
  const { client_id: id, name } = recordOf(attrs['nearest_pharmacy']);
  return {
    answers: Object.fromEntries(DOCTOR_PROFILE_KEYS.map((key) => [key, textOf(attrs[key])])),
    warehouses: listOf(attrs['buys_from'], textOf),
    nearest: typeof id === 'string' ? { client_id: id, name: textOf(name) ?? '' } : null,
  };
}

/** Only what the employee has changed, so that a colleague's answer to another question stays. */
export function editOf(before: ProfileDraft, { answers, warehouses, nearest }: ProfileDraft): ProfileEdit {
  return {
    ...changedAttrs(before.answers, answers),
    ...(warehouses.join('\n') !== before.warehouses.join('\n') && {
      buys_from: warehouses.length > 0 ? warehouses : null,
    }),
    ...(nearest?.client_id !== before.nearest?.client_id && {
      nearest_pharmacy: nearest?.client_id ?? null,
      nearestName: nearest?.name,
    }),
  };
}
