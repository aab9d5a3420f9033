import type { ReportKind } from '../frame/ReportKind';
import { salesPaper } from './paper';
import { parseSales, type SalesReport } from './parse';
import { salesHeadline } from './view';

export const sales: ReportKind<SalesReport> = {
  key: 'sales',
  parse: parseSales,
  hasData: ({ stores, brands, vendaro }) =>
    Object.keys(stores).length > 0 || (brands?.rows.length ?? 0) > 0 || vendaro !== null,
  headline: salesHeadline,
  paper: salesPaper,
};
