import { tokens } from '@/ui/theme/tokens';
import { PILL, type PillTone } from '@/ui/theme/tones';

import { BAND } from '../kpi/band';
import type { RuleTone } from './model/metricVM';

/** The pill of each tone. */
export const PILL_TONE: Readonly<Record<RuleTone, PillTone>> = {
  red: 'red',
  amber: 'amber',
  green: 'green',
  info: 'blue',
  grey: 'stone',
};

export const DOT: Readonly<Record<RuleTone, string>> = {
  red: BAND.red.bar,
  amber: BAND.amber.bar,
  green: BAND.green.bar,
  info: tokens.status.info.ink,
  grey: tokens.textColors.tertiary,
};

/** A figure without a verdict stays as dark as any other. */
export const toneInk = (tone: RuleTone): string =>
  tone === 'info' || tone === 'grey' ? tokens.textColors.primary : PILL[PILL_TONE[tone]].ink;
