/*
 * Ties the parser, headline and paper of the debts report into the one object that its screen
 * hands to the frame.
 */
import type { ReportKind } from '../frame/ReportKind';
import { debtsPaper } from './paper';
import { type DebtsReport, parseDebts } from './parse';
import { debtsHeadline } from './view';

export const debts: ReportKind<DebtsReport> = {
  key: 'debts',
  parse: parseDebts,
  // Aging or stopped customers alone don't count as data.
  hasData: ({ stores, chase }) => Object.keys(stores).length + chase.length > 0,
  headline: debtsHeadline,
  paper: debtsPaper,
};
