import { type AreaPages, once } from '../areaPages';

export const pages: AreaPages = {
  people: [1090],
  of: () =>
    once(
      '/founders',
      '/founders/alert/stock-GAST-SUSP',
      '/founders/hidden',
      '/founders/tasks',
      '/founders/reports/hr',
      '/founders/ask',
      '/founders/ask/t-sample-1',
      '/founders/me',
    ),
  noPage: ['/founders/reports'], // leads on until the list of reports is there
};
