/*
 * Turns how much was reached and how much was wanted into a tone, and a company's figures into
 * texts that are ready to show. The two exports stand apart: meterTone compares two plain numbers,
 * while companyTargetVM builds ring, line, gap and info from one set of figures and gets the gap
 * text from gapCopy. Nothing is kept between calls, and the language is passed in.
 */
import { type FoundersCopy, msg, text } from '../../copy/copy';
import { compactCopy, compactIqdCopy, infoOf, pctText, type ReportInfo } from '../../copy/figures';

// How something stands against its target: sales and targets say it alike.

export type TargetTone = 'up' | 'warn' | 'down';

const FULL = 100;
/** Below this part of the goal it is behind. */
const NEARLY = 0.85;

/**
 * A null value counts as 0 and a null goal as 100, so a bare percentage can be passed without a
 * goal. Against 100, 84 is 'down', 85 is 'warn' and 100 is 'up'.
 */
export function meterTone(value: number | null, goal: number | null): TargetTone {
  const [reached, wanted] = [value ?? 0, goal ?? FULL];
  if (reached >= wanted) return 'up';
  return reached < wanted * NEARLY ? 'down' : 'warn';
}

interface CompanyFigures {
  readonly achieved_iqd: number | null;
  readonly target_iqd: number | null;
  readonly pct: number | null;
  readonly pace_pct: number | null;
}

export interface CompanyTargetVM {
  /** 0 to 100. */
  readonly ring: number;
  readonly pct: string;
  readonly line: FoundersCopy | null;
  /** How far it is from the target, on either side. */
  readonly gap: FoundersCopy | null;
  readonly info: ReportInfo;
}

function gapCopy(gap: number, lang: string): FoundersCopy {
  return gap > 0
    ? msg('short_by', { amount: compactCopy(lang, gap) })
    : msg('ahead_by', { amount: compactCopy(lang, Math.abs(gap)) });
}

export function companyTargetVM(figures: CompanyFigures, period: FoundersCopy, lang: string): CompanyTargetVM {
  const { achieved_iqd: achieved, target_iqd: target, pct, pace_pct: pace } = figures;
  // Amounts are told only when both are known; 0 counts as known, hence the checks against null.
  // Line, gap and the first info entry hang on this pair, while ring and pct need pct alone.
  const both = achieved !== null && target !== null ? { achieved, target } : null;
  return {
    ring: Math.min(FULL, Math.max(0, pct ?? 0)),
    pct: pctText(pct, lang),
    line:
      both && msg('of_target', { done: compactIqdCopy(lang, both.achieved), target: compactCopy(lang, both.target) }),
    gap: both && gapCopy(both.target - both.achieved, lang),
    info: infoOf(msg('info_title_target'), [
      both && {
        label: null,
        value: text(pctText(pct, lang)),
        text: msg('info_target', {
          done: compactIqdCopy(lang, both.achieved),
          period,
          target: compactIqdCopy(lang, both.target),
        }),
      },
      pace === null ? null : { label: null, value: text(pctText(pace, lang)), text: msg('info_pace') },
    ]),
  };
}
