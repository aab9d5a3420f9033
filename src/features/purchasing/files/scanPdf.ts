import { joinBytes } from '../data/multipart';

const PAGE_BOX = { width: 595, height: 842 };
const COLOR_SPACES = new Map([
  [1, 'DeviceGray'],
  [3, 'DeviceRGB'],
]);
/** Markers in the range of the frame headers that are something else. */
const NO_FRAME = new Set([0xc4, 0xc8, 0xcc]);

function jpegFacts(bytes: Uint8Array) {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  let at = 2;
  while (at + 9 < bytes.length && view.getUint8(at) === 0xff) {
    const marker = view.getUint8(at + 1);
    if (marker >= 0xc0 && marker <= 0xcf && !NO_FRAME.has(marker)) {
      const [height, width, colors] = [
        view.getUint16(at + 5),
        view.getUint16(at + 7),
        COLOR_SPACES.get(view.getUint8(at + 9)),
      ];
      if (height && width && colors) return { width, height, colors };
    }
    at += marker === 0xff ? 1 : 2 + view.getUint16(at + 2);
  }
  throw new Error('a scanned page is no JPEG');
}

/**
 * One page for each JPEG, in the picture's own shape. A PDF holds a JPEG as it is, so the file is written by hand: a
 * library for it would weigh half a megabyte.
 */
export function buildScanPdf(pages: readonly Uint8Array[]): Uint8Array {
  // 1 is the catalogue and 2 the list of pages; then a page, its drawing and its picture, three numbers each
  const numberOf = (page: number) => 3 + 3 * page;
  const objects = [
    ['<</Type/Catalog/Pages 2 0 R>>'],
    [`<</Type/Pages/Count ${pages.length}/Kids[${pages.map((_, page) => `${numberOf(page)} 0 R`).join(' ')}]>>`],
    ...pages.flatMap((jpeg, page) => {
      const { width, height, colors } = jpegFacts(jpeg);
      const scale = Math.min(PAGE_BOX.width / width, PAGE_BOX.height / height);
      const [w, h] = [width, height].map((side) => Number((side * scale).toFixed(3)));
      const drawing = `q ${w} 0 0 ${h} 0 0 cm /Scan Do Q`;
      const uses = `/Contents ${numberOf(page) + 1} 0 R/Resources<</XObject<</Scan ${numberOf(page) + 2} 0 R>>>>`;
      const picture = `/Width ${width}/Height ${height}/ColorSpace/${colors}/BitsPerComponent 8/Filter/DCTDecode`;
      return [
        [`<</Type/Page/Parent 2 0 R/MediaBox[0 0 ${w} ${h}]${uses}>>`],
        [`<</Length ${drawing.length}>>\nstream\n${drawing}\nendstream`],
        [`<</Type/XObject/Subtype/Image${picture}/Length ${jpeg.length}>>\nstream\n`, jpeg, '\nendstream'],
      ];
    }),
  ];
  const head = '%PDF-1.4\n';
  const pieces: (string | Uint8Array)[] = [head];
  let size = head.length; // all texts are ASCII, so their length is their size
  let table = '0000000000 65535 f \n';
  for (const [at, object] of objects.entries()) {
    table += `${String(size).padStart(10, '0')} 00000 n \n`;
    for (const piece of [`${at + 1} 0 obj\n`, ...object, '\nendobj\n']) {
      pieces.push(piece);
      size += piece.length;
    }
  }
  const count = objects.length + 1;
  return joinBytes([
    ...pieces,
    `xref\n0 ${count}\n${table}trailer\n<</Size ${count}/Root 1 0 R>>\nstartxref\n${size}\n%%EOF\n`,
  ]);
}
