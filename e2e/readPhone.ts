import type { Page } from 'playwright-core';

import { VAULT_DB_NAME } from '../src/core/storage/databaseFiles';
import { createDatabases } from '../src/platform/db/wasm/engine';
import { createFile, type MemoryFiles } from '../src/platform/db/wasm/memory-files';

const textOf = (bytes: Uint8Array) => Buffer.from(bytes).toString();

/** What the page's storage holds: its own texts, and the blocks of databases and files. */
const READ_STORES = `(async () => {
  const done = (request) => new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
  const base64 = (bytes) => {
    let text = '';
    for (let at = 0; at < bytes.length; at += 8192) text += String.fromCharCode(...bytes.subarray(at, at + 8192));
    return btoa(text);
  };
  const blocks = (await done(indexedDB.open('databases'))).transaction('blocks').objectStore('blocks');
  const [keys, parts] = await Promise.all([done(blocks.getAllKeys()), done(blocks.getAll())]);
  const cached = await Promise.all((await caches.keys()).map(async (name) => {
    const cache = await caches.open(name);
    return Promise.all((await cache.keys()).map(async (ask) => ask.url + (await (await cache.match(ask)).text())));
  }));
  return {
    own: { ...localStorage, ...sessionStorage },
    cached: JSON.stringify(cached),
    databases: (await indexedDB.databases()).map(({ name }) => name),
    blocks: keys.map(([name], at) => [name, base64(parts[at])]),
  };
})()`;

interface Stores {
  own: Record<string, string>;
  cached: string;
  databases: string[];
  blocks: [name: string, bytes: string][];
}

/** Everything that whoever holds the phone could read, by place, with the database opened by the key that lies beside it. */
export async function readPhone(page: Page): Promise<Record<string, string>> {
  const { own, cached, databases, blocks } = await page.evaluate<Stores>(READ_STORES);
  const files: MemoryFiles = new Map();
  for (const name of new Set(blocks.map((block) => block[0]))) {
    const parts = blocks.filter((block) => block[0] === name).map(([, bytes]) => Buffer.from(bytes, 'base64'));
    files.set(name, createFile(new Uint8Array(Buffer.concat(parts))));
  }
  const plain = [...files].map(([name, { bytes }]) => name + textOf(bytes)).join('\n');
  const key = JSON.parse(own['secure/tarvo.vault-key.v1'] ?? '{}') as { dbKey?: string };
  let rows = '';
  if (key.dbKey && files.has(VAULT_DB_NAME)) {
    const vault = (await createDatabases(files, () => undefined)).open(VAULT_DB_NAME, key.dbKey);
    const tables = vault.all<{ name: string }>("SELECT name FROM sqlite_schema WHERE type = 'table'");
    rows = tables
      .flatMap(({ name }) => vault.all(`SELECT * FROM "${name}"`))
      .flatMap((row) => Object.values(row))
      .map((value) => (value instanceof Uint8Array ? textOf(value) : String(value)))
      .join('\n');
    vault.close();
  }
  return { own: JSON.stringify(own), cached, files: plain + databases.join('\n'), rows };
}
