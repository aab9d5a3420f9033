/*
 * Keeps the list of the founders' reports and serves it: one route gives the hub over the whole
 * list, and one finds a single report by its key, reads the query into what that report needs and
 * answers with its body. Reports with routes of their own have them spread in between.
 */
import { refuse } from '../../http/refuse';
import { forFounders } from '../forFounders';
import { debts } from './debts';
import { field } from './field';
import { fineRoutes, flagged } from './flagged';
import { hr } from './hr';
import { hubOf } from './hub';
import { market, marketRoutes } from './market';
import { pharmacies } from './pharmacies';
import { answerOf, askedOf, type FoundersReport, langOf } from './report';
import { sales } from './sales';
import { stock } from './stock';
import { targets } from './targets';
import { top, topRoutes } from './top';

/** A line each. */
const REPORTS: readonly FoundersReport[] = [sales, pharmacies, top, market, targets, stock, field, flagged, hr, debts];

export const reportOf = (key: unknown): FoundersReport | undefined => REPORTS.find((report) => report.key === key);

export const reportRoutes = [
  forFounders('GET', '/founders/reports', (ask) => ({ body: hubOf(REPORTS, ask.state, langOf(ask), ask.query) })),
  ...marketRoutes,
  ...topRoutes,
  ...fineRoutes,
  forFounders('GET', '/founders/reports/:key', (ask, { key }) => {
    // An unknown key ends here with a 404, before any period is read from the query.
    const report = reportOf(key) ?? refuse(404, 'not_found');
    return { body: answerOf(report, askedOf(report, { state: ask.state, lang: langOf(ask), params: ask.query })) };
  }),
];
