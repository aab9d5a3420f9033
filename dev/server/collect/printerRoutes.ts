/*
 * Stands in for a receipt printer: it stores the raw bytes of each job and draws the last one as
 * an SVG. A job passes from the tray through dotsOf, which decodes its picture commands into rows
 * of dots, to pictureOf. The tray is held per state, and both routes are open, so no sign-in is
 * needed.
 */
import { perState } from '../area';
import { refuse } from '../http/refuse';
import { open } from '../http/route';

const [ESC, GS] = [0x1b, 0x1d];
const trayOf = perState((): Buffer[] => []);

/** The rows of dots that a printer would burn for a job, in either picture mode; 1 is black. */
export function dotsOf(job: Buffer): number[][] {
  const rows: number[][] = [];
  // The leftmost or topmost dot is the highest bit of its byte. Bytes past the end of a job that
  // was cut short read as 0, which is white.
  const bit = (byte: number, n: number) => ((job[byte] ?? 0) >> (7 - (n % 8))) & 1;
  // Bytes that start no picture command are skipped one by one. The limit of 8 keeps the header
  // reads inside the buffer.
  for (let at = 0; at + 8 <= job.length;) {
    // This mode stores row after row, with its width in bytes: a width of 48 gives 384 dots.
    if (job[at] === GS && job[at + 1] === 0x76) {
      const [bytes, height] = [job.readUInt16LE(at + 4), job.readUInt16LE(at + 6)];
      const start = at + 8;
      for (let y = 0; y < height; y++)
        rows.push(Array.from({ length: bytes * 8 }, (_, x) => bit(start + y * bytes + (x >> 3), x)));
      at = start + bytes * height;
    } else if (job[at] === ESC && job[at + 1] === 0x2a) {
      // This mode stores column after column, with its width in dots: 3 bytes make a column 24
      // dots high, so the loops turn columns into rows.
      const [width, start] = [job.readUInt16LE(at + 3), at + 5];
      for (let y = 0; y < 24; y++) rows.push(Array.from({ length: width }, (_, x) => bit(start + x * 3 + (y >> 3), y)));
      at = start + width * 3;
    } else at++;
  }
  return rows;
}

/**
 * Each black dot becomes a square of one unit in a single path, over a white ground.
 */
function pictureOf(rows: readonly (readonly number[])[]): Buffer {
  const dots = rows.flatMap((row, y) => row.flatMap((dot, x) => (dot ? [`M${x} ${y}h1v1h-1z`] : []))).join('');
  const size = `width="${rows[0]?.length ?? 1}" height="${rows.length}"`;
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}><rect ${size} fill="#fff"/><path d="${dots}"/></svg>`,
  );
}

/** The paper tray of the browser's pretend printers. */
export const printerRoutes = [
  open('POST', '/printer/jobs', ({ state, bytes }) => ({ body: { jobs: trayOf(state).push(bytes) } })),
  open('GET', '/printer/last.svg', ({ state }) => ({
    headers: { 'content-type': 'image/svg+xml' },
    body: pictureOf(dotsOf(trayOf(state).at(-1) ?? refuse(404, 'not_found'))),
  })),
];
