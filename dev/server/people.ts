import { hashPassword } from './auth/password';
import { type Clock, dayAt, monthAt } from './sampleTime';

export interface Words {
  readonly ar: string;
  readonly en: string;
}

export interface Brand {
  readonly id: string;
  readonly name: Words;
}

/** Why a session ended, and what the phone has to delete. */
export interface Verdict {
  readonly reason: string;
  readonly wipe: 'none' | 'session' | 'all_local_data';
  readonly wipe_receipt: string | null;
}

const LEVELS = {
  medical_rep: 'rep',
  pharmacy_line_rep: 'rep',
  team_leader: 'team_leader',
  supervisor: 'supervisor',
  country_manager: 'country_manager',
} as const;
export type Level = (typeof LEVELS)[keyof typeof LEVELS];

export interface Person {
  readonly id: string;
  /** Codes and the ids of samples are made of it: "T-1003". */
  readonly no: number;
  readonly name: Words;
  readonly phone: string;
  readonly role: string;
  /** The rank in the sales force; null outside it. */
  readonly level: Level | null;
  readonly job: Words;
  /** One of `TEAMS`, the same object. */
  readonly team: Words | null;
  readonly brands: readonly Brand[];
  readonly permissions: readonly string[];
  readonly startedOn: string;
  readonly onTrial: boolean;
  /** The employee's ids in older sessions. */
  readonly legacyIds: readonly string[];
  founder: boolean;
  /** The manager's id. */
  manager: string | null;
  entitlements: readonly string[];
  passwordHash: string;
  mustChangePassword: boolean;
  /** Set while the employee may not sign in. */
  blocked: Verdict | null;
  language: 'ar' | 'en';
  photoVersion: number | null;
}

export type People = ReadonlyMap<string, Person>;

/** An employee's number, also as a text, or the id. */
export type Who = number | string;

/** The id that belongs to a number; an id stays as it is. */
export function idOf(who: Who): string {
  const text = String(who);
  return /^\d+$/.test(text) ? `e0000000-0000-4000-8000-${text.padStart(12, '0')}` : text;
}

export const CARDEVA: Brand = { id: 'b-cardeva', name: { ar: 'كارديفا', en: 'Cardeva' } };
export const GASTERA: Brand = { id: 'b-gastera', name: { ar: 'غاستيرا', en: 'Gastera' } };
export const DERMALIN: Brand = { id: 'b-dermalin', name: { ar: 'ديرمالين', en: 'Dermalin' } };
export const BRANDS = [CARDEVA, GASTERA, DERMALIN] as const;

export const KARKH: Words = { ar: 'فريق الكرخ', en: 'Karkh team' };
export const RUSAFA: Words = { ar: 'فريق الرصافة', en: 'Rusafa team' };
export const BASRA: Words = { ar: 'فريق البصرة', en: 'Basra team' };
export const TEAMS = [KARKH, RUSAFA, BASRA] as const;

/** Of all sample people but one. */
export const PASSWORD = 'tarvo-2026';

type Sample = Pick<Person, 'no' | 'name' | 'role' | 'job'> &
  Partial<Omit<Person, 'manager' | 'startedOn'>> & {
    readonly manager?: number;
    readonly password?: string;
    readonly startedOn?: string | ((clock: Clock) => string);
  };

const ASKS_FOR_BONUS = ['events.view', 'bonus.view', 'bonus.edit'];
const REP = {
  role: 'medical_rep',
  job: { ar: 'مندوب علمي', en: 'Medical representative' },
  entitlements: ['crm'],
  permissions: ASKS_FOR_BONUS,
};

