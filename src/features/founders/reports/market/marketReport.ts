/*
 * Ties the market parser, headline and paper into one report kind, which has data once a class row
 * was parsed; movers alone are not enough.
 */
import type { ReportKind } from '../frame/ReportKind';
import { marketPaper } from './paper';
import { type MarketReport, parseMarket } from './parse';
import { marketHeadline } from './view';

export const market: ReportKind<MarketReport> = {
  key: 'market',
  parse: parseMarket,
  hasData: ({ rows }) => rows.length > 0,
  headline: marketHeadline,
  paper: marketPaper,
};
