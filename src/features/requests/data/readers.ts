import { flagOf, isRecord, type JsonRecord, oneOf, recordOf } from '@/core/feature/parse';

// How the answers about samples, incentives, bonuses and conferences are read. What does not fit takes its default.

export const RQ_STATUSES = ['pending', 'approved', 'rejected', 'withdrawn'] as const;
export type RqStatus = (typeof RQ_STATUSES)[number];

const DECIMAL = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i;

/** A finite number, also when it came as text; blanks are 0. Null for anything else. */
export function figure(value: unknown): number | null {
  const number = typeof value === 'string' ? decimal(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

/** Stricter than the language, which also reads 0x10. */
const decimal = (digits: string): number => (DECIMAL.test(digits) || !digits.trim() ? Number(digits) : Number.NaN);

export function text(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' && Number.isFinite(value) ? String(value) : '';
}

export const textOrNull = (value: unknown): string | null => text(value) || null;

export const num = (value: unknown): number => figure(value) ?? 0;

/** The empty text is no number here. */
export const numOrNull = (value: unknown): number | null => (value === '' ? null : figure(value));

export const statusOf = (value: unknown): RqStatus => oneOf(value, RQ_STATUSES) ?? 'pending';

/** Every entry in its place; one that is no record is read as an empty one. */
export const each = <Entry>(value: unknown, read: (entry: JsonRecord, at: number) => Entry): Entry[] =>
  Array.isArray(value) ? value.map((entry, at) => read(recordOf(entry), at)) : [];

export const objectOrNull = <Entry>(value: unknown, read: (entry: JsonRecord) => Entry): Entry | null =>
  isRecord(value) ? read(value) : null;

/** What every request of the family tells of itself and of the viewer's rights. */
export const readHead = (body: JsonRecord) => ({
  id: text(body['id']),
  status: statusOf(body['status']),
  brand: text(body['brand']),
  by: text(body['by']),
  at: text(body['at']),
  decided_at: textOrNull(body['decided_at']),
  decided_by: textOrNull(body['decided_by']),
  owner_note: textOrNull(body['owner_note']),
  mine: flagOf(body['mine']),
  can_decide: flagOf(body['can_decide']),
});

export type RqHead = ReturnType<typeof readHead>;

/** What every paper begins with. */
export const readPaper = (body: JsonRecord) => ({
  approver: textOrNull(body['approver']),
  signature: textOrNull(body['signature']),
  number: text(body['number']),
});
