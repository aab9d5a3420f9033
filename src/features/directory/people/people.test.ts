/*
 * Runs raw entries through parsing, grouping and the view models together, and checks the links,
 * order, counts and keys that come out.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { VaultItem } from '@/core/storage/vaultItems';

import { parsePeople } from '../colleagues';
import { directoryVM } from './model/directoryVM';
import { personVM } from './model/personVM';
import { groupByTeam } from './model/teams';

beforeAll(() => lendTexts());

const ctx = () => viewContext(0, 'en');
/**
 * The position serves as the id, and the entry is spread last so that a test can override the
 * defaults, such as employee_id.
 */
const people = (...entries: object[]) =>
  parsePeople(
    entries.map((entry, at) => ({ id: `${at}`, data: { employee_id: `${at}`, name: 'A', ...entry } }) as VaultItem),
  );
const contacts = (type: string, ...values: unknown[]) => values.map((value) => ({ type, value }));

test('an entry needs its own id and a name, and the first valid contact counts', () => {
  // Just the last value passes: the others lack the plus, aren't text, or have a zero after the
  // plus.
  const phones = contacts('work_phone', '07701000103', 7, '+0123456789', '+964 (770) 100-0103');
  const mails = contacts('work_email', 'a@b', ' a@b.co?bcc=x%40evil.example&body=hi ');
  const [person, ...others] = people(
    { contacts: [null, ...phones, ...mails] },
    { employee_id: '9' },
    { name: { ar: ' ' } },
  );
  // The second entry names another id, and the third has a blank name.
  expect(others).toEqual([]);
  expect(personVM(ctx(), person!).contacts.map(({ href }) => href)).toEqual([
    'tel:+9647701000103',
    'mailto:a@b.co%3Fbcc=x%2540evil.example%26body=hi',
  ]);
});

test('the own team comes first and nobody is lost; a search filters, and leaves the counts', () => {
  // The blank Arabic name leaves the English one to match the own team, and explains the key
  // "|karkh" below.
  const team = (en: string) => ({ team: { name: { ar: '', en } } });
  // Ids 0 to 3. The two spellings of Karkh fall into one section, titled by the first.
  const all = people({}, team('Basra'), { ...team('karkh'), name: 'أحمد' }, team('Karkh'));
  const groups = groupByTeam(all, { ar: 'الكرخ', en: 'KARKH' }, 'en');
  const show = (query: string) =>
    directoryVM(ctx(), {
      groups,
      query,
      filter: 'all',
      lastPulledAt: '1970-01-01',
      online: true,
      refreshFailed: false,
    });
  expect(show('').items.flatMap((item) => (item.type === 'section' ? item.a11y : []))).toEqual([
    'karkh, 2',
    'Basra, 1',
    'No team, 1',
  ]);
  // One word fits the team and the other the name, written without its hamza; only person 2 has
  // both.
  const found = show('karkh احمد');
  expect(found.items.map(({ key }) => key)).toEqual(['s:|karkh', 'r:2', 'footer']);
  expect(found.segments?.map(({ count }) => count)).toEqual([4, 2]);
  expect(show('zz')).toMatchObject({ state: 'no_results', fresh: null });
});