const SAMPLES: readonly Sample[] = [
  {
    no: 1000,
    name: { ar: 'باسم زورن', en: 'Basim Zoren' },
    role: 'owner',
    job: { ar: 'المدير المفوض', en: 'Managing director' },
    brands: BRANDS,
    entitlements: ['crm'],
    permissions: ['*'],
    startedOn: '2011-03-01',
  },
  {
    no: 1001,
    name: { ar: 'ليلى سامي', en: 'Layla Sami' },
    role: 'country_manager',
    job: { ar: 'مديرة العراق', en: 'Country manager' },
    manager: 1000,
    brands: BRANDS,
    entitlements: ['crm'],
    permissions: ['events.view', 'events.manage', 'reports.view', 'bonus.view', 'bonus.approve', 'bonus.stock.view'],
    startedOn: '2014-05-11',
    photoVersion: 2,
  },
  {
    no: 1002,
    name: { ar: 'عمر ناصر', en: 'Omar Nasser' },
    role: 'supervisor',
    job: { ar: 'مشرف فريق', en: 'Field supervisor' },
    team: KARKH,
    manager: 1001,
    brands: [CARDEVA, GASTERA],
    entitlements: ['crm'],
    permissions: ['events.view', 'bonus.view'],
    startedOn: '2017-02-05',
    photoVersion: 1,
  },
  {
    no: 1004,
    name: { ar: 'زينب عباس', en: 'Zainab Abbas' },
    role: 'team_leader',
    job: { ar: 'قائدة فريق', en: 'Team leader' },
    team: RUSAFA,
    manager: 1001,
    brands: [DERMALIN],
    entitlements: ['crm'],
    permissions: ['events.view', 'bonus.view'],
    startedOn: '2018-10-14',
  },
  {
    no: 1005,
    name: { ar: 'ياسر حميد', en: 'Yasir Hamid' },
    role: 'team_leader',
    job: { ar: 'قائد فريق', en: 'Team leader' },
    team: BASRA,
    manager: 1002,
    brands: [CARDEVA, GASTERA],
    entitlements: ['crm'],
    permissions: ['events.view', 'bonus.view'],
    startedOn: '2019-04-07',
  },
  {
    ...REP,
    no: 1003,
    name: { ar: 'سارة حسن', en: 'Sara Hassan' },
    team: KARKH,
    manager: 1002,
    brands: [CARDEVA, GASTERA],
    startedOn: '2021-01-17',
    photoVersion: 4,
  },
  {
    no: 1007,
    name: { ar: 'علي فاضل', en: 'Ali Fadhil' },
    role: 'pharmacy_line_rep',
    job: { ar: 'مندوب صيدليات', en: 'Pharmacy representative' },
    team: KARKH,
    manager: 1002,
    brands: [GASTERA],
    entitlements: ['crm'],
    permissions: ASKS_FOR_BONUS,
    language: 'en',
  },
  {
    ...REP,
    no: 1008,
    name: { ar: 'مرتضى صالح', en: 'Murtadha Saleh' },
    team: BASRA,
    manager: 1005,
    brands: [CARDEVA, GASTERA],
  },
  {
    ...REP,
    no: 1009,
    name: { ar: 'دعاء جاسم', en: 'Duaa Jasim' },
    team: BASRA,
    manager: 1005,
    brands: [CARDEVA],
    startedOn: (clock) => `${monthAt(clock, -1)}-01`,
    onTrial: true,
  },
  {
    ...REP,
    no: 1011,
    name: { ar: 'نور علي', en: 'Noor Ali' },
    team: RUSAFA,
    manager: 1004,
    brands: [DERMALIN],
    entitlements: [],
    photoVersion: 1,
  },
  {
    no: 1020,
    name: { ar: 'مصطفى عادل', en: 'Mustafa Adel' },
    role: 'warehouse_manager',
    job: { ar: 'مدير المخزن', en: 'Warehouse manager' },
    manager: 1001,
    permissions: [],
    startedOn: '2016-06-19',
  },
  {
    no: 1025,
    name: { ar: 'دينا رياض', en: 'Dina Riyadh' },
    role: 'product_manager',
    job: { ar: 'مديرة منتجات', en: 'Product manager' },
    manager: 1001,
    brands: [CARDEVA, DERMALIN],
    permissions: ['events.view', 'events.manage', 'bonus.view'],
  },
  {
    no: 1030,
    name: { ar: 'هدى كريم', en: 'Huda Karim' },
    role: 'hr',
    job: { ar: 'مسؤولة الموارد البشرية', en: 'HR officer' },
    manager: 1001,
    permissions: ['events.view', 'users.manage', 'reports.view'],
    startedOn: '2015-11-08',
    photoVersion: 3,
  },
  {
    no: 1031,
    name: { ar: 'رنا مهدي', en: 'Rana Mahdi' },
    role: 'hr',
    job: { ar: 'موظفة موارد بشرية', en: 'HR assistant' },
    manager: 1030,
  },
  {
    no: 1040,
    name: { ar: 'حسين جبار', en: 'Hussein Jabbar' },
    role: 'wholesale_collector',
    job: { ar: 'محصّل ديون', en: 'Debt collector' },
    manager: 1020,
  },
  {
    no: 1041,
    name: { ar: 'سجاد هادي', en: 'Sajjad Hadi' },
    role: 'pharmacy_collector',
    job: { ar: 'محصّل صيدليات', en: 'Pharmacy collector' },
    manager: 1020,
    entitlements: ['crm'],
  },
  {
    no: 1045,
    name: { ar: 'مريم صباح', en: 'Maryam Sabah' },
    role: 'graphic_designer',
    job: { ar: 'مصممة', en: 'Graphic designer' },
    manager: 1025,
    language: 'en',
  },
  {
    no: 1050,
    name: { ar: 'حيدر كاظم', en: 'Haider Kadhim' },
    role: 'office_staff',
    job: { ar: 'موظف إداري', en: 'Office employee' },
    manager: 1020,
    permissions: [],
  },
  {
    ...REP,
    no: 1060,
    name: { ar: 'كرار محسن', en: 'Karrar Muhsin' },
    team: RUSAFA,
    manager: 1004,
    brands: [DERMALIN],
    blocked: { reason: 'suspended', wipe: 'none', wipe_receipt: null },
  },
  {
    ...REP,
    no: 1061,
    name: { ar: 'رسل وليد', en: 'Rusul Waleed' },
    team: KARKH,
    manager: 1002,
    brands: [CARDEVA],
    password: 'HKTM-4W7R-PX29-QDNE',
    startedOn: (clock) => dayAt(clock, -75),
    mustChangePassword: true,
  },
  {
    ...REP,
    no: 1062,
    name: { ar: 'أحمد سلمان', en: 'Ahmed Salman' },
    team: RUSAFA,
    manager: 1004,
    brands: [DERMALIN],
    startedOn: '2013-04-21',
    legacyIds: ['rep-17'],
  },
  {
    no: 1070,
    name: { ar: 'زيد طارق', en: 'Zaid Tariq' },
    role: 'office_staff',
    job: { ar: 'موظف إداري', en: 'Office employee' },
    manager: 1001,
    entitlements: ['work_only'],
  },
  {
    no: 1071,
    name: { ar: 'هبة سعد', en: 'Hiba Saad' },
    role: 'office_staff',
    job: { ar: 'موظفة إدارية', en: 'Office employee' },
    manager: 1001,
    entitlements: ['work_only'],
    language: 'en',
  },
  {
    no: 1090,
    name: { ar: 'فارس قاسم', en: 'Faris Qasim' },
    role: 'founder',
    job: { ar: 'مؤسس', en: 'Founder' },
    startedOn: '2011-03-01',
  },
  {
    no: 1091,
    name: { ar: 'عبد الله منير', en: 'Abdullah Munir' },
    role: 'founder',
    job: { ar: 'مؤسس', en: 'Founder' },
    startedOn: '2011-03-01',
    language: 'en',
  },
];

