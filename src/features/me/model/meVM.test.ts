import { expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';

import { parseMeBootstrap } from '../data/meBootstrap';
import { DEFAULT_PREFS } from '../data/notificationPrefs';
import { keyContext } from '../testing/keyContext';
import { type MeFacts, meVM } from './meVM';

const ctx = keyContext();
const name = { ar: 'سارة حسن', en: 'Sara Hassan' };
const rep = { employee_id: '1003', name, role_code: 'medical_rep' };
const mutations = ['prefs.update', 'hr_request.create'];

interface Body {
  employee?: object;
  supported_mutations?: readonly string[];
  served_collections?: readonly string[];
  served_capabilities?: readonly string[];
}

const facts = (body: Body | null, given: Partial<MeFacts> = {}): MeFacts => ({
  boot: body && parseMeBootstrap({ employee: rep, supported_mutations: mutations, ...body }),
  sessionKind: 'card',
  fallbackName: null,
  platform: 'android',
  biometric: { label: 'fingerprint', on: true },
  prefs: DEFAULT_PREFS,
  po: null,
  lastSyncAt: null,
  libraryBytes: 0,
  workOnly: false,
  appLang: 'ar',
  hrLang: 'ar',
  nativeVersion: '1.0.0',
  version: '1.0.0',
  ...given,
});
const keysOf = (given: MeFacts, missing?: string) =>
  meVM(keyContext({ missing }), given)
    .sections.flatMap(({ rows }) => rows.map(({ key }) => key))
    .join(' ');

const SECURITY = 'biometric password device';
const SETTINGS = 'language home_shortcuts notifications offline';
const REST = 'guide check_update feedback contact_hr';
const leading = ['team.rules', 'team.structure', 'people.signature', 'settings.sample_approvers'];

test.each<[string, MeFacts, string]>([
  ['a representative', facts({}), `details ${SECURITY} ${SETTINGS} ${REST}`],
  [
    'somebody with a card, without biometrics and without preferences',
    facts({ served_collections: ['card'], supported_mutations: [] }, { biometric: { label: null, on: false } }),
    `work_card details password device language home_shortcuts offline ${REST}`,
  ],
  [
    'who leads others',
    facts({ served_capabilities: leading }),
    `details ${SECURITY} ${SETTINGS} samples team_rules signature ${REST}`,
  ],
  [
    'the structure alone',
    facts({ served_capabilities: ['team.structure'] }),
    `details ${SECURITY} ${SETTINGS} team_structure ${REST}`,
  ],
  [
    'who works on purchase orders only',
    facts({ served_capabilities: leading }, { workOnly: true, po: { state: 'linked' } }),
    `details ${SECURITY} language home_shortcuts notifications po_alerts offline ${REST}`,
  ],
  [
    'a session of an older version',
    facts({}, { sessionKind: 'legacy' }),
    'biometric device language guide check_update contact_hr',
  ],
  [
    'a country manager',
    facts({ employee: { role_code: 'country_manager' } }),
    `details ${SECURITY} ${SETTINGS} signature ${REST}`,
  ],
  ['HR without the papers', facts({ employee: { is_hr: true } }), `details ${SECURITY} ${SETTINGS} ${REST}`],
  [
    'HR with the papers',
    facts({ employee: { is_hr: true }, served_capabilities: ['hr.documents'] }),
    `details ${SECURITY} ${SETTINGS} signature ${REST}`,
  ],
])('the rows of %s', (_, given, keys) => {
  expect(keysOf(given)).toBe(keys);
});

test('what has no text is not there', () => {
  expect(keysOf(facts({}), 'me.update_app')).not.toContain('check_update');
  const help = meVM(keyContext({ missing: 'me.help' }), facts({})).sections.at(-1);
  expect([help?.title, help?.rows.length]).toEqual([null, 2]);
});

test('the header says who it is, as far as anybody knows', () => {
  const header = (given: MeFacts) => {
    const { state, header: lines } = meVM(ctx, given);
    return [state, ...Object.values(lines).map((line) => line && stripIsolates(line))];
  };
  const employee = {
    name,
    job_title: { ar: 'مندوبة', en: 'Rep' },
    team: { name: { ar: 'الكرخ', en: 'Karkh' } },
    manager: { name: { ar: 'عمر ناصر', en: 'Omar' } },
  };
  expect(header(facts({ employee }))).toEqual([
    'ready',
    'سح',
    'سارة حسن',
    'me.job_title_team مندوبة الكرخ',
    'me.your_manager_name عمر ناصر',
  ]);
  expect(header(facts({ employee: { name, team: employee.team } }))).toEqual(['ready', 'سح', 'سارة حسن', null, null]);
  expect(header(facts(null, { fallbackName: ' Noor ' }))).toEqual(['ready', 'N', 'Noor', null, null]);
  expect(header(facts(null))).toEqual(['loading', '', '', null, null]);
  expect(header(facts(null, { sessionKind: 'legacy' }))[0]).toBe('ready');
});

test('rows tell how things stand', () => {
  const prefs = { ...DEFAULT_PREFS, categories: { ...DEFAULT_PREFS.categories, hr: false } };
  const metas = (given: Partial<MeFacts>) =>
    Object.fromEntries(
      meVM(ctx, facts({}, given)).sections.flatMap(({ rows }) => rows.map(({ key, meta }) => [key, meta])),
    );
  expect(metas({ prefs, hrLang: 'en' })).toMatchObject({
    notifications: 'me.categories_on_of_total 2 3 3',
    language: 'services.arabic',
    offline: 'me.not_synced_yet',
    device: 'me.device_tied_to_this_phone me.device_android',
  });
  expect(metas({})).toMatchObject({
    notifications: 'me.all_categories_on',
    language: 'me.language_from_hr_card services.arabic',
  });
});
