import { orElse } from '@/core/async/quietly';
import { recordOf } from '@/core/feature/parse';
import { isBffError } from '@/core/net/BffError';
import { createSyncState } from '@/core/storage/syncState';
import { isoTime, type Vault } from '@/core/storage/vault';
import type { Database } from '@/platform/db/port';

import { createThrottle } from '../book/throttle';
import { readSheets, type Sheets } from './foldScan';
import { type DirectoryHit, search, type SearchOptions } from './search';
import { clientOfRow, deleteRows, type DirectoryClient, type DirectoryRow, ensureSchema, upsertRows } from './table';

const DIR_DOMAIN = 'client_dir';
export const DIR_PAGE = 5000;
export const DIR_MIN_AGE_MS = 1_800_000;
const MOST_PAGES = 40;
/** Written in one go. A whole page would hold the screen for half a second. */
const ROWS_A_BATCH = 300;

interface Ports extends Pick<Vault, 'getDb' | 'vaultWritable' | 'owner' | 'now'> {
  /** The changes since the cursor, `DIR_PAGE` at most. */
  fetchPage(since: string): Promise<unknown>;
  breathe(): Promise<void>;
}

interface Opened {
  readonly db: Database;
  readonly hasWordIndex: boolean;
  sheets: Sheets | null;
  reading: Promise<void> | null;
}

function parsePage(body: unknown) {
  const { cursor, rows, gone, more } = recordOf(body);
  return typeof cursor === 'string' && Array.isArray(rows) && Array.isArray(gone)
    ? { cursor, rows: rows as unknown[], gone: gone as unknown[], more: more === true }
    : null;
}
type Page = NonNullable<ReturnType<typeof parsePage>>;

/** The phone's copy of the company's clients. Without an encrypted database it is empty, and no read fails. */
export function createDirectory(ports: Ports) {
  const { getSyncState, setSyncState } = createSyncState(ports);
  const throttle = createThrottle(DIR_MIN_AGE_MS, ports.now);
  let opened: Opened | null = null;

  function open(): Opened | null {
    if (!ports.vaultWritable()) return null;
    const db = ports.getDb();
    if (opened?.db !== db) opened = { db, hasWordIndex: ensureSchema(db), sheets: null, reading: null };
    return opened;
  }

  function read<Result>(work: (directory: Opened) => Result, otherwise: Result): Result {
    return orElse(() => {
      const directory = open();
      return directory ? work(directory) : otherwise;
    }, otherwise);
  }

  /** Brings the names into memory, between frames. Until then, and after every change, SQL does the scan. */
  function warm(directory: Opened): Promise<void> {
    const isWanted = () => directory.reading === reading && opened === directory;
    const reading: Promise<void> =
      directory.reading ??
      readSheets(directory.db, () => ports.breathe().then(isWanted))
        .catch(() => null)
        .then((sheets) => void (isWanted() && (directory.sheets = sheets)));
    directory.reading = reading;
    return reading;
  }

  function write(directory: Opened, work: (db: Database) => void): void {
    directory.sheets = directory.reading = null;
    directory.db.transaction(() => work(directory.db));
  }

  /** The cursor moves last: a page that was cut short is fetched again, which does no harm. */
  async function applyPage(directory: Opened, { rows, gone, cursor }: Page, isCurrent: () => boolean) {
    for (let at = 0; at < rows.length; at += ROWS_A_BATCH) {
      write(directory, (db) => upsertRows(db, rows.slice(at, at + ROWS_A_BATCH)));
      await ports.breathe();
      if (!isCurrent()) return false;
    }
    if (gone.length > 0) write(directory, (db) => deleteRows(db, gone));
    setSyncState(DIR_DOMAIN, { cursor, lastPulledAt: isoTime(ports.now()) });
    return true;
  }

  async function pull(directory: Opened, from: string): Promise<boolean> {
    const owner = ports.owner();
    const isCurrent = () => ports.owner() === owner && ports.vaultWritable() && ports.getDb() === directory.db;
    try {
      for (let [cursor, pages] = [from, 0]; pages < MOST_PAGES; pages++) {
        const page = parsePage(await ports.fetchPage(cursor));
        if (!page || !isCurrent()) return false;
        // from the start the server names nothing as gone, and rows may be left from another account
        if (cursor === '') write(directory, (db) => db.run('DELETE FROM client_dir'));
        if (!(await applyPage(directory, page, isCurrent))) return false;
        if (!page.more) break;
        cursor = page.cursor;
      }
      return true;
    } catch (error) {
      if (!isBffError(error)) console.warn('[client-directory] sync failed', error);
      return false;
    }
  }

  return {
    /** Answers whether it came to the last page, or to as many as one pull takes. */
    async syncClientDirectory({ force = false } = {}): Promise<boolean> {
      const directory = ports.owner() ? read((it) => it, null as Opened | null) : null;
      if (!directory) return false;
      const state = orElse(() => getSyncState(DIR_DOMAIN), null);
      const doneAt = Date.parse(state?.last_pulled_at ?? '');
      return throttle(() => pull(directory, state?.cursor ?? ''), { force, doneAt });
    },
    /** Makes the next search a quick one. */
    warmDirectory: (): Promise<void> => read(warm, Promise.resolve()),
    directoryReady: (): boolean => read(({ db }) => Boolean(db.first('SELECT 1 FROM client_dir LIMIT 1')), false),
    directorySize: (): number =>
      read(({ db }) => db.first<{ n: number }>('SELECT count(*) AS n FROM client_dir')?.n ?? 0, 0),
    directoryClient: (id: string): DirectoryClient | null =>
      read(({ db }) => {
        const row = db.first<DirectoryRow>('SELECT * FROM client_dir WHERE id = ?', [id.toLowerCase()]);
        return row ? clientOfRow(row) : null;
      }, null),
    searchDirectory: (text: string, options: SearchOptions = {}): DirectoryHit[] =>
      read((directory) => {
        if (text) void warm(directory);
        return search(directory, text, options);
      }, []),
  };
}
