import { isRecord, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import type { Language } from '@/core/lang/i18n';
import { isLang } from '@/core/lang/languageChoice';
import { photoVField } from '@/ui/people/photoVField';

import { type NotificationPrefs, parsePrefs } from './notificationPrefs';

/** What the Me screens read of the stored bootstrap. */
export interface MeBootstrap {
  readonly employee: {
    readonly employee_id: string | null;
    readonly name: BilingualName | null;
    readonly manager: BilingualName | null;
    readonly job_title: BilingualName | null;
    readonly team: BilingualName | null;
    readonly role_code: string | null;
    readonly is_manager: boolean;
    readonly is_hr: boolean;
    readonly is_owner: boolean;
    /** The one on the HR card. */
    readonly preferred_language: Language | null;
    readonly photo_url: string | null;
    /** The photo's version; null for no photo, missing when the server does not say. */
    readonly photo_v?: number | null;
  };
  readonly supported_mutations: readonly string[];
  readonly served_collections: readonly string[];
  readonly served_capabilities: readonly string[];
  readonly prefs: NotificationPrefs | null;
}

/** A team and a manager come as a name or as a record with one. */
const nameOf = (value: unknown): BilingualName | null => wordsOf(value) ?? wordsOf(recordOf(value)['name']);

export function parseMeBootstrap(body: unknown): MeBootstrap {
  const { employee, notification_prefs: prefs, ...served } = recordOf(body);
  const given = recordOf(employee);
  const language = given['preferred_language'];
  return {
    employee: {
      employee_id: textOf(given['employee_id']),
      name: wordsOf(given['name']),
      manager: nameOf(given['manager']),
      job_title: wordsOf(given['job_title']),
      team: nameOf(given['team']),
      role_code: textOf(given['role_code']),
      is_manager: given['is_manager'] === true,
      is_hr: given['is_hr'] === true,
      is_owner: given['is_owner'] === true,
      preferred_language: isLang(language) ? language : null,
      photo_url: textOf(given['photo_url']),
      photo_v: photoVField(given['photo_v']),
    },
    supported_mutations: listOf(served['supported_mutations'], textOf),
    served_collections: listOf(served['served_collections'], textOf),
    served_capabilities: listOf(served['served_capabilities'], textOf),
    prefs: isRecord(prefs) ? parsePrefs(prefs) : null,
  };
}
