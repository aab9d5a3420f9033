/*
 * Ties the parser, the headline and the paper of the pharmacies report into the one object that
 * its screen and tests use.
 */
import type { ReportKind } from '../frame/ReportKind';
import { pharmaciesPaper } from './paper';
import { parsePharmacies, type PharmaciesReport } from './parse';
import { pharmaciesHeadline } from './view';

export const pharmacies: ReportKind<PharmaciesReport> = {
  key: 'pharmacies',
  parse: parsePharmacies,
  // An ordering count of 0 is data too; only null with both lists empty is none.
  hasData: ({ ordering, trend, provinces }) => ordering !== null || trend.length + provinces.length > 0,
  headline: pharmaciesHeadline,
  paper: pharmaciesPaper,
};
