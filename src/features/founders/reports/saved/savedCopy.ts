import { oneOf } from '@/core/feature/parse';

import { storeCopy } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { ruleCopy } from '../../copy/ruleCopy';
import { nameIn, storeOf } from '../../data/readers';
import { reportTitle } from '../../report-wire/reportCopy';
import { alwaysCopy, MARKET_VIEWS, type ReportKey } from '../../report-wire/reportKeys';
import { cleanFilters, type ReportFilters } from '../../report-wire/reportPaths';
import type { SavedReport } from './savedReport';

/** What a report is narrowed by, as far as a name of it should tell. */
function filterCopies(key: ReportKey, filters: ReportFilters): FoundersCopy[] {
  const given = cleanFilters(key, filters);
  const [store, view] = [storeOf(given['store']), oneOf(given['view'], MARKET_VIEWS)];
  const words = ['brand', 'company', 'product', 'province'].map((name) => given[name] ?? '');
  const copies: readonly (FoundersCopy | null)[] = [
    store && storeCopy(store),
    view && msg(`view_${view}`),
    given['atc_level'] ? msg('atc_n', { n: given['atc_level'] }) : null,
    given['rule_code'] ? ruleCopy(given['rule_code']) : null,
    ...words.filter(Boolean).map(text),
  ];
  return copies.filter((copy) => copy !== null);
}

/** The name that a report is saved under, unless the founder has a better one. */
export const savedTitleCopy = (key: ReportKey, filters: ReportFilters): FoundersCopy =>
  joinCopy([reportTitle(key), ...filterCopies(key, filters)]) ?? reportTitle(key);

/** Which period it always shows, and who saved it. */
export function savedMeta({ key, period, created_by: maker }: SavedReport, lang: string): FoundersCopy {
  const always = alwaysCopy(key, period, lang);
  return joinCopy([always, maker && msg('saved_by', { name: nameIn(maker, lang) })]) ?? always;
}