const levels: Readonly<Record<string, Level>> = LEVELS;

function personFrom(
  { manager, password = PASSWORD, startedOn = '2022-09-01', ...sample }: Sample,
  clock: Clock,
): Person {
  return {
    id: idOf(sample.no),
    phone: `077010001${String(sample.no).slice(-2)}`,
    level: levels[sample.role] ?? null,
    founder: sample.role === 'founder',
    manager: manager ? idOf(manager) : null,
    startedOn: typeof startedOn === 'string' ? startedOn : startedOn(clock),
    passwordHash: hashPassword(password),
    team: null,
    brands: [],
    permissions: ['events.view'],
    entitlements: [],
    language: 'ar',
    onTrial: false,
    legacyIds: [],
    photoVersion: null,
    mustChangePassword: false,
    blocked: null,
    ...sample,
  };
}

export function makePeople(now: () => number = Date.now): People {
  return new Map(SAMPLES.map((sample) => [idOf(sample.no), personFrom(sample, { now })]));
}

/** For samples and controls, where nobody by that number is a mistake. */
export function personOf({ people }: { readonly people: People }, who: Who): Person {
  const found = people.get(idOf(who));
  if (!found) throw new Error(`no employee ${who}`);
  return found;
}

export function reportsOf(people: People, manager: Person): readonly Person[] {
  return [...people.values()].filter((person) => person.manager === manager.id);
}

/** Everybody under a manager at any depth, the nearest first. Managers can be changed, so the lines may hold a loop. */
export function below(people: People, manager: Person): readonly Person[] {
  const found = new Set([manager]);
  for (const person of found) for (const report of reportsOf(people, person)) found.add(report);
  return [...found].slice(1);
}

/** The managers over somebody, the nearest first. */
export function above(people: People, person: Person): readonly Person[] {
  const found = new Set([person]);
  for (const each of found) found.add(people.get(each.manager ?? '') ?? person);
  return [...found].slice(1);
}

export const isOwner = (person: Person) => person.role === 'owner';
export const isHr = (person: Person) => person.role === 'hr';
/** Only they stand in rosters, boards and daily reports. */
export const isFieldStaff = (person: Person) => person.team !== null;

/** Digits only, in the form "07…": callers write the country code or not. */
export function foldPhone(text: string): string {
  return text.replaceAll(/\D/g, '').replace(/^(00)?964/, '0');
}
