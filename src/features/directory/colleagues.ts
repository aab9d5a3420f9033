/*
 * Turns the stored directory items into typed people, checking each field on the way. An item
 * whose ids disagree or whose name can't be read is dropped whole, while a bad photo link or
 * contact only leaves that field null. The grouping, the search and both screens build on this
 * list.
 */
import { parseEach } from '@/core/feature/lastValue';
import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';
import { photoVField } from '@/ui/people/photoVField';

export interface DirectoryPerson {
  readonly id: string;
  readonly name: BilingualName;
  readonly photoUrl: string | null;
  /** Null: no photo. Undefined: the server does not say. */
  readonly photoV: number | null | undefined;
  readonly jobTitle: BilingualName | null;
  readonly team: BilingualName | null;
  readonly email: string | null;
  /** As +9647701234567. */
  readonly phone: string | null;
  readonly whatsapp: string | null;
}

/**
 * Asks for a dot after the @, so "a@b" fails. Signs such as "?" and "&" do pass, and are escaped
 * when the mail link is built.
 */
const EMAIL_RE = /^[^\s@<>()",;:]+@[^\s@<>()",;:]+\.[^\s@<>()",;:]+$/;
/** No country is guessed: a wrong one would call a stranger. */
const E164_RE = /^\+[1-9]\d{7,14}$/;

export const httpsOnly = (value: unknown): string | null =>
  typeof value === 'string' && value.startsWith('https://') ? value : null;

function parsePerson({ id, data }: Pick<VaultItem, 'id' | 'data'>): DirectoryPerson | null {
  const entry = recordOf(data);
  const name = wordsOf(entry['name']);
  // The id inside the data has to repeat the id the item is stored under.
  if (!id || entry['employee_id'] !== id || !name) return null;
  const values = (type: string) =>
    listOf(entry['contacts'], (each) => (recordOf(each)['type'] === type ? textOf(recordOf(each)['value']) : null));
  // Spaces, dots, brackets and hyphens go first, then the first valid number wins: "+964 (770)
  // 100-0103" becomes "+9647701000103", while "07701000103" is passed over for want of a plus.
  const number = (type: string) =>
    values(type)
      .map((value) => value.replace(/[\s().-]/g, ''))
      .find((value) => E164_RE.test(value)) ?? null;
  return {
    id,
    name,
    photoUrl: httpsOnly(entry['photo_url']),
    photoV: photoVField(entry['photo_v']),
    jobTitle: wordsOf(entry['job_title']),
    team: wordsOf(recordOf(entry['team'])['name']),
    email:
      values('work_email')
        .map((value) => value.trim())
        .find((value) => EMAIL_RE.test(value)) ?? null,
    phone: number('work_phone'),
    whatsapp: number('whatsapp'),
  };
}

/** The items of the collection "directory" as people. The same items give the same list. */
export const parsePeople = parseEach(parsePerson);
