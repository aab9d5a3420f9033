import type { ReportKind } from '../frame/ReportKind';
import { targetsPaper } from './paper';
import { parseTargets, type TargetsReport } from './parse';
import { targetsHeadline } from './view';

export const targets: ReportKind<TargetsReport> = {
  key: 'targets',
  parse: parseTargets,
  hasData: ({ company, brands, reps }) => company !== null || brands.length > 0 || reps.rows.length > 0,
  headline: targetsHeadline,
  paper: targetsPaper,
};
