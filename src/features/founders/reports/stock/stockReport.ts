import type { ReportKind } from '../frame/ReportKind';
import { stockPaper } from './paper';
import { parseStock, type StockReport } from './parse';
import { stockHeadline } from './view';

export const stock: ReportKind<StockReport> = {
  key: 'stock',
  parse: parseStock,
  hasData: ({ runout, expiry, overstock }) => runout.length + expiry.length + overstock.length > 0,
  headline: stockHeadline,
  paper: stockPaper,
};
