/*
 * Turns answers into plain strings without isolates. `answerPlainText` walks the blocks in the
 * order given, `linesOf` picks the lines for each type, and the helpers for rows and ranks are
 * shared with callers that need a single line. Figures go through `said`, which renders a copy and
 * strips it. Labels, titles and names reach the lines as they are, so the functions that join them
 * strip once more at the end. The way back is `rootQuestion`, which takes a wrapped question apart
 * again. Nothing here keeps state; language, translator and time are passed in.
 */
import { stripIsolates } from '@/core/format/bidi';
import { cut } from '@/core/format/cut';
import type { Translate } from '@/core/lang/i18n';

import { type FoundersCopy, renderCopy, SEP } from '../../copy/copy';
import { type AnswerBlock, blockOf, type BlockOf, type RankingItem } from '../data/answer';
import type { AskQuestion } from '../data/question';
import { type AskRow, cellOf, labelIn } from '../wire';
import { askText } from './askText';
import { cellCopy, deltaChip, tileDelta, tileLabelCopy, valueCopy } from './figures';
import { compareView, sourcesFooter } from './views';

// Answers as texts, for the clipboard, for tasks and for new questions. Other apps would show our isolates as boxes.

/** The longest title that a task can have. */
export const MAX_TASK_TITLE = 300;

type Table = BlockOf<'table'>;

const said = (t: Translate, copy: FoundersCopy): string => stripIsolates(renderCopy(t, copy));

/**
 * Gives one text for each column, in column order, so a place in the result is also a place in
 * `columns`. `tableRowText` relies on that to find the label of a cell.
 */
const cellsOf = ({ columns }: Pick<Table, 'columns'>, row: AskRow, lang: string, t: Translate): string[] =>
  columns.map(({ key, unit }) => said(t, cellCopy(cellOf(row, key), unit, lang)));

/** What the row is about. */
export const tableRowName = (block: Table, row: AskRow, lang: string, t: Translate): string =>
  cellsOf(block, row, lang, t)[0] ?? '';

/**
 * The first column names the row, and the others follow with their labels: cells "A" and "5" under
 * Store and Sales become "A — Sales: 5".
 */
export function tableRowText(block: Table, row: AskRow, lang: string, t: Translate): string {
  const [name = '', ...rest] = cellsOf(block, row, lang, t);
  // `rest` starts at the second column, hence the `+ 1`: its cell 0 belongs to `columns[1]`.
  const named = rest.map((cell, at) => `${labelIn(block.columns[at + 1]?.label ?? null, lang)}: ${cell}`);
  // A table of one column gives the bare name, without a dash that leads nowhere.
  return stripIsolates(named.length > 0 ? `${name} — ${named.join(SEP)}` : name);
}

export function rankItemText(
  { unit }: Pick<BlockOf<'ranking'>, 'unit'>,
  { label, value, sub, delta_pct: pct }: RankingItem,
  rank: number,
  lang: string,
  t: Translate,
): string {
  // The change and `sub` may be missing. Such gaps are filtered out before joining, so no
  // separator stands alone.
  const pieces = [
    `${rank}. ${labelIn(label, lang)}`,
    said(t, valueCopy(value, unit, lang)),
    deltaChip(pct, lang)?.text,
    sub,
  ];
  return stripIsolates(pieces.filter(Boolean).join(SEP));
}

/** The question, and its first figure when it has one. */
export function taskTitle(t: Translate, question: string, blocks: readonly AnswerBlock[] | null, lang: string): string {
  // Only the first tile of the first tiles block counts. Without blocks, or without tiles, the
  // title is the question alone.
  const tile = blockOf(blocks, 'tiles')?.tiles[0];
  const figure = tile
    ? `${SEP}${said(t, tileLabelCopy(tile, lang))} ${said(t, valueCopy(tile.value, tile.unit, lang))}`
    : '';
  // The cut comes last, so in a title that is too long the figure at the end goes first. Isolates
  // are gone by then and take no room from the limit.
  return cut(stripIsolates(question.trim() + figure), MAX_TASK_TITLE);
}

export interface Affix {
  readonly prefix: string;
  readonly suffix: string;
}

/**
 * Ends the loop also for an affix with a blank prefix and a blank suffix, which fits any question
 * that is not empty and shortens nothing.
 */
const MAX_WRAPPERS = 10;

