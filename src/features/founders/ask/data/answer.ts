/*
 * Reads untyped JSON into the blocks of an answer. `parseBlocks` hands each entry to `parseBlock`,
 * which picks a reader from `READERS` by type; the reader uses the small parsers for tiles,
 * series, columns and the like. Null means "unusable" throughout: a list drops such an entry, and
 * a block that loses all entries of a list it needs becomes null itself and is dropped in turn.
 * What is left is then sorted by type and limited in number. Limits on entries apply after broken
 * ones are gone, so these take no places.
 */
import { type JsonRecord, listOf, numberOf, oneOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';
import { cut } from '@/core/format/cut';

import { idOf, iso, type Store, storeOf } from '../../data/readers';
import {
  type AskLabel,
  type AskRow,
  type AskUnit,
  BLOCK_CAPS,
  CAPS,
  CHART_KINDS,
  type LabelledValue,
  parseLabel,
  parseRow,
  parseSide,
  UNITS,
} from '../wire';

// An answer is a list of typed blocks. A broken part of one is left out, and the rest is shown.

interface Titled {
  readonly title: string | null;
  readonly unit: AskUnit | null;
}

/**
 * Unlike a ranking or a chart, a tile must have a known unit, or it is dropped.
 */
export interface AnswerTile extends LabelledValue {
  readonly unit: AskUnit;
  readonly delta_pct: number | null;
  readonly store: Store | null;
}

export interface RankingItem extends LabelledValue {
  readonly sub: string | null;
  readonly delta_pct: number | null;
}

export interface ChartSeries {
  readonly name: string;
  /** One for each label. */
  readonly values: readonly (number | null)[];
  readonly store: Store | null;
}

/**
 * `key` is where a row keeps the cell of this column; `label` is what is shown for it.
 */
export interface AnswerColumn {
  readonly key: string;
  readonly label: AskLabel;
  readonly unit: AskUnit | null;
  readonly align: 'start' | 'end' | null;
}

export interface SourceItem {
  readonly source: string;
  readonly label: AskLabel | null;
  /** When its data was last loaded. */
  readonly freshness: string | null;
}

export interface AnswerFile {
  readonly export_id: string;
  readonly format: 'xlsx' | 'pptx';
  readonly name: string | null;
  readonly title: string | null;
  readonly lang: 'ar' | 'en' | null;
  readonly detail: string | null;
}

/**
 * The fields of each type, without `type` itself. A new member needs a reader in `READERS`, which
 * the compiler demands, and a key in `BLOCK_CAPS`; without that key its blocks would not be
 * recognised.
 */
interface Blocks {
  headline: { readonly text: string };
  tiles: { readonly tiles: readonly AnswerTile[] };
  compare: Titled & { readonly a: LabelledValue; readonly b: LabelledValue; readonly delta_pct: number | null };
  ranking: Titled & { readonly items: readonly RankingItem[] };
  chart: Titled & {
    readonly kind: (typeof CHART_KINDS)[number];
    readonly labels: readonly string[];
    readonly series: readonly ChartSeries[];
    readonly highlight_index: number | null;
  };
  table: {
    readonly title: string | null;
    readonly columns: readonly AnswerColumn[];
    readonly rows: readonly AskRow[];
    readonly total_row: AskRow | null;
    /** There are more rows than these. */
    readonly truncated: boolean;
  };
  note: { readonly text: string };
  files: { readonly items: readonly AnswerFile[] };
  sources: { readonly items: readonly SourceItem[] };
}
type BlockType = keyof Blocks;
export type BlockOf<Type extends BlockType> = { readonly type: Type } & Blocks[Type];
/**
 * A union over all types, so a check of `type` narrows a block to its own fields.
 */
export type AnswerBlock = { [Type in BlockType]: BlockOf<Type> }[BlockType];

/**
 * The ellipsis counts too.
 */
const MAX_HEADLINE = 240;

const unitOf = (value: unknown): AskUnit | null => oneOf(value, UNITS);
const titled = (block: JsonRecord): Titled => ({ title: trimmedOf(block['title']), unit: unitOf(block['unit']) });
/**
 * Turns an empty list into null, so that a block with nothing to show fails as a whole.
 */
const some = <Entry>(list: readonly Entry[]): readonly Entry[] | null => (list.length > 0 ? list : null);

function headlineOf(value: unknown): string | null {
  const text = trimmedOf(value)?.replaceAll(/\s+/g, ' ').trim();
  if (!text || text.length <= MAX_HEADLINE) return text || null;
  // One character is kept free for the ellipsis: 239 and 1 make 240.
  return `${cut(text, MAX_HEADLINE - 1)}…`;
}

function parseTile(tile: JsonRecord): AnswerTile | null {
  const [side, unit] = [parseSide(tile), unitOf(tile['unit'])];
  // The chain stops at the first null, so a tile without a readable side or unit is null.
  return side && unit && { ...side, unit, delta_pct: numberOf(tile['delta_pct']), store: storeOf(tile['store']) };
}

function parseCompare(block: JsonRecord): Blocks['compare'] | null {
  const [a, b] = [parseSide(block['a']), parseSide(block['b'])];
  if (!a || !b) return null;
  // The change from `b` to `a`. Dividing by the size of `b` keeps the direction right when `b` is
  // negative: from -100 to 150 is 250 / 100, so +250 percent. From 0 there is no percentage.
  const change = b.value === 0 ? null : ((a.value - b.value) / Math.abs(b.value)) * 100;
  // A change that was sent goes before the computed one, and `??` lets a 0 stand.
  return { ...titled(block), a, b, delta_pct: numberOf(block['delta_pct']) ?? change };
}

function parseRankingItem(item: JsonRecord): RankingItem | null {
  const side = parseSide(item);
  return side && { ...side, sub: trimmedOf(item['sub']), delta_pct: numberOf(item['delta_pct']) };
}

function parseSeries(series: JsonRecord, length: number): ChartSeries | null {
  const [name, given] = [trimmedOf(series['name']), series['values']];
  // Too few values drop the series, since nobody could tell which labels they belong to. Surplus
  // ones are cut off below.
  if (!name || !Array.isArray(given) || given.length < length) return null;
  const values = given.slice(0, length).map(numberOf);
  // Single gaps stay as null and keep their places. A series of nothing but gaps has nothing to
  // draw and is dropped.
  return values.every((value) => value === null) ? null : { name, values, store: storeOf(series['store']) };
}

/** Too many labels drop a chart: one that is cut would show another course. */
function parseChart(block: JsonRecord): Blocks['chart'] | null {
  const [kind, given] = [oneOf(block['kind'], CHART_KINDS), block['labels']];
  if (!kind || !Array.isArray(given) || given.length === 0 || given.length > CAPS.labels) return null;
  // An unreadable label becomes an empty one instead of being left out, which would shift every
  // later value to the wrong label.
  const labels = given.map((label) => idOf(label) ?? '');
  const series = some(recordsOf(block['series'], (each) => parseSeries(each, labels.length)).slice(0, CAPS.series));
  const at = block['highlight_index'];
  // Places count from 0, so with two labels 1 is valid and 2 is not. A bad place only loses the
  // highlight, not the chart. The casts hold because `isInteger` is true for numbers alone.
  const isPlace = Number.isInteger(at) && (at as number) >= 0 && (at as number) < labels.length;
  return series && { ...titled(block), kind, labels, series, highlight_index: isPlace ? (at as number) : null };
}

/**
 * Left and right are read as start and end, so the rest of the code knows only two sides.
 */
const ALIGN = { start: 'start', left: 'start', end: 'end', right: 'end' } as const;

function parseColumn(column: JsonRecord): AnswerColumn | null {
  const [key, label] = [trimmedOf(column['key']), parseLabel(column['label'])];
  const align = oneOf(trimmedOf(column['align']), ['start', 'left', 'end', 'right']);
  // Alignment and unit may be missing, but a column without key or label is dropped, and its cells
  // with it.
  if (!key || !label) return null;
  return { key, label, unit: unitOf(column['unit']), align: align && ALIGN[align] };
}

function parseTable(block: JsonRecord): Blocks['table'] | null {
  const columns = some(recordsOf(block['columns'], parseColumn));
  // Columns are read first, because rows are read by the keys of those that were kept.
  const keys = columns?.map(({ key }) => key) ?? [];
  const all = some(listOf(block['rows'], (row) => parseRow(row, keys)));
  if (!columns || !all) return null;
  // `all` is counted before it is cut: 51 rows under a limit of 50 give 50 rows and `truncated`,
  // even if the server did not say so. A missing total row does no harm.
  return {
    title: trimmedOf(block['title']),
    columns,
    rows: all.slice(0, CAPS.rows),
    total_row: parseRow(block['total_row'], keys),
    truncated: block['truncated'] === true || all.length > CAPS.rows,
  };
}

function parseSource(item: JsonRecord): SourceItem | null {
  const source = trimmedOf(item['source']);
  return source ? { source, label: parseLabel(item['label']), freshness: iso(item['freshness']) } : null;
}

function parseAnswerFile(item: JsonRecord): AnswerFile | null {
  const [id, format] = [idOf(item['export_id']), oneOf(item['format'], ['xlsx', 'pptx'])];
  // Without an id or a known format the file is dropped. The format has to match exactly, so
  // "XLSX" does not count.
  if (!id || !format) return null;
  return {
    export_id: id,
    format,
    name: trimmedOf(item['name']),
    title: trimmedOf(item['title']),
    lang: oneOf(item['lang'], ['ar', 'en']),
    detail: trimmedOf(item['detail']),
  };
}

/**
 * The mapped type ties each reader to the fields of its own block, so a reader under the wrong
 * name does not compile.
 */
const READERS: { readonly [Type in BlockType]: (block: JsonRecord) => Blocks[Type] | null } = {
  headline(block) {
    const text = headlineOf(block['text']);
    return text ? { text } : null;
  },
  tiles(block) {
    const tiles = some(recordsOf(block['tiles'], parseTile));
    return tiles && { tiles: tiles.slice(0, CAPS.tiles) };
  },
  compare: parseCompare,
  ranking(block) {
    const items = some(recordsOf(block['items'], parseRankingItem));
    return items && { ...titled(block), items: items.slice(0, CAPS.ranking) };
  },
  chart: parseChart,
  table: parseTable,
  note(block) {
    // Only the first line is kept. Trimming before the split matters: a text that begins with a
    // line break would otherwise have an empty first line and be lost.
    const text = trimmedOf(trimmedOf(block['text'])?.split('\n')[0]);
    return text ? { text } : null;
  },
  files(block) {
    const items = some(recordsOf(block['items'], parseAnswerFile));
    return items && { items };
  },
  sources(block) {
    const items = some(recordsOf(block['items'], parseSource));
    return items && { items };
  },
};
/**
 * Serves twice: as the list of types that are accepted, and, by the order of its keys, as the
 * order in which blocks are shown.
 */
const TYPES = Object.keys(BLOCK_CAPS) as BlockType[];

export function parseBlock(value: unknown): AnswerBlock | null {
  const block = recordOrNull(value);
  // Something that is no record has no type either, so it ends as null without a check of its own.
  const type = oneOf(block?.['type'], TYPES);
  const read = block && type && READERS[type](block);
  return read ? ({ type, ...read } as AnswerBlock) : null;
}

/** In the order in which they are shown. Null for a question that has no answer yet. */
export function parseBlocks(value: unknown): AnswerBlock[] | null {
  // No list means no answer yet; an empty list means an answer in which nothing was usable.
  // Callers can tell the two apart.
  if (!Array.isArray(value)) return null;
  const all = listOf(value, parseBlock);
  // Within a type the order of arrival stays, and the first ones win: of four notes under a limit
  // of three, the last is dropped.
  return TYPES.flatMap((type) => all.filter((block) => block.type === type).slice(0, BLOCK_CAPS[type]));
}

/** The first block of a type. */
export const blockOf = <Type extends BlockType>(
  blocks: readonly AnswerBlock[] | null,
  type: Type,
): BlockOf<Type> | null => (blocks?.find((block) => block.type === type) as BlockOf<Type> | undefined) ?? null;
