/*
 * Turns an answer's sheets into a workbook or a slide deck. fileOf gives the name and facts at
 * once, while the bytes are written only when build is called. Both formats draw on the same
 * sheets, but a deck has to split them over slides.
 */
import type { State } from '../area';
import { writeWorkbook, type Sheet, XLSX } from '../core/workbook';
import { dayAt } from '../sampleTime';
import type { Lang } from './reports/report';

const PPTX = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';
const ROWS_A_SLIDE = 12;

interface Paper {
  readonly state: State;
  readonly lang: Lang;
  readonly title: string;
  readonly sheets: readonly Sheet[];
}

async function writeDeck({ lang, title, sheets }: Paper): Promise<Buffer> {
  // Loaded here so that the library is read only once a deck is really wanted.
  const { default: Deck } = await import('pptxgenjs');
  const deck = new Deck();
  const isArabic = lang === 'ar';
  deck.rtlMode = isArabic;
  const text = { align: isArabic ? 'right' : 'left', rtlMode: isArabic, fontFace: 'Arial' } as const;
  deck.addSlide().addText(title, { ...text, x: 0.6, y: 2, w: 8.8, h: 1.4, fontSize: 30, bold: true });
  for (const { name, columns, rows, totals } of sheets) {
    // Totals count as a last row: 12 rows with totals take two slides, the second with the totals
    // alone.
    const all = [...rows, ...(totals ? [totals] : [])];
    // The minimum of 1 gives a sheet without rows a slide with its headings.
    for (let from = 0; from < Math.max(1, all.length); from += ROWS_A_SLIDE) {
      const slide = deck.addSlide();
      slide.addText(name, { ...text, x: 0.5, y: 0.2, w: 9, h: 0.6, fontSize: 20, bold: true });
      const cells = [columns.map(({ head }) => head), ...all.slice(from, from + ROWS_A_SLIDE)].map((row) =>
        row.map((cell) => ({ text: typeof cell === 'number' ? cell.toLocaleString('en') : String(cell ?? '') })),
      );
      // Arabic reads from the right, so the cells are turned round to put the first column there.
      slide.addTable(isArabic ? cells.map((row) => row.toReversed()) : cells, {
        ...text,
        x: 0.5,
        y: 0.9,
        w: 9,
        fontSize: 11,
      });
    }
  }
  return (await deck.write({ outputType: 'nodebuffer' })) as Buffer;
}

/** An answer as a file: what the export jobs want to know of it. */
export function fileOf(paper: Paper, format: 'xlsx' | 'pptx') {
  const { state, lang, sheets } = paper;
  const name = `Tarvo-answer-${dayAt(state)}.${format}`;
  return {
    facts: { key: null, name, format, lang, period: null },
    build: async () =>
      format === 'xlsx'
        ? { name, mime: XLSX, bytes: await writeWorkbook(sheets, lang) }
        : { name, mime: PPTX, bytes: await writeDeck(paper) },
  };
}
