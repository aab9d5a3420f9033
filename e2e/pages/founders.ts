import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1090],
  of: () =>
    once(
      '/founders',
      '/founders/alert/stock-GAST-SUSP',
      '/founders/hidden',
      '/founders/tasks',
      '/founders/reports',
      '/founders/reports/sales',
      '/founders/reports/market',
      '/founders/reports/market-class/C08C',
      '/founders/reports/targets?period=this_quarter',
      '/founders/reports/drill/brand_products?id=b-cardeva&label=Cardeva&store=10',
      '/founders/reports/saved',
      '/founders/reports/hr',
      '/founders/reports/stock',
      '/founders/reports/field',
      '/founders/reports/flagged?rule_code=SHORT_VISIT&period=last_7_days',
      '/founders/reports/debts',
      '/founders/reports/pharmacies',
      '/founders/reports/vendaro_top',
      '/founders/ask',
      '/founders/ask/t-sample-1',
      '/founders/me',
    ),
};
