import { beforeEach, expect, test } from 'vitest';

import { createMemoryVault } from './memoryVault';
import { sha256Hex } from './randomValues';
import { CHUNK_SIZE, createVaultFiles, VIEW_DIR_NAME } from './vaultFiles';
import { createVaultFilesHold } from './vaultFilesHold';

let phone: ReturnType<typeof createMemoryVault>;
let vaultFiles: ReturnType<typeof createVaultFiles>;
beforeEach(() => {
  phone = createMemoryVault();
  vaultFiles = createVaultFiles(phone.vault, phone.files);
});
const plainCopies = () => phone.files.list(`cache/${VIEW_DIR_NAME}`);

test('a file is the sum of its chunks, also when one arrives twice', async () => {
  const { id } = vaultFiles.createFileRow({ owner: '7', purpose: 'library', state: 'partial' });
  vaultFiles.appendChunk(id, 1, new Uint8Array([3]));
  vaultFiles.appendChunk(id, 0, new Uint8Array([1, 2]));
  vaultFiles.appendChunk(id, 1, new Uint8Array([4, 5]));
  expect(vaultFiles.getFile(id)).toMatchObject({ bytes_stored: 4, state: 'partial', keep_offline: 0 });
  expect([...vaultFiles.readAllBytes(id)]).toEqual([1, 2, 4, 5]);
  expect(await vaultFiles.sha256Of(id)).toBe(await sha256Hex(new Uint8Array([1, 2, 4, 5])));
  vaultFiles.updateFile(id, { state: 'complete', sha256: null, size: undefined });
  vaultFiles.updateFile(id, {});
  vaultFiles.clearChunks(id);
  expect(vaultFiles.getFile(id)).toMatchObject({ bytes_stored: 0, state: 'complete' });
  vaultFiles.deleteFile(id);
  expect(vaultFiles.getFile(id)).toBeNull();
});

test('a file to send is copied in, and leaves the vault only until it is released', async () => {
  const bytes = new Uint8Array(CHUNK_SIZE + 1).fill(7);
  phone.files.write('documents/scan', bytes);
  const staged = vaultFiles.stageUpload(phone.files.uri('documents/scan'), { mime: 'image/jpeg', owner: '7' });
  expect(staged).toMatchObject({ size: bytes.length, bytes_stored: bytes.length, purpose: 'upload' });
  expect(phone.db.first('SELECT count(*) AS n FROM vault_file_chunks')).toEqual({ n: 2 });

  const copy = vaultFiles.writeTempCopy(staged.id);
  expect(await sha256Hex(await phone.files.readUri(copy.uri))).toBe(await sha256Hex(bytes));
  expect(plainCopies()).toEqual([expect.stringMatching(/^[0-9a-f-]{36}\.jpg$/)]);
  copy.release();
  copy.release();
  expect(plainCopies()).toEqual([]);
  vaultFiles.openForView(staged.id);
  vaultFiles.sweepViewTemp();
  expect(plainCopies()).toEqual([]);

  const roomTaken = () =>
    Number(phone.db.first('SELECT page_count * page_size AS n FROM pragma_page_count, pragma_page_size')?.n);
  const before = roomTaken();
  vaultFiles.deleteFile(staged.id);
  vaultFiles.reclaimSpace();
  expect(before - roomTaken()).toBeGreaterThanOrEqual(CHUNK_SIZE);
});

test('the vault files are held one at a time, in the order of asking', async () => {
  const hold = createVaultFilesHold();
  const release = await hold.acquireVaultFiles('switch');
  const order: string[] = [];
  const failing = hold.withVaultFiles('wipe', () => {
    order.push(`wipe under ${hold.vaultFilesHeldBy()}`);
    throw new Error('no');
  });
  const last = hold.withVaultFiles('switch', () => order.push(`then ${hold.vaultFilesHeldBy()}`));
  expect([hold.vaultFilesHeldBy(), order]).toEqual(['switch', []]);
  release();
  release();
  await expect(failing).rejects.toThrow('no');
  await last;
  release();
  expect([order, hold.vaultFilesHeldBy()]).toEqual([['wipe under wipe', 'then switch'], null]);
});
