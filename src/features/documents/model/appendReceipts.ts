export interface ReceiptFile {
  readonly bytes: Uint8Array;
  readonly mime: string;
}

/** A4 in points, and the box that a picture is fitted into. */
const PAGE = { width: 595, height: 842 };
const BOX = { width: 515, height: 762 };

/** Puts the receipts behind a PDF. One that cannot be read is left out and counted. Throws when the PDF itself cannot. */
export async function appendReceipts(
  pdf: Uint8Array,
  receipts: readonly ReceiptFile[],
): Promise<{ readonly bytes: Uint8Array; readonly skipped: number }> {
  if (receipts.length === 0) return { bytes: pdf, skipped: 0 };
  // 600 kB that only a document with receipts needs
  const { ParseSpeeds, PDFDocument } = await import('@cantoo/pdf-lib');
  // the empty password opens a file that is only protected against changes: read as it is, its pages would be blank
  const open = (bytes: Uint8Array) =>
    PDFDocument.load(bytes, { parseSpeed: ParseSpeeds.Fastest, password: '', updateMetadata: false });
  const whole = await open(pdf);

  async function addPages(bytes: Uint8Array): Promise<void> {
    const receipt = await open(bytes);
    const pages = await whole.copyPages(receipt, receipt.getPageIndices());
    if (pages.length === 0) throw new Error('no pages');
    for (const page of pages) whole.addPage(page);
  }

  async function addPicture({ bytes, mime }: ReceiptFile): Promise<void> {
    const picture = await (mime === 'image/png' ? whole.embedPng(bytes) : whole.embedJpg(bytes));
    const { width, height } = picture.scale(Math.min(BOX.width / picture.width, BOX.height / picture.height, 1));
    const page = whole.addPage([PAGE.width, PAGE.height]);
    page.drawImage(picture, { x: (PAGE.width - width) / 2, y: (PAGE.height - height) / 2, width, height });
  }

  let skipped = 0;
  for (const receipt of receipts) {
    try {
      if (receipt.mime === 'application/pdf') await addPages(receipt.bytes);
      else if (/^image\/(jpeg|png)$/.test(receipt.mime)) await addPicture(receipt);
      else skipped += 1;
    } catch {
      skipped += 1;
    }
  }
  // the library would otherwise wait for a timer after every 50 objects
  return { bytes: await whole.save({ objectsPerTick: Infinity }), skipped };
}
