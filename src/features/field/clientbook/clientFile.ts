import {
  isRecord,
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  oneOf,
  recordOf,
  recordsOf,
  textOf,
} from '@/core/feature/parse';

/** Here an empty text stays one. */
const anyText = (value: unknown): string | null => (typeof value === 'string' ? value : null);
const countOf = (value: unknown): number => Math.max(0, Math.trunc(numberOf(value) ?? 0));
const textsOf = (value: unknown): readonly string[] =>
  listOf(value, (text) => (anyText(text)?.trim() ? anyText(text) : null));

const statusOf = (status: JsonRecord) => ({
  ...membersOf(status, anyText, ['quality', 'pin']),
  reasons: textsOf(status['reasons']),
  group: oneOf(status['group'], ['main', 'older']),
  visits90d: countOf(status['visits_90d']),
  visitsTotal: countOf(status['visits_total']),
});

const nextOf = (next: JsonRecord) => ({
  perMonth: numberOf(next['per_month']),
  pickedAt: anyText(next['picked_at']),
  dueAt: anyText(next['due_at']),
  overdue: next['overdue'] === true,
  neverVisited: next['never_visited'] === true,
});

function lastVisitOf({ at, by, mine }: JsonRecord) {
  const when = textOf(at);
  return when ? { at: when, by: anyText(by), mine: mine === true } : null;
}

function formOf({ form, answers }: JsonRecord) {
  const pairs = recordsOf(answers, (pair) => {
    const { q, a } = membersOf(pair, textOf, ['q', 'a']);
    return q && a ? { q, a } : null;
  });
  return pairs.length > 0 ? { form: anyText(form), answers: pairs } : null;
}

function historyItemOf(item: JsonRecord) {
  const id = anyText(item['id']) ?? numberOf(item['id']);
  if (id === null) return null;
  return {
    /** Two sources may give the same id. */
    id: String(id),
    source: item['source'] === 'repzo' ? ('repzo' as const) : ('app' as const),
    ...membersOf(item, anyText, ['started_at', 'ended_at', 'rep', 'next_visit_at']),
    ...membersOf(item, numberOf, ['distance_m', 'reaction']),
    ...membersOf(item, textsOf, ['products', 'flags', 'notes']),
    outside: item['outside'] === true,
    photos: recordsOf(item['photos'], ({ url, kind }) =>
      textOf(url) ? { url: url as string, kind: anyText(kind) } : null,
    ),
    forms: recordsOf(item['forms'], formOf),
  };
}

function fileOf(card: JsonRecord) {
  const { status, next } = card;
  const history = recordOf(card['history']);
  const items = recordsOf(history['items'], historyItemOf);
  return {
    kind: textOf(card['kind']),
    specialityAr: textOf(card['speciality_ar']),
    cls: textOf(card['class']),
    area: textOf(card['area']),
    contactName: textOf(card['contact_name']),
    status: isRecord(status) ? statusOf(status) : null,
    lastVisit: lastVisitOf(recordOf(card['last_visit'])),
    next: isRecord(next) ? nextOf(next) : null,
    reps: recordsOf(card['reps'], ({ name, team, me }) => ({
      name: anyText(name),
      team: anyText(team),
      me: me === true,
    })),
    fullHistory: card['full_history'] === true,
    history: { total: countOf(numberOf(history['total']) ?? items.length), items },
  };
}

/** How a client stands, who calls there, and the visits so far. */
export type ClientFile = Readonly<ReturnType<typeof fileOf>>;
export type HistoryItem = ClientFile['history']['items'][number];

/** Null for a card without a file, as the phone's own are. */
export function parseClientFile(card: unknown): ClientFile | null {
  if (!isRecord(card)) return null;
  return ['status', 'history', 'next'].some((part) => card[part] !== undefined) ? fileOf(card) : null;
}

export const pinConfirmed = (pin: string | null | undefined): boolean => pin?.startsWith('verified') === true;
