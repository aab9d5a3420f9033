/*
 * Joins parser, headline and paper of the HR report into one kind.
 */
import type { ReportKind } from '../frame/ReportKind';
import { hrPaper } from './paper';
import { type HrReport, parseHr } from './parse';
import { hrHeadline } from './view';

export const hr: ReportKind<HrReport> = {
  key: 'hr',
  parse: parseHr,
  // Missing details alone do not count as data.
  hasData: ({ today, waiting, teams }) => today !== null || waiting.length > 0 || teams.length > 0,
  headline: hrHeadline,
  paper: hrPaper,
};
