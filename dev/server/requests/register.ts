/*
 * Keeps the register of outgoing documents as one list per state, which starts with four samples
 * and grows through registerApproval. The list is newest first because each entry is inserted at
 * its place; nothing sorts it later. nextNumber and isTaken read the same list but look at the
 * current year only, so the count starts again each year. The routes show the list and the next
 * number to those who may read the register.
 */
import { type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, type Words, isHr, isOwner } from '../people';
import { dayAt } from '../sampleTime';

/** One document that has left the company. */
interface Entry {
  readonly id: string;
  readonly document_no: string;
  /**
   * A number is unique within its year only, so it has to be compared together with the year.
   */
  readonly year: number;
  /**
   * False for numbers outside the running count, such as '12/خ', which nextNumber must pass over.
   */
  readonly in_series: boolean;
  readonly subject: string;
  readonly details: string | null;
  readonly doc_date: string;
  readonly source: 'approval' | 'manual' | 'import' | 'letter';
  readonly request_kind: string | null;
  readonly request_id: string | null;
  readonly step_id: string | null;
  readonly employee: Words | null;
  readonly employee_code: string | null;
}

const yearNow = (state: State) => Number(dayAt(state).slice(0, 4));

type Sample = Pick<Entry, 'subject' | 'source'> & Partial<Entry>;

const PLAIN = {
  in_series: true,
  details: null,
  request_kind: null,
  request_id: null,
  step_id: null,
  employee: null,
  employee_code: null,
} as const;

function samplesOf(state: State): readonly Entry[] {
  const year = yearNow(state);
  // The sample is spread last and overrides the defaults. Sample 1 gets number 216 and a day 5
  // days back, sample 2 gets 215 and 8 days back, so the samples already stand newest first.
  const entry = (at: number, sample: Sample): Entry => ({
    ...PLAIN,
    id: `doc-${at}`,
    document_no: String(217 - at),
    year,
    doc_date: dayAt(state, -3 * at - 2),
    ...sample,
  });
  const employee = { ar: 'حيدر كاظم', en: 'Haider Kadhim' };
  return [
    entry(1, { subject: 'تأييد راتب إلى مصرف الرافدين', source: 'letter', employee, employee_code: 'T-1050' }),
    entry(2, { subject: 'كتاب إلى نقابة الصيادلة بخصوص ندوة القلب', source: 'manual' }),
    entry(3, { subject: 'تخويل استلام بريد', source: 'manual', document_no: '12/خ', in_series: false }),
    entry(4, { subject: 'عقد إيجار المخزن', source: 'import', year: year - 1, document_no: '396' }),
  ];
}

/** Newest first. */
export const registerOf = perState((state) => [...samplesOf(state)]);

export function nextNumber(state: State): string {
  // A number outside the series, such as '12/خ', would become NaN and make the whole maximum NaN.
  const series = registerOf(state).filter((entry) => entry.in_series && entry.year === yearNow(state));
  // With 216 as the highest number of the year the next is 217. The 0 makes a year without entries
  // start at 1.
  return String(Math.max(0, ...series.map((entry) => Number(entry.document_no))) + 1);
}

/**
 * Compares the text exactly, and covers numbers outside the series too.
 */
export const isTaken = (state: State, no: string): boolean =>
  registerOf(state).some((entry) => entry.document_no === no && entry.year === yearNow(state));

/**
 * From request type to the kind shown in the register, where a reimbursement is called a claim.
 * Types not listed here are not registered.
 */
const KINDS: Readonly<Record<string, string>> = { leave: 'leave', reimbursement: 'claim', hr_request: 'hr_request' };
export const isRegistered = (type: string): boolean => type in KINDS;

interface Approval {
  readonly type: string;
  readonly id: string;
  readonly subject: string;
  readonly requester: Person | undefined;
}

/**
 * Enters the number as given, without asking isTaken. A number of digits only counts as part of
 * the series and so moves nextNumber on.
 */
export function registerApproval(
  state: State,
  { type, id, subject, requester }: Approval,
  no: string,
  day = dayAt(state),
): void {
  const entries = registerOf(state);
  // The new entry goes before the first one of the same day or earlier, so the latest comes first
  // within a day. Between entries of the 10th and the 4th, one of the 7th lands at place 1. When
  // all others are newer, findIndex gives -1 and it goes to the end.
  const place = entries.findIndex((entry) => entry.doc_date <= day);
  entries.splice(place < 0 ? entries.length : place, 0, {
    ...PLAIN,
    id: `doc-${type}-${id}-${no}`,
    document_no: no,
    year: Number(day.slice(0, 4)),
    in_series: /^\d+$/.test(no),
    subject,
    doc_date: day,
    source: 'approval',
    request_kind: KINDS[type] ?? null,
    request_id: id,
    employee: requester?.name ?? null,
    employee_code: requester ? `T-${requester.no}` : null,
  });
}

/** Who reads the register also opens the requests that it lists. */
export const readsRegister = (person: Person) => isOwner(person) || isHr(person) || person.role === 'country_manager';

export const registerRoutes = [
  signedIn('GET', '/register/next', ({ state, caller: { person } }) => {
    // Nothing returns here, so withholding the number depends on refuse throwing.
    if (!readsRegister(person)) refuse(403, 'forbidden');
    return { body: { document_no: nextNumber(state) } };
  }),
  signedIn('GET', '/register', ({ state, query, caller: { person } }) => {
    if (!readsRegister(person)) refuse(403, 'forbidden');
    const [words, year] = [query.get('q') ?? '', query.get('year')];
    // An empty search matches every entry, since each text includes ''. The search heeds upper and
    // lower case, and without a year it covers all years.
    const entries = registerOf(state).filter(
      (entry) =>
        (!year || entry.year === Number(year)) &&
        [entry.document_no, entry.subject, entry.employee?.ar, entry.employee?.en].some((text) =>
          text?.includes(words),
        ),
    );
    // The limit is applied after the filter, so it keeps the newest matches.
    return { body: { entries: entries.slice(0, Number(query.get('limit') ?? 100)) } };
  }),
];
