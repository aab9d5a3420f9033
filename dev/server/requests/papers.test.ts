/*
 * Runs the app's document and signature code against the development server, with test versions of
 * the printer and the pickers. The first test works on appendReceipts alone; the next two load the
 * documents that the papers area seeds, first with a printer that yields a real PDF and then with
 * the usual one. The last follows a signature from drawing or photo to saving and reading back.
 * All tests share one signed-in app, so what is saved stays, while injected faults and mocks are
 * undone between tests.
 */
import { PDFDocument } from '@cantoo/pdf-lib';
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { loadSignedDocumentPdf } from '@/features/documents/data/loadDocument';
import { photographSignature, signatureWrite } from '@/features/documents/data/saveSignature';
import { appendReceipts } from '@/features/documents/model/appendReceipts';
import { readSignature } from '@/features/documents/signature';
import { files } from '@/platform/files/files';
import { pickers } from '@/platform/pickers/pickers.node';
import { printed, printer } from '@/platform/print/printer.node';

import { samplePdf } from '../core/samplePdf';
import { samplePhoto } from '../core/samplePhoto';
import { signedInApp } from '../signedInApp';
import { LOCKED_PDF, PROTECTED_PDF, TAXI_JPEG } from './sampleReceipts';

const { controls, stop } = await signedInApp(1000);
beforeEach(() => controls.clearFaults());
afterEach(() => vi.restoreAllMocks());
afterAll(stop);

const pdf = (bytes: Uint8Array) => ({ mime: 'application/pdf', bytes });

test('receipts stand behind the document, and those that cannot be read are counted', async () => {
  // Of the seven receipts three are skipped. The six pages are one for the paper, one for each
  // photo, two for the PDF split at the form feed, and one for the other receipt that can be read.
  const paper = samplePdf('Approval 204');
  const { bytes, skipped } = await appendReceipts(paper, [
    { mime: 'image/jpeg', bytes: TAXI_JPEG },
    { mime: 'image/png', bytes: samplePhoto(1) },
    pdf(samplePdf('first night\fsecond night')),
    pdf(PROTECTED_PDF),
    pdf(LOCKED_PDF),
    pdf(new Uint8Array(40)),
    { mime: 'image/gif', bytes: TAXI_JPEG },
  ]);
  expect([(await PDFDocument.load(bytes)).getPageCount(), skipped]).toEqual([6, 3]);
  // latin1 turns each byte into one character, so words can be searched for in the binary file.
  // This works only while the page text stands uncompressed in it.
  const text = Buffer.from(bytes).toString('latin1');
  for (const words of ['Approval 204', 'first night', 'second night', 'Hotel Babylon']) expect(text).toContain(words);

  // Without receipts the very same array comes back, not a rewritten copy. A paper that is itself
  // unreadable rejects, whereas an unreadable receipt is only counted.
  const alone = await appendReceipts(paper, []);
  expect(alone.bytes).toBe(paper);
  await expect(appendReceipts(new Uint8Array(9), [pdf(paper)])).rejects.toThrow();
});

async function allDocuments() {
  // Request ids start at 9100 and grow with the number of requests, so this tries signed-9100 to
  // signed-9159. Ids without a document do not answer with an object and are filtered out.
  const found = await Promise.all(Array.from({ length: 60 }, (_, at) => loadSignedDocumentPdf(`signed-${9100 + at}`)));
  return found.filter((each) => typeof each === 'object');
}

test('a receipt that arrives damaged is missing in its document, and counted', async () => {
  // Receipts can only be appended to a real PDF, so the printer is made to deliver one here.
  vi.spyOn(printer, 'toPdf').mockImplementation(async () => {
    files.write('cache/Print/real.pdf', samplePdf('Approval'));
    return files.uri('cache/Print/real.pdf');
  });
  // A count of 0 is falsy and becomes an empty list, so only documents that miss something remain.
  const missing = async () => (await allDocuments()).flatMap(({ missingReceipts }) => missingReceipts || []);
  expect(await missing()).toEqual([]);
  // Only the first download is damaged and later ones go through as usual, hence a single document
  // with a count of 1.
  vi.spyOn(files, 'download').mockImplementationOnce(async (_, path) => files.write(path, new Uint8Array(40)));
  expect(await missing()).toEqual([1]);
});

test('a document that takes no receipts is shown all the same', async () => {
  // the printer of the tests makes no real PDF
  const documents = await allDocuments();
  // With no real PDF to append to, each document misses all its receipts: three for 204, one for
  // 206, none for the two leaves.
  expect(documents.map(({ documentNo, missingReceipts }) => [documentNo, missingReceipts])).toEqual([
    ['203', 0],
    ['204', 3],
    ['205', 0],
    ['206', 1],
  ]);
  expect(printed.at(-1)?.html).toContain('data:image/svg+xml;base64,');
  controls.fail({ path: '/signed-documents/*', drop: 'before', times: 0 });
  expect(await loadSignedDocumentPdf('signed-1')).toBe('offline');
});

test('a signature is drawn or photographed, and only a whole one is kept', async () => {
  const drawing = {
    strokes: [
      [10, 20, 15.5, 22],
      [30, 40],
    ],
    width: 320,
    height: 180,
  };
  const save = async (body: object) => (await createSender()(signatureWrite(body))).kind;
  const draw = (strokes = drawing.strokes) => save({ source: 'drawn', ...drawing, strokes });
  expect(await draw()).toBe('done');
  const saved = await readSignature();
  // A missing or unknown signature becomes empty text, so the next expectation fails plainly.
  // Otherwise everything up to the comma is cut off and the base64 after it is decoded.
  const svg = atob(saved && saved !== 'unknown' ? saved.uri.replace(/.*,/, '') : '');
  // A stroke is a flat list of x and y, so four numbers make two points, written with one decimal.
  expect(svg).toContain('<path d="M10.0 20.0L15.5 22.0"/>');
  // A lone point is refused as a whole signature, though the drawing above may hold one beside a
  // longer stroke. The next case is refused for an x of 999 on a width of 320.
  expect(await draw([[10, 20]])).toBe('refused');
  expect(await draw([[10, 20, 999, 20]])).toBe('refused');
  // The fault has to hold for both the write and the read below, until clearFaults. A lost write
  // is 'unsure', not 'refused', since no answer came back.
  controls.fail({ path: '/hr/signature', drop: 'before', times: 0 });
  expect(await draw()).toBe('unsure');
  expect(await readSignature()).toBe('unknown');
  controls.clearFaults();

  files.write('cache/signature.jpg', TAXI_JPEG);
  pickers.choice = [{ uri: files.uri('cache/signature.jpg'), mime: 'image/jpeg', size: null, name: null }];
  const photo = await photographSignature('library');
  expect(typeof photo === 'object' && photo && (await save(photo.body))).toBe('done');
  expect(await readSignature()).toMatchObject({ uri: `data:image/jpeg;base64,${TAXI_JPEG.toString('base64')}` });
  pickers.choice = [];
  expect(await photographSignature('library')).toBeNull();
  pickers.cameraAllowed = false;
  expect(await photographSignature('camera')).toBe('refused');
  // The pickers are shared, so the permission is put back for whatever uses the camera next.
  pickers.cameraAllowed = true;
});
