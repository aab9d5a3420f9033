// What outlives a start of the app: files, stores, databases, and the way to the servers.
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import * as fs from 'node:fs';
import path from 'node:path';

import type { Database, SqlValue } from '../../src/platform/db/port';
import { createDatabases } from '../../src/platform/db/wasm/engine';

const DATABASES = /^(file:\/\/)?\/files\/SQLite\//;
const nameOf = (uri: string) => uri.replace(DATABASES, '');
/** The browser's engine spells a key differently from SQLCipher. */
const respell = (text: string) => nameOf(text).replace(/x'([0-9a-f]{64,})'/i, 'raw:$1');

export async function createMachine(folder: string) {
  const databases = await createDatabases(new Map(), () => undefined);
  const connections: { name: string; database?: Database }[] = [];
  const database = (id: number, key?: string) =>
    (connections[id]!.database ??= databases.open(connections[id]!.name, key));
  const stores = new Map<string, Map<string, unknown>>();
  const broken = new Map<string, string>();
  const at = (uri: string) => path.join(folder, decodeURIComponent(new URL(uri).pathname));
  for (const root of ['files', 'cache']) fs.mkdirSync(path.join(folder, root), { recursive: true });

  return {
    /** From now on the stores throw this text when asked for this key. */
    breakKey: (key: string, text: string) => void broken.set(key, text),
    closeAll: () => connections.splice(0).forEach((connection) => connection.database?.close()),
    sqlOpen: (file: string) => connections.push({ name: nameOf(file) }) - 1,
    sqlClose(id: number) {
      connections[id]!.database?.close();
      delete connections[id]!.database;
    },
    sqlExec(id: number, sql: string) {
      const [, key] = /^PRAGMA key = "x'(\w+)'"/.exec(sql) ?? [];
      if (key) database(id, key);
      else database(id).exec(sql);
    },
    sqlRun(id: number, sql: string, params: SqlValue[]) {
      const given = sql.startsWith('ATTACH') ? (params as string[]).map(respell) : params;
      return { rows: database(id).all(sql, given), changes: database(id).first('SELECT changes() n')?.['n'] };
    },
    kept(id: string, action: 'get' | 'set' | 'has' | 'delete' | 'clear' | 'keys', key: string, value: unknown) {
      if (broken.has(key)) throw new Error(broken.get(key));
      const store = stores.get(id) ?? stores.set(id, new Map()).get(id)!;
      return action === 'keys' ? [...store.keys()] : store[action](key, value);
    },
    fileInfo(uri: string) {
      if (DATABASES.test(uri)) {
        return databases.exists(nameOf(uri)) ? { isDirectory: false, size: databases.size(nameOf(uri)) } : null;
      }
      const found = fs.statSync(at(uri), { throwIfNoEntry: false });
      return found && { isDirectory: found.isDirectory(), size: found.size };
    },
    fileCreate: (uri: string) => void fs.mkdirSync(at(uri), { recursive: true }),
    fileDelete: (uri: string) =>
      DATABASES.test(uri) ? databases.delete(nameOf(uri)) : fs.rmSync(at(uri), { recursive: true }),
    fileMove: (from: string, to: string) =>
      DATABASES.test(from) ? databases.rename(nameOf(from), nameOf(to)) : fs.renameSync(at(from), at(to)),
    fileList: (uri: string) =>
      fs
        .readdirSync(at(uri), { withFileTypes: true })
        .map((one) => ({ uri: uri + one.name, isDirectory: one.isDirectory() })),
    fileWrite: (uri: string, content: string | Uint8Array) => fs.writeFileSync(at(uri), content),
    fileRead: (uri: string, as?: BufferEncoding) =>
      as ? fs.readFileSync(at(uri), as) : new Uint8Array(fs.readFileSync(at(uri))),
    /** Stands for every packaged or printed file. */
    asset() {
      fs.writeFileSync(at('file:///cache/asset'), '%PDF-1.4');
      return 'file:///cache/asset';
    },
    random: (count: number) => new Uint8Array(randomBytes(count)),
    uuid: () => randomUUID(),
    sha256: (bytes: Uint8Array) => new Uint8Array(createHash('sha256').update(bytes).digest()),
    encode: (text: string) => new TextEncoder().encode(text),
    decode: (bytes: Uint8Array) => new TextDecoder().decode(bytes),
    atob: (text: string) => atob(text),
    btoa: (text: string) => btoa(text),
  };
}
