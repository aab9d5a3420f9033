import { isolateFigure } from '@/core/format/bidi';
import { initials } from '@/core/format/names';
import { formatNumber } from '@/core/format/numbers';

import { type FoundersCopy, joinCopy, joinWords, msg, text } from '../../copy/copy';
import { compactCopy, infoOf, pctText, type ReportInfo } from '../../copy/figures';
import { periodCopy } from '../../copy/period';
import { nameIn, wordsIn } from '../../data/readers';
import { REPORT_COLORS } from '../../kit/palette';
import type { FilledTone } from '../../kit/tones';
import { blank, type HeadlineTile, type HeadlineVM, money, withPeriod } from '../frame/headline';
import { type CompanyTargetVM, companyTargetVM, meterTone, type TargetTone } from '../parts/target';
import type { TargetsReport } from './parse';

/** A meter runs beyond the goal. */
const METER_MAX = 120;
const GOAL_AT = (100 / METER_MAX) * 100;

export const METER_COLOR: Readonly<Record<TargetTone, string>> = {
  up: REPORT_COLORS.okLine,
  warn: REPORT_COLORS.warnLine,
  down: REPORT_COLORS.red,
};
const METER_TONE = { up: 'ok', warn: 'warn', down: 'bad' } as const satisfies Readonly<Record<TargetTone, FilledTone>>;

export interface BrandMeterVM {
  readonly key: string;
  readonly name: string;
  readonly pct: string;
  readonly tone: TargetTone;
  /** Both in percent of the meter. */
  readonly fill: number;
  readonly tick: number;
  readonly info: ReportInfo;
}

export interface RepTargetVM {
  readonly id: string;
  readonly initials: string;
  readonly name: string;
  readonly sub: string | null;
  readonly pill: string;
  readonly tone: FilledTone;
}

export interface TargetsVM {
  readonly company: (CompanyTargetVM & { readonly sub: FoundersCopy | null }) | null;
  readonly brands: readonly BrandMeterVM[];
  readonly reps: { readonly total: number | null; readonly info: ReportInfo; readonly rows: readonly RepTargetVM[] };
}

const hitCopy = (hit: number | null, total: number, lang: string): FoundersCopy =>
  msg('brands_hit', { hit: hit === null ? '—' : formatNumber(hit, lang), total: formatNumber(total, lang) });

export function targetsVM({ company, brands, reps, period: echo }: TargetsReport, lang: string): TargetsVM {
  const period = periodCopy(echo, lang) ?? text('—');

  function companyVM(figures: NonNullable<typeof company>): TargetsVM['company'] {
    const target = companyTargetVM(figures, period, lang);
    const { brands_hit: hit, brands_total: total } = figures;
    return { ...target, sub: joinCopy([target.gap, total === null ? null : hitCopy(hit, total, lang)]) };
  }
  function brandVM(brand: (typeof brands)[number], at: number): BrandMeterVM {
    const [name, pct] = [nameIn(brand, lang), pctText(brand.pct, lang)];
    const meaning = msg('info_brand_pct', { brand: name, pct, period, pace: pctText(brand.pace_pct, lang) });
    return {
      key: `${brand.brand_id ?? brand.name}-${at}`,
      name,
      pct,
      tone: meterTone(brand.pct, null),
      fill: (Math.min(METER_MAX, Math.max(0, brand.pct ?? 0)) / METER_MAX) * 100,
      tick: GOAL_AT,
      info: infoOf(text(name), [{ label: text(name), value: text(pct), text: meaning }]),
    };
  }
  return {
    company: company && companyVM(company),
    brands: brands.map(brandVM),
    reps: {
      total: reps.total,
      info: infoOf(msg('info_title_reps'), [{ label: null, value: null, text: msg('info_reps') }]),
      rows: reps.rows.map((rep) => ({
        id: rep.employee_id,
        initials: initials(wordsIn(rep), lang),
        name: nameIn(rep, lang),
        sub: joinWords([rep.area, rep.brand], lang) || null,
        pill: pctText(rep.pct, lang),
        tone: METER_TONE[meterTone(rep.pct, null)],
      })),
    },
  };
}

export function targetsHeadline(report: TargetsReport, lang: string): HeadlineVM {
  const { company } = report;
  const label = withPeriod(msg('hl_targets'), report, lang);
  if (!company) return blank(label);
  const {
    pct,
    pace_pct: pace,
    achieved_iqd: achieved,
    target_iqd: target,
    brands_hit: hit,
    brands_total: all,
  } = company;
  const both = achieved !== null && target !== null;
  const gap = both ? target - achieved : 0;
  const tiles: readonly (HeadlineTile | null)[] = [
    pace === null
      ? null
      : {
          label: msg('hl_should_be'),
          value: text(pctText(pace, lang)),
          tone: pct !== null && pct < pace ? 'warn' : null,
        },
    gap > 0 ? { label: msg('hl_gap'), ...money(lang, gap), tone: 'down' } : null,
    hit === null || all === null
      ? null
      : { label: msg('hl_brands_hit'), value: text(isolateFigure(`${hit}/${all}`, lang)) },
  ];
  return {
    label,
    value: text(pctText(pct, lang)),
    sub: both ? msg('hl_achieved_of', { done: compactCopy(lang, achieved), target: compactCopy(lang, target) }) : null,
    tiles: tiles.filter((tile) => tile !== null),
  };
}
