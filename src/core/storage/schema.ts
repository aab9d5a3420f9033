import type { Database } from '@/platform/db/port';

/** The field force's own records, a table each, all with the same columns. */
export const LOCAL_TABLES = ['local_shifts', 'local_visits', 'local_planned_visits'] as const;
export type LocalTable = (typeof LOCAL_TABLES)[number];

/** Tables with work that is not on the server yet; each row names the employee who did it. */
export const WORK_TABLES = ['sync_outbox', 'local_files', ...LOCAL_TABLES] as const;

const localTable = (name: LocalTable) => `
  CREATE TABLE ${name} (
    id TEXT PRIMARY KEY NOT NULL,
    server_id TEXT,
    data TEXT NOT NULL,
    sync_status TEXT NOT NULL,
    updated_at TEXT NOT NULL,
    owner_id TEXT
  );
  CREATE INDEX ${name}_newest ON ${name} (owner_id, updated_at DESC);`;

const WORK = `
  CREATE TABLE sync_outbox (
    id TEXT PRIMARY KEY NOT NULL,
    entity TEXT NOT NULL,
    operation TEXT NOT NULL,
    client_uuid TEXT NOT NULL,
    depends_on TEXT,
    payload TEXT NOT NULL,
    status TEXT NOT NULL,
    attempt_count INTEGER NOT NULL DEFAULT 0,
    last_error TEXT,
    created_at TEXT NOT NULL,
    updated_at TEXT NOT NULL,
    owner_id TEXT,
    kind TEXT NOT NULL DEFAULT 'legacy',
    expires_at TEXT,
    seq INTEGER NOT NULL,
    next_attempt_at TEXT,
    conflict_json TEXT,
    result_json TEXT,
    superseded_by TEXT
  );
  CREATE INDEX sync_outbox_seq ON sync_outbox (seq);
  CREATE INDEX sync_outbox_status ON sync_outbox (owner_id, status);
  ${LOCAL_TABLES.map(localTable).join('')}
  CREATE TABLE local_files (
    id TEXT PRIMARY KEY NOT NULL,
    outbox_id TEXT,
    kind TEXT NOT NULL,
    local_uri TEXT NOT NULL,
    remote_path TEXT,
    size INTEGER NOT NULL DEFAULT 0,
    status TEXT NOT NULL,
    created_at TEXT NOT NULL,
    owner_id TEXT
  );
  CREATE TABLE sync_state (
    domain TEXT PRIMARY KEY NOT NULL,
    last_pulled_at TEXT,
    cursor TEXT
  );`;

const VAULT = `
  ALTER TABLE sync_state ADD COLUMN epoch INTEGER;
  CREATE TABLE vault_items (
    collection TEXT NOT NULL,
    id TEXT NOT NULL,
    owner_id TEXT NOT NULL,
    version INTEGER NOT NULL DEFAULT 0,
    updated_at TEXT,
    data TEXT NOT NULL,
    PRIMARY KEY (collection, id, owner_id)
  );
  CREATE INDEX vault_items_newest ON vault_items (owner_id, collection, updated_at DESC, id);
  CREATE TABLE vault_bootstrap (
    owner_id TEXT PRIMARY KEY NOT NULL,
    etag TEXT,
    body TEXT NOT NULL,
    server_time TEXT,
    grace_len_ms INTEGER,
    received_at TEXT NOT NULL
  );
  CREATE TABLE vault_files (
    id TEXT PRIMARY KEY NOT NULL,
    owner_id TEXT NOT NULL,
    purpose TEXT NOT NULL,
    source_kind TEXT,
    source_ref TEXT,
    state TEXT NOT NULL,
    priority INTEGER NOT NULL DEFAULT 0,
    keep_offline INTEGER NOT NULL DEFAULT 0,
    mime TEXT,
    size INTEGER NOT NULL DEFAULT 0,
    bytes_stored INTEGER NOT NULL DEFAULT 0,
    sha256 TEXT,
    server_file_id TEXT,
    server_updated_at TEXT,
    server_created_at TEXT,
    created_at TEXT NOT NULL,
    last_opened_at TEXT
  );
  CREATE INDEX vault_files_source ON vault_files (owner_id, purpose, source_kind, source_ref);
  CREATE TABLE vault_file_chunks (
    file_id TEXT NOT NULL,
    chunk_index INTEGER NOT NULL,
    data BLOB NOT NULL,
    PRIMARY KEY (file_id, chunk_index)
  );
  CREATE TABLE vault_read_cache (
    owner_id TEXT NOT NULL,
    key TEXT NOT NULL,
    bytes INTEGER NOT NULL,
    received_at TEXT NOT NULL,
    used_at TEXT NOT NULL,
    body TEXT NOT NULL,
    PRIMARY KEY (owner_id, key)
  );
  CREATE INDEX vault_read_cache_used ON vault_read_cache (owner_id, used_at);
  CREATE TABLE vault_payslips (
    id TEXT PRIMARY KEY NOT NULL,
    owner_id TEXT NOT NULL,
    period TEXT,
    revision INTEGER,
    body TEXT NOT NULL
  );`;

/** SQL over the record of a local row. A query uses its index only when it says the very same. */
export const LOCAL_IS_OPEN = `CASE WHEN json_valid(data) THEN data ->> 'ended_at' IS NULL END`;
export const LOCAL_CLIENT = `CASE WHEN json_valid(data) THEN data ->> 'client_id' END`;

/** Starting a visit must not read the visits of a week without a network. */
const FIELD_INDEXES = `
  CREATE INDEX local_visits_server ON local_visits (server_id);
  CREATE INDEX local_visits_open ON local_visits (owner_id, updated_at DESC) WHERE ${LOCAL_IS_OPEN};
  CREATE INDEX local_visits_client ON local_visits (owner_id, ${LOCAL_CLIENT});`;

/** A database counts how many of these it has run. Phones have run them, so one is only ever added at the end. */
export const MIGRATIONS: readonly string[] = [WORK, VAULT, FIELD_INDEXES];

export function schemaVersion(db: Database): number {
  return db.first<{ user_version: number }>('PRAGMA user_version')?.user_version ?? 0;
}

export function runMigrations(db: Database, scripts = MIGRATIONS): void {
  // so that deleted files can give their room back to the phone; it must be said before the first table
  if (schemaVersion(db) === 0) db.exec('PRAGMA auto_vacuum = INCREMENTAL');
  for (let version = schemaVersion(db); version < scripts.length; version++) {
    db.transaction(() => db.exec(`${scripts[version]}; PRAGMA user_version = ${version + 1}`));
  }
}