/** A question without what buttons have put around it, so that asking again for a file wraps it only once. */
export function rootQuestion(question: string, affixes: readonly Affix[]): string {
  // Line breaks and runs of blanks become single spaces here, while affixes are only trimmed. An
  // affix with a line break inside would therefore find no match.
  let root = stripIsolates(question).replaceAll(/\s+/g, ' ').trim();
  for (let n = 0; n < MAX_WRAPPERS; n++) {
    // The first affix that fits wins, so their order matters. The strict `>` keeps prefix and
    // suffix from claiming the same characters: "ab" and "bc" do not fit "abc".
    const around = affixes
      .map(({ prefix, suffix }) => [prefix.trim(), suffix.trim()] as const)
      .find(
        ([before, after]) =>
          root.length > before.length + after.length && root.startsWith(before) && root.endsWith(after),
      );
    if (!around) return root;
    // Takes off one layer a turn: with the prefix "Excel:", "Excel: Excel: sales" becomes "Excel:
    // sales", then "sales", and the third turn finds nothing and returns.
    root = root.slice(around[0].length, root.length - around[1].length).trim();
  }
  return root;
}

const MAX_CHIPS = 3;

/** What can be asked next: what the server proposes, else what any answer can be turned into. */
export function followUpChips({ follow_ups: proposed, blocks }: AskQuestion, lang: string): string[] {
  // Proposals are not topped up with our own chips. If none of them has a text, the list stays
  // empty.
  if (proposed.length > 0) {
    const texts = proposed.map((label) => labelIn(label, lang).trim());
    return texts.filter(Boolean).slice(0, MAX_CHIPS);
  }
  // A table is offered first, even when there is a chart already; a chart is offered only beside a
  // table. With both, two chips remain.
  const chips = [askText('fu_last_month', lang), askText('fu_by_store', lang)];
  if (!blockOf(blocks, 'table')) return [...chips, askText('fu_as_table', lang)];
  return blockOf(blocks, 'chart') ? chips : [...chips, askText('fu_as_chart', lang)];
}

interface Answer {
  readonly question: string;
  readonly blocks: readonly AnswerBlock[];
  readonly lang: string;
  readonly t: Translate;
  readonly now: number;
}

export function answerPlainText({ question, blocks, ...context }: Answer): string {
  // A block without lines, such as one of files, becomes an empty paragraph and is filtered out
  // below, so it leaves no gap.
  const paragraphs = [question.trim(), ...blocks.map((block) => linesOf(block, context).filter(Boolean).join('\n'))];
  return stripIsolates(paragraphs.filter((paragraph) => paragraph.trim()).join('\n\n'));
}

/**
 * Gaps in the result are allowed, since the caller filters them before joining.
 */
function linesOf(
  block: AnswerBlock,
  { lang, t, now }: Omit<Answer, 'question' | 'blocks'>,
): (string | null | undefined)[] {
  switch (block.type) {
    case 'headline':
    case 'note':
      return [block.text];
    case 'tiles':
      return block.tiles.map((tile) => {
        const delta = tileDelta(tile, lang);
        const figure = `${said(t, tileLabelCopy(tile, lang))}: ${said(t, valueCopy(tile.value, tile.unit, lang))}`;
        return delta ? `${figure} (${delta.text})` : figure;
      });
    case 'compare': {
      // The labels of this view carry isolates for the screen, which the caller strips. The title
      // is taken from the block, not from the view: its fallback would only repeat the two sides.
      const { a, b, delta } = compareView(block, lang);
      return [block.title, ...[a, b].map(({ label, value }) => `${label}: ${said(t, value)}`), delta?.text];
    }
    case 'ranking':
      return [block.title, ...block.items.map((item, at) => rankItemText(block, item, at + 1, lang, t))];
    case 'chart':
      return [
        block.title,
        ...block.series.map(({ name, values }) => {
          const points = block.labels.map(
            (label, at) => `${label} ${said(t, cellCopy(values[at] ?? null, block.unit, lang))}`,
          );
          return `${name}: ${points.join(', ')}`;
        }),
      ];
    case 'table':
      // Rows and the total row are read through the same columns as the header, so the parts
      // between the bars line up.
      return [
        block.title,
        block.columns.map(({ label }) => labelIn(label, lang)).join(' | '),
        ...[...block.rows, ...(block.total_row ? [block.total_row] : [])].map((row) =>
          cellsOf(block, row, lang, t).join(' | '),
        ),
        block.truncated ? t('founders.ask_table_truncated') : null,
      ];
    case 'sources':
      return [sourcesFooter(block, lang, t, now)];
    default:
      return [];
  }
}
