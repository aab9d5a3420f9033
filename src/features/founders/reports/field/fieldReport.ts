/*
 * Ties the field report's parser, headline and paper form into the one object that the screen and
 * report frame work from.
 */
import type { ReportKind } from '../frame/ReportKind';
import { fieldPaper } from './paper';
import { type FieldReport, parseField } from './parse';
import { fieldHeadline } from './view';

export const field: ReportKind<FieldReport> = {
  key: 'field',
  parse: parseField,
  // A visits value counts as data even without rows; otherwise one rep, flag or day is enough.
  hasData: ({ visits, reps, flags, per_day: days }) => visits !== null || reps.length + flags.length + days.length > 0,
  headline: fieldHeadline,
  paper: fieldPaper,
};
