import { isolateText } from '@/core/format/bidi';
import { formatDateTime } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import type { Language, Translate } from '@/core/lang/i18n';
import { groupedColumnsSvg, lineSvg } from '@/ui/paper/chartSvg';
import type { PdfFont } from '@/ui/paper/fontFace';
import { esc } from '@/ui/paper/html';
import { noteHtml, pageHtml, PDF_COLORS, sectionHtml, tableHtml } from '@/ui/paper/reportPage';

import { type FoundersCopy, renderCopy, SEP } from '../../copy/copy';
import type { DeltaVM } from '../../copy/figures';
import { axisText, cellCopy, chartUnitCopy, deltaChip, seriesColor, tileLabelCopy, valueCopy } from '../copy/figures';
import { compareView, rankRows, sourcesFooter, totalName } from '../copy/views';
import { type AnswerBlock, type BlockOf } from '../data/answer';
import { type AskRow, cellOf, labelIn } from '../wire';

// An answer as an A4 paper.

export interface AnswerPaper {
  readonly question: string;
  /** Of the thread, for a question without words. */
  readonly title: string | null;
  readonly blocks: readonly AnswerBlock[];
  readonly lang: Language;
  readonly t: Translate;
  readonly now: number;
  readonly fonts: readonly PdfFont[];
}

type Context = Pick<AnswerPaper, 'lang' | 't'>;

const { ink, grey, offWhite, hair, ok, bad, erbil } = PDF_COLORS;

const STYLE = `<style>
.hl{font-weight:700;font-size:17pt;line-height:1.35;margin:4px 0 14px}
.kpis{display:flex;background:${offWhite};border-radius:10px;overflow:hidden;margin:6px 0 16px}
.kpi{flex:1;padding:10px 12px}
.kpi+.kpi{border-inline-start:1px solid ${hair}}
.kl{color:${grey};font-size:9pt}
.kv{font-weight:700;font-size:16pt;font-variant-numeric:tabular-nums}
.chip{display:inline-block;border-radius:99px;padding:1px 7px;font-size:8.5pt;font-weight:600}
.chip.up{color:${ok};background:#E2F0E8}
.chip.down{color:${bad};background:#FBE6E6}
.chip.flat{color:${grey};background:#EFEAE2}
.cmp .side{margin:8px 0}
.cmp .row,.rk .row{display:flex;align-items:baseline;gap:8px}
.cmp .lbl,.rk .lbl{flex:1}
.cmp .val{font-weight:700;font-size:13pt}
.rk .item{padding:6px 0;border-bottom:1px solid ${hair};break-inside:avoid}
.rk .n{color:${grey};width:18px}
.rk .val{font-weight:700}
.rk .sub{color:${grey};font-size:8.5pt}
.bar{height:5px;border-radius:99px;background:#EDEDEB;overflow:hidden;margin-top:4px}
.bar i{display:block;height:100%;border-radius:99px}
.unit{color:${grey};font-size:9pt;font-weight:400}
.quiet{color:${grey};font-size:10pt}
</style>`;

const chip = (delta: DeltaVM | null): string =>
  delta ? ` <span class="chip ${delta.tone}">${esc(delta.text)}</span>` : '';

const bar = (pct: number, colour: string): string =>
  `<div class="bar"><i style="width:${Math.min(100, Math.max(0, pct)).toFixed(1)}%;background:${colour}"></i></div>`;

const said = ({ t }: Context, copy: FoundersCopy | null): string => (copy ? renderCopy(t, copy) : '');

function tilesHtml({ tiles }: BlockOf<'tiles'>, context: Context): string {
  const { lang } = context;
  const cells = tiles.map((tile) => {
    const [name, value] = [tileLabelCopy(tile, lang), valueCopy(tile.value, tile.unit, lang)];
    return (
      `<div class="kpi"><div class="kl">${esc(said(context, name))}</div>` +
      `<div class="kv">${esc(said(context, value))}</div>${chip(deltaChip(tile.delta_pct, lang))}</div>`
    );
  });
  return `<div class="kpis">${cells.join('')}</div>`;
}

function compareHtml(block: BlockOf<'compare'>, context: Context): string {
  const { title, a, b, delta } = compareView(block, context.lang);
  const side = ({ label, value, pct }: typeof a, colour: string) =>
    `<div class="side"><div class="row"><span class="lbl">${esc(label)}</span>` +
    `<span class="val">${esc(said(context, value))}</span></div>${bar(pct, colour)}</div>`;
  return `<section class="cmp"><h2>${esc(title)}${chip(delta)}</h2>${side(a, ink)}${side(b, erbil)}</section>`;
}

