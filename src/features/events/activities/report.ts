import { dayOf, isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';

export const MINE_PATH = '/activities/mine';

function photoOf(value: unknown) {
  const fileId = textOf(recordOf(value)['file_id']);
  return fileId ? { fileId, uri: textOf(recordOf(value)['url']) } : null;
}

export function parseActivity(body: unknown) {
  const { id: key, title, date, notes, editable, brand, poster, photos } = recordOf(body);
  const [id, day] = [textOf(key), dayOf(date)];
  if (!id || !day) return null;
  return {
    id,
    title: textOf(title) ?? '',
    date: day,
    notes: textOf(notes),
    /** Nobody has decided on it yet. */
    editable: editable === true,
    brand: { id: textOf(recordOf(brand)['id']), name: wordsOf(recordOf(brand)['name']) },
    poster: { employee_id: textOf(recordOf(poster)['employee_id']), name: wordsOf(recordOf(poster)['name']) },
    photos: listOf(photos, photoOf),
  } as const;
}

export type ActivityReport = NonNullable<ReturnType<typeof parseActivity>>;

export function parseMine(body: unknown) {
  const { rows, counts } = recordOf(body);
  if (!Array.isArray(rows)) return null;
  const thisMonth = isRecord(counts)
    ? ['approved', 'pending', 'rejected'].reduce((sum, name) => sum + (numberOf(counts[name]) ?? 0), 0)
    : null;
  return { rows: listOf(rows, parseActivity), thisMonth } as const;
}
