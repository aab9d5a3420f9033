import type { Store } from '../data/readers';

/** Of the reports' charts, on the screen and on paper. */
export const REPORT_COLORS = {
  ink: '#17181B',
  ink3: '#6B6B72',
  erbil: '#8C7656',
  ok: '#1B6443',
  okLine: '#2E9E6B',
  warnLine: '#C58A1F',
  amberDeep: '#D9734A',
  bad: '#A8030E',
  red: '#E30613',
  trust: '#1F6E8C',
  track: 'rgba(23,24,27,0.07)',
} as const;

export const STORE_COLOR: Readonly<Record<Store, string>> = { '10': REPORT_COLORS.ink, '20': REPORT_COLORS.erbil };
