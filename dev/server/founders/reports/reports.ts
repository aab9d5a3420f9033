import { refuse } from '../../http/refuse';
import { forFounders } from '../forFounders';
import { hr } from './hr';
import { answerOf, askedOf, type FoundersReport, langOf } from './report';

/** A line each. */
const REPORTS: readonly FoundersReport[] = [hr];

export const reportOf = (key: unknown): FoundersReport | undefined => REPORTS.find((report) => report.key === key);

export const reportRoutes = [
  forFounders('GET', '/founders/reports/:key', (ask, { key }) => {
    const report = reportOf(key) ?? refuse(404, 'not_found');
    return { body: answerOf(report, askedOf(report, { state: ask.state, lang: langOf(ask), params: ask.query })) };
  }),
];
