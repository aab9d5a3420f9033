import { expect, test } from 'vitest';

import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';

import { plainName, realExportPorts, shareChecked } from './exportPorts';

const BYTES = new TextEncoder().encode('abc');
const FILE = {
  url: 'https://files.example/1',
  sha256: 'BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD',
  name: '../../vault.db',
  mime: 'text/csv',
};

test.each([
  ['shared', {}, true, [`${PAPERS_FOLDER}/vault.db`]],
  ['failed', { sha256: '00' }, true, []],
  ['failed', { url: 'file:///etc/passwd' }, true, []],
  ['closed', {}, false, []],
])('%s: %o', async (outcome, change, isOpen, wanted) => {
  const shared: FilePath[] = [];
  const ports = {
    ...realExportPorts(() => true),
    open: () => isOpen,
    download: async () => BYTES,
    share: async (file: FilePath) => void shared.push(file),
  };
  expect([await shareChecked(ports, { ...FILE, ...change }), shared, shared.filter(files.exists)]).toEqual([
    outcome,
    wanted,
    [],
  ]);
});

test('nothing is shared while nobody has the app open, and a name of dots is none', () => {
  expect(realExportPorts(() => true).open()).toBe(false);
  expect([plainName('sales.xlsx', '..', 'a/b', null), plainName('sales.xlsx', 'Q4 (2).xlsx')]).toEqual([
    'sales.xlsx',
    'Q4 (2).xlsx',
  ]);
});
