/*
 * Ties the parser, headline and paper together under one key for the report frame, and counts a
 * report without rows as having no data.
 */
import type { ReportKind } from '../frame/ReportKind';
import { vendaroTopPaper } from './paper';
import { parseVendaroTop, type VendaroTopReport } from './parse';
import { vendaroTopHeadline } from './view';

export const vendaroTop: ReportKind<VendaroTopReport> = {
  key: 'vendaro_top',
  parse: parseVendaroTop,
  hasData: ({ rows }) => rows.length > 0,
  headline: vendaroTopHeadline,
  paper: vendaroTopPaper,
};
