import { buildQr, MASKS, type QrSymbol } from './buildQr';
import { utf8, versionFor } from './codewords';

const textOf = (line: readonly (boolean | undefined)[]): string => line.map((isDark) => (isDark ? '1' : '0')).join('');

/** How hard a symbol is to scan: long runs, blocks, false finders, and too much of one colour. */
function penalty(modules: QrSymbol['modules']): number {
  const rows = modules.map(textOf);
  const columns = modules.map((_, column) => textOf(modules.map((row) => row[column])));
  let score = 0;
  for (const line of [...rows, ...columns]) {
    for (const run of line.match(/0{5,}|1{5,}/g) ?? []) score += run.length - 2;
    score += 40 * (line.match(/(?=10111010000|00001011101)/g)?.length ?? 0);
  }
  let dark = 0;
  for (const [i, row] of modules.entries()) {
    const below = modules[i + 1];
    for (const [j, isDark] of row.entries()) {
      if (isDark) dark++;
      if (row[j + 1] === isDark && below?.[j] === isDark && below[j + 1] === isDark) score += 3;
    }
  }
  return score + 10 * Math.floor(Math.abs((100 * dark) / modules.length ** 2 - 50) / 5);
}

/** A QR code at level M, of version 1 to 10; null for more than 213 bytes. */
export function encodeQr(text: string): QrSymbol | null {
  const bytes = utf8(text);
  const version = versionFor(bytes.length);
  if (version === null) return null;
  const symbols = MASKS.map((_, mask) => buildQr(bytes, version, mask));
  const scores = symbols.map(({ modules }) => penalty(modules));
  return symbols[scores.indexOf(Math.min(...scores))] ?? null;
}

/** The dark modules as the path of a drawing, a rectangle for each run. */
export const qrPath = ({ modules }: QrSymbol, margin = 4): string =>
  modules
    .flatMap((row, y) =>
      Array.from(
        textOf(row).matchAll(/1+/g),
        ({ 0: { length }, index }) => `M${index + margin} ${y + margin}h${length}v1h-${length}Z`,
      ),
    )
    .join('');