function rankingHtml(block: BlockOf<'ranking'>, context: Context): string {
  const unit = said(context, chartUnitCopy(block.unit));
  const items = rankRows(block, context.lang).map(({ rank, label, value, delta, pct, sub, negative }) => {
    const colour = negative ? bad : rank === 1 ? ink : grey;
    return (
      `<div class="item"><div class="row"><span class="n">${rank}</span><span class="lbl">${esc(label)}</span>` +
      `<span class="val">${esc(said(context, value))}</span>${chip(delta)}</div>${bar(pct, colour)}` +
      `${sub ? `<div class="sub">${esc(sub)}</div>` : ''}</div>`
    );
  });
  const caption = unit && ` <span class="unit">${esc(unit)}</span>`;
  // a long one has to break between its items
  const title = esc(isolateText(block.title ?? context.t('founders.ask_table')));
  return `<section class="rk" style="break-inside:auto"><h2>${title}${caption}</h2>${items.join('')}</section>`;
}

const columnChartSvg = ({ labels, series, unit, highlight_index: hi }: BlockOf<'chart'>): string =>
  groupedColumnsSvg({
    labels,
    series: series.map((each, at) => ({ values: each.values, colour: seriesColor(each, at) })),
    hi: hi ?? -1,
    short: (value) => axisText(value, unit),
  });

function linesHtml({ labels, series, unit }: BlockOf<'chart'>): string {
  const charts = series.map((each, index) => {
    const points = labels.flatMap((label, at) => {
      const value = each.values[at] ?? null;
      return value === null ? [] : [{ label, value }];
    });
    const line = lineSvg(
      points.map(({ label }) => label),
      points.map(({ value }) => value),
      seriesColor(each, index),
      (tick) => axisText(tick, unit),
    );
    return (series.length > 1 ? noteHtml(each.name) : '') + line;
  });
  return charts.join('');
}

function chartHtml(block: BlockOf<'chart'>, context: Context): string {
  const title = [isolateText(block.title ?? ''), said(context, chartUnitCopy(block.unit))].filter(Boolean).join(SEP);
  const names = block.series.length > 1 ? noteHtml(block.series.map(({ name }) => name).join(SEP)) : '';
  const body = block.kind === 'line' ? linesHtml(block) : columnChartSvg(block) + names;
  return sectionHtml(title || context.t('founders.ask_chart'), body);
}

function tableSection(
  { title, columns, rows, total_row: total, truncated }: BlockOf<'table'>,
  context: Context,
): string {
  const { lang, t } = context;
  const cells = (row: AskRow) =>
    columns.map(({ key, unit }) => {
      const cell = cellOf(row, key);
      return cell === null ? null : said(context, cellCopy(cell, unit, lang));
    });
  const [first, ...rest] = total ? cells(total) : [];
  const table = tableHtml({
    head: columns.map(({ label }) => labelIn(label, lang)),
    rows: rows.map(cells),
    totals: total ? [[totalName(first, lang), ...rest]] : [],
  });
  const note = truncated ? noteHtml(t('founders.ask_table_truncated')) : '';
  return sectionHtml(isolateText(title ?? t('founders.ask_table')), table + note);
}

function blockHtml(block: AnswerBlock, context: Context): string {
  switch (block.type) {
    case 'headline':
      return `<p class="hl">${esc(isolateText(block.text))}</p>`;
    case 'tiles':
      return tilesHtml(block, context);
    case 'compare':
      return compareHtml(block, context);
    case 'ranking':
      return rankingHtml(block, context);
    case 'chart':
      return chartHtml(block, context);
    case 'table':
      return tableSection(block, context);
    case 'note':
      return `<p class="quiet">${esc(isolateText(block.text))}</p>`;
    default:
      return '';
  }
}

export function answerPdfHtml({ question, title, blocks, fonts, now, ...context }: AnswerPaper): string {
  const { lang, t } = context;
  const madeAt = t('founders.made_at', { when: formatDateTime(now, lang) });
  const sources = blocks.findLast((block) => block.type === 'sources') ?? null;
  return pageHtml({
    lang,
    fonts,
    madeAt,
    brand: t('founders.pdf_brand'),
    title: isolateText(question.trim() || title || t('founders.ask_title')),
    tiles: [],
    sections: [STYLE, ...blocks.map((block) => blockHtml(block, context))],
    footer: [sourcesFooter(sources, lang, t, now), madeAt].filter(Boolean).join(SEP),
  });
}

export const answerPdfName = (now: number): string => `Tarvo-answer-${baghdadDay(now)}.pdf`;
