import { hashPassword } from './auth/password';

export interface Words {
  readonly ar: string;
  readonly en: string;
}

interface Brand {
  readonly id: string;
  readonly name: Words;
}

/** Why a session ended, and what the phone has to delete. */
export interface Verdict {
  readonly reason: string;
  readonly wipe: 'none' | 'session' | 'all_local_data';
  readonly wipe_receipt: string | null;
}

interface Sample {
  readonly id: string;
  readonly name: Words;
  readonly phone: string;
  readonly password: string;
  readonly role: string;
  readonly job: Words;
  readonly team: Words | null;
  readonly manager: string | null;
  readonly brands: readonly Brand[];
  readonly permissions: readonly string[];
  readonly entitlements: readonly string[];
  readonly language: 'ar' | 'en';
  readonly startedOn: string;
  /** The employee's ids in older sessions. */
  readonly legacyIds: readonly string[];
  readonly photoVersion: number | null;
  readonly mustChangePassword: boolean;
  /** Set while the employee may not sign in. */
  readonly blocked: Verdict | null;
}

export interface Person extends Omit<
  Sample,
  'password' | 'mustChangePassword' | 'blocked' | 'language' | 'photoVersion'
> {
  passwordHash: string;
  mustChangePassword: boolean;
  blocked: Sample['blocked'];
  language: 'ar' | 'en';
  photoVersion: number | null;
}

const CARDEVA: Brand = { id: 'b-cardeva', name: { ar: 'كارديفا', en: 'Cardeva' } };
const GASTERA: Brand = { id: 'b-gastera', name: { ar: 'غاستيرا', en: 'Gastera' } };
const DERMALIN: Brand = { id: 'b-dermalin', name: { ar: 'ديرمالين', en: 'Dermalin' } };
const BRANDS = [CARDEVA, GASTERA, DERMALIN] as const;

const KARKH: Words = { ar: 'فريق الكرخ', en: 'Karkh team' };
const RUSAFA: Words = { ar: 'فريق الرصافة', en: 'Rusafa team' };

/** Of all sample people but one. */
export const PASSWORD = 'tarvo-2026';

const plain = {
  password: PASSWORD,
  team: null,
  brands: [],
  permissions: ['events.view'],
  entitlements: [],
  language: 'ar',
  startedOn: '2022-09-01',
  legacyIds: [],
  photoVersion: null,
  mustChangePassword: false,
  blocked: null,
} as const;

const rep = {
  ...plain,
  role: 'medical_rep',
  job: { ar: 'مندوب علمي', en: 'Medical representative' },
  entitlements: ['crm'],
};

