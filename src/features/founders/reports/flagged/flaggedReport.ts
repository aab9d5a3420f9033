/*
 * Bundles the parsing, headline and paper of the flagged report into the one value that the screen
 * hands to its state and frame.
 */
import type { ReportKind } from '../frame/ReportKind';
import { flaggedPaper } from './paper';
import { type FlaggedReport, parseFlagged } from './parse';
import { flaggedHeadline } from './view';

export const flagged: ReportKind<FlaggedReport> = {
  key: 'flagged',
  needs: 'rule_code',
  parse: parseFlagged,
  hasData: ({ visits, reps }) => visits.length + reps.length > 0,
  headline: flaggedHeadline,
  paper: flaggedPaper,
};
