import { expect, test, vi } from 'vitest';

import { FILE_MAX_BYTES } from '@/core/feature/fileError';
import { fitWithin } from '@/platform/images/fitWithin';
import { createPickers } from '@/platform/pickers/pickers.node';
import type { ChosenFile } from '@/platform/pickers/port';

import { createAttachPorts, TASK_FILE_MIMES } from './attachPorts';
import { pickAttachment } from './pickAttachment';

/** A phone on which the user chooses `choice`, and whose JPEGs have the size that `jpeg` says for a quality. */
function phone(choice: Partial<ChosenFile>[] = [], jpeg: (quality: number) => number = () => 8) {
  const sizes = new Map<string, number>();
  const store = (bytes: number) => {
    const uri = `cache:${sizes.size}`;
    sizes.set(uri, bytes);
    return uri;
  };
  const files = { cacheUri: () => 'cache:', sizeOfUri: (uri: string) => sizes.get(uri) ?? null };
  const pickers = createPickers();
  pickers.choice = choice.map((file) => ({ uri: store(5), mime: null, size: null, name: null, ...file }));
  const toJpeg = vi.fn(async (_uri: string, _edge: number, quality: number) => ({
    uri: store(jpeg(quality)),
    width: 4,
    height: 3,
  }));
  return { pickers, toJpeg, ...createAttachPorts({ pickers, images: { toJpeg }, files }) };
}

test.each([
  [4000, 3000, 2048, { width: 2048, height: 1536 }],
  [2001, 3001, 1024, { width: 683, height: 1024 }],
  [1000, 800, 2048, null],
])('a picture of %i by %i within %i', (width, height, edge, size) =>
  expect(fitWithin({ width, height }, edge)).toEqual(size),
);

test('a picked file tells what the picker keeps to itself', async () => {
  const { realAttachPorts, realPhotoPorts, pickers } = phone([{ name: 'a.jpg' }, { mime: 'image/png', size: 9 }]);
  expect(await realAttachPorts.library({ square: true })).toMatchObject({ mime: 'image/jpeg', size: 5, name: 'a.jpg' });
  expect(await realPhotoPorts.libraryMany(-1)).toMatchObject([{ size: 5 }, { mime: 'image/png', size: 9 }]);
  expect(pickers.opened).toEqual([
    ['photos', { square: true, limit: 1 }],
    ['photos', { limit: 1 }],
  ]);
  pickers.cameraAllowed = false;
  expect([await realAttachPorts.camera(), pickers.opened.length]).toEqual([null, 2]);
});

const [PDF, XLSX, XLS] = TASK_FILE_MIMES;
test.each([
  ['plan.XLS', 'application/octet-stream', XLS],
  ['plan.xlsx', null, XLSX],
  ['notes.txt', PDF, PDF],
  ['notes.txt', 'text/plain', undefined],
  [null, null, undefined],
])('a task file called %s of the type %s', async (name, mime, taken) => {
  const { pickTaskFile } = phone([{ name, mime }]);
  expect((await pickTaskFile())?.mime).toBe(taken);
});

test('without a picker of documents there is none to choose', async () => {
  const { canPickPdf, pickTaskFile, realAttachPorts, pickers } = phone([{ mime: PDF }]);
  pickers.documents = false;
  expect([canPickPdf(), await pickTaskFile(), await realAttachPorts.pdf()]).toEqual([false, null, null]);
  pickers.hasDocuments = () => {
    throw new Error('no such module');
  };
  expect([canPickPdf(), pickers.opened]).toEqual([false, []]);
});

test.each([
  ['pdf', { mime: PDF, size: FILE_MAX_BYTES }, PDF],
  ['pdf', { mime: 'application/x-pdf', name: 'a.pdf' }, 'file_type'],
  ['pdf', { mime: PDF, size: FILE_MAX_BYTES + 1 }, 'file_size'],
  ['pdf', { mime: PDF, uri: 'file:///sdcard/a.pdf', size: 1 }, 'file_type'],
  ['camera', {}, 'image/jpeg'],
  ['library', { mime: 'video/mp4' }, 'file_type'],
] as const)('%s: %o gives %s', async (kind, file, expected) => {
  const { realAttachPorts, toJpeg } = phone([file]);
  const result = await pickAttachment(kind, realAttachPorts);
  expect(result.ok ? result.file.mime : result.error).toBe(expected);
  expect(toJpeg).toHaveBeenCalledTimes(expected === 'image/jpeg' ? 1 : 0);
});

test('a photo gets as much quality as fits, each time from the picked one', async () => {
  const tooBig = FILE_MAX_BYTES + 1;
  const fits = phone([{ uri: 'cache:photo', name: 'a.heic' }], (quality) => (quality > 0.6 ? tooBig : 7));
  expect(await pickAttachment('camera', fits.realAttachPorts)).toMatchObject({
    ok: true,
    file: { mime: 'image/jpeg', size: 7, name: 'a.heic' },
  });
  expect(fits.toJpeg.mock.calls).toEqual([
    ['cache:photo', 2048, 0.7],
    ['cache:photo', 2048, 0.55],
  ]);
  const never = phone([{}], () => tooBig);
  expect(await pickAttachment('library', never.realAttachPorts)).toEqual({ ok: false, error: 'file_size' });
  expect(never.toJpeg).toHaveBeenCalledTimes(4);
  expect(await pickAttachment('pdf', phone().realAttachPorts)).toEqual({ ok: false, error: 'cancelled' });
});
