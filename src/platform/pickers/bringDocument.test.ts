import { beforeEach, expect, test, vi } from 'vitest';

import { bringDocument } from './bringDocument';

/** What the cache holds, by address. */
const cache = vi.hoisted(() => new Map<string, string>());
const PIPE = 'content://drive/document/1';
const ODD = 'content://odd/document/3';

vi.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  File: class {
    readonly uri: string;
    readonly parentDirectory = { create: () => undefined };
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    get size() {
      return cache.get(this.uri)?.length ?? 0;
    }
    async copy(to: { uri: string }) {
      if (this.uri === ODD) cache.set(to.uri, 'by f');
      if (this.uri === ODD) throw new Error('no descriptor');
      cache.set(to.uri, this.uri === PIPE ? '' : 'by file');
    }
  },
}));
vi.mock('expo-file-system/legacy', () => ({
  copyAsync: async ({ to }: { to: string }) => void cache.set(to, 'by stream'),
}));
beforeEach(() => cache.clear());

test.each([
  ['content://phone/document/2', 'إجازة.pdf', 'by file'],
  [PIPE, 'scan.v2.PDF', 'by stream'],
  [ODD, 'a.pdf', 'by stream'],
])('%s comes whole, and keeps its ending', async (source, name, content) => {
  const uri = await bringDocument(source, name);
  expect(uri).toMatch(/^file:\/\/\/cache\/DocumentPicker\/[\w-]+\.pdf$/i);
  expect([...cache]).toEqual([[uri, content]]);
});
