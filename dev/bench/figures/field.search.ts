/*
 * Pulls 50,000 made-up clients into a directory on an open vault, then compares its search with a
 * plain LIKE scan of the same table. Each query goes to both in turn, and the median and the 95th
 * percentile are reported for each. Checks on the directory's size and on the share of queries
 * with few hits stop the run if the data no longer makes a fair test.
 */
import { createDirectory, DIR_PAGE } from '@/features/field/clientbook/directory/createDirectory';
import { foldForSearch } from '@/features/field/clientbook/searchFold';

import { clientName } from '../../server/company/seed/clientNames';
import { type Figure, median, openVault, pair, timeOf } from '../measure';

const CLIENTS = 50_000;
const QUERIES = 400;
const NEAR = { lat: 33.31, lng: 44.36 };

const namesOf = (at: number) => clientName('doctor', at).ar.split(' ');
const given = (at: number) => namesOf(at).slice(1, -1).join('');
const family = (at: number) => namesOf(at).at(-1) ?? '';

/** Doctors with their father's name in the middle, and pharmacies with their owner's. */
function rowOf(n: number) {
  const kind = n % 5 < 3 ? 'doctor' : 'pharmacy';
  // The second name changes only every 391 rows, so 50,000 clients share 128 of them.
  const [own, other] = [clientName(kind, n), clientName('doctor', Math.floor(n / 391))];
  const [ar, en] = [`${own.ar} ${other.ar.slice(3)}`, `${own.en} ${other.en.slice(4)}`];
  // Spreads the clients over less than half a degree each way, from 33 north and 44 east, around
  // NEAR.
  const [lat, lng] = [33 + ((n * 7919) % 5000) / 1e4, 44 + ((n * 104_729) % 4999) / 1e4];
  return [
    `c0000000-0000-4000-8000-${String(n).padStart(12, '0')}`,
    en,
    ar,
    kind,
    kind,
    'قلبية',
    'المنصور',
    lat,
    lng,
    'B',
    100,
  ];
}

/** By turns: two common names; a name with a word that nobody has, or with the inside of a word. */
function queryOf(n: number): string {
  if (n % 2 === 0) return `${given(n * 7)} ${family(n * 3)}`;
  return n % 4 === 1 ? `${family(n * 7)} زخرف` : `${family(n * 5).slice(3)} ${given(n * 11)}ي`;
}

/**
 * With 400 times this takes index 380 of the sorted copy; an empty list gives NaN.
 */
const p95 = (times: readonly number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN;

export async function figures(): Promise<Figure[]> {
  const vault = await openVault();
  // The cursor is simply the number of the next row as text, and more turns false once the page
  // reaches CLIENTS.
  async function fetchPage(since: string) {
    const from = Number(since);
    const rows = Array.from({ length: DIR_PAGE }, (_, n) => rowOf(from + n));
    return { cursor: String(from + DIR_PAGE), rows, gone: [], more: from + DIR_PAGE < CLIENTS };
  }
  const directory = createDirectory({ ...vault, fetchPage, breathe: async () => undefined });
  const start = performance.now();
  await directory.syncClientDirectory();
  const pulled = performance.now() - start;
  await directory.warmDirectory();
  if (directory.directorySize() !== CLIENTS) throw new Error('the directory is not whole');

  // It has two placeholders, so every query must fold to exactly two words. A pattern that begins
  // with % leaves an ordinary index no prefix to seek by.
  const scan = 'SELECT * FROM client_dir WHERE fold LIKE ? AND fold LIKE ? LIMIT 400';
  const plain: number[] = [];
  const ours: number[] = [];
  let few = 0;
  for (let n = 0; n < QUERIES; n++) {
    const text = queryOf(n);
    const patterns = foldForSearch(text)
      .split(' ')
      .map((word) => `%${word}%`);
    plain.push(timeOf(() => void vault.getDb().all(scan, patterns)));
    // Counts the queries with fewer than 10 hits while timing them.
    ours.push(timeOf(() => void (directory.searchDirectory(text, { near: NEAR, limit: 80 }).length < 10 && few++)));
  }
  // For 400 queries the count must lie between 160 and 240.
  if (few < QUERIES * 0.4 || few > QUERIES * 0.6)
    throw new Error(`${few} of ${QUERIES} queries have few hits, not half`);
  return [
    { label: 'pull 50,000 clients', value: pulled, unit: 'ms' },
    ...pair(
      'ms',
      ['two words by a plain scan, median', "by the directory's search, median"],
      [median(plain), median(ours)],
    ),
    ...pair('ms', ['two words by a plain scan, p95', "by the directory's search, p95"], [p95(plain), p95(ours)]),
  ];
}