const SAMPLES: readonly Sample[] = [
  {
    ...plain,
    id: '1000',
    name: { ar: 'باسم جواد', en: 'Basim Jawad' },
    phone: '07701000100',
    role: 'owner',
    job: { ar: 'المدير المفوض', en: 'Managing director' },
    manager: null,
    permissions: ['*'],
    entitlements: ['crm'],
    startedOn: '2011-03-01',
  },
  {
    ...plain,
    id: '1001',
    name: { ar: 'ليلى سامي', en: 'Layla Sami' },
    phone: '07701000101',
    role: 'country_manager',
    job: { ar: 'مديرة العراق', en: 'Country manager' },
    manager: '1000',
    brands: BRANDS,
    permissions: ['events.view', 'events.manage', 'reports.view', 'bonus.view', 'bonus.approve'],
    entitlements: ['crm'],
    startedOn: '2014-05-11',
    photoVersion: 2,
  },
  {
    ...plain,
    id: '1002',
    name: { ar: 'عمر ناصر', en: 'Omar Nasser' },
    phone: '07701000102',
    role: 'supervisor',
    job: { ar: 'مشرف فريق', en: 'Field supervisor' },
    team: KARKH,
    manager: '1001',
    brands: [CARDEVA, GASTERA],
    entitlements: ['crm'],
    startedOn: '2017-02-05',
    photoVersion: 1,
  },
  {
    ...plain,
    id: '1004',
    name: { ar: 'زينب عباس', en: 'Zainab Abbas' },
    phone: '07701000104',
    role: 'team_leader',
    job: { ar: 'قائدة فريق', en: 'Team leader' },
    team: RUSAFA,
    manager: '1001',
    brands: [DERMALIN],
    entitlements: ['crm'],
    startedOn: '2018-10-14',
  },
  {
    ...rep,
    id: '1003',
    name: { ar: 'سارة حسن', en: 'Sara Hassan' },
    phone: '07701000103',
    team: KARKH,
    manager: '1002',
    brands: [CARDEVA, GASTERA],
    startedOn: '2021-01-17',
    photoVersion: 4,
  },
  {
    ...rep,
    id: '1007',
    name: { ar: 'علي فاضل', en: 'Ali Fadhil' },
    phone: '07701000107',
    role: 'pharmacy_line_rep',
    job: { ar: 'مندوب صيدليات', en: 'Pharmacy representative' },
    team: KARKH,
    manager: '1002',
    brands: [GASTERA],
    language: 'en',
  },
  {
    ...rep,
    id: '1011',
    name: { ar: 'نور علي', en: 'Noor Ali' },
    phone: '07701000111',
    entitlements: [],
    team: RUSAFA,
    manager: '1004',
    brands: [DERMALIN],
    photoVersion: 1,
  },
  {
    ...plain,
    id: '1020',
    name: { ar: 'مصطفى عادل', en: 'Mustafa Adel' },
    phone: '07701000120',
    role: 'warehouse_manager',
    job: { ar: 'مدير المخزن', en: 'Warehouse manager' },
    manager: '1001',
    permissions: [],
    startedOn: '2016-06-19',
  },
  {
    ...plain,
    id: '1025',
    name: { ar: 'دينا رياض', en: 'Dina Riyadh' },
    phone: '07701000125',
    role: 'product_manager',
    job: { ar: 'مديرة منتجات', en: 'Product manager' },
    manager: '1001',
    brands: [CARDEVA, DERMALIN],
    permissions: ['events.view', 'events.manage', 'bonus.view'],
  },
  {
    ...plain,
    id: '1030',
    name: { ar: 'هدى كريم', en: 'Huda Karim' },
    phone: '07701000130',
    role: 'hr',
    job: { ar: 'مسؤولة الموارد البشرية', en: 'HR officer' },
    manager: '1001',
    permissions: ['events.view', 'users.manage', 'reports.view'],
    startedOn: '2015-11-08',
    photoVersion: 3,
  },
  {
    ...plain,
    id: '1031',
    name: { ar: 'رنا مهدي', en: 'Rana Mahdi' },
    phone: '07701000131',
    role: 'hr',
    job: { ar: 'موظفة موارد بشرية', en: 'HR assistant' },
    manager: '1030',
  },
  {
    ...plain,
    id: '1040',
    name: { ar: 'حسين جبار', en: 'Hussein Jabbar' },
    phone: '07701000140',
    role: 'wholesale_collector',
    job: { ar: 'محصّل ديون', en: 'Debt collector' },
    manager: '1020',
  },
  {
    ...plain,
    id: '1045',
    name: { ar: 'مريم صباح', en: 'Maryam Sabah' },
    phone: '07701000145',
    role: 'graphic_designer',
    job: { ar: 'مصممة', en: 'Graphic designer' },
    manager: '1025',
    language: 'en',
  },
  {
    ...plain,
    id: '1050',
    name: { ar: 'حيدر كاظم', en: 'Haider Kadhim' },
    phone: '07701000150',
    role: 'office_staff',
    job: { ar: 'موظف إداري', en: 'Office employee' },
    manager: '1020',
    permissions: [],
  },
  {
    ...rep,
    id: '1060',
    name: { ar: 'كرار محسن', en: 'Karrar Muhsin' },
    phone: '07701000160',
    team: RUSAFA,
    manager: '1004',
    brands: [DERMALIN],
    blocked: { reason: 'suspended', wipe: 'none', wipe_receipt: null },
  },
  {
    ...rep,
    id: '1061',
    name: { ar: 'رسل وليد', en: 'Rusul Waleed' },
    phone: '07701000161',
    password: 'HKTM-4W7R-PX29-QDNE',
    team: KARKH,
    manager: '1002',
    brands: [CARDEVA],
    startedOn: '2026-02-01',
    mustChangePassword: true,
  },
  {
    ...rep,
    id: '1062',
    name: { ar: 'أحمد سلمان', en: 'Ahmed Salman' },
    phone: '07701000162',
    team: RUSAFA,
    manager: '1004',
    brands: [DERMALIN],
    startedOn: '2013-04-21',
    legacyIds: ['rep-17'],
  },
];

export function makePeople(): ReadonlyMap<string, Person> {
  return new Map(
    SAMPLES.map(({ password, ...sample }) => [sample.id, { ...sample, passwordHash: hashPassword(password) }]),
  );
}

export function reportsOf(people: ReadonlyMap<string, Person>, manager: Person): readonly Person[] {
  return [...people.values()].filter((person) => person.manager === manager.id);
}

export const isOwner = (person: Person) => person.role === 'owner';
export const isHr = (person: Person) => person.role === 'hr';

/** Digits only, in the form "07…": callers write the country code or not. */
export function foldPhone(text: string): string {
  return text.replaceAll(/\D/g, '').replace(/^(00)?964/, '0');
}
