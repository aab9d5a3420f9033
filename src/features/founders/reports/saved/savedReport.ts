import { refreshReads } from '@/core/feature/cachedQuery';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { pathOf } from '@/core/net/paths';

import { type FoundersPeriod, parsePeriod } from '../../copy/period';
import { readableBy } from '../../data/foundersWrite';
import { useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { idOf, iso, listIn, type Named, named } from '../../data/readers';
import { type Removal, useRemoval } from '../../data/useRemoval';
import { isReportKey, type ReportKey } from '../../report-wire/reportKeys';
import { cleanFilters, type ReportFilters } from '../../report-wire/reportPaths';

const API = '/founders/saved';

/** A report with what it is narrowed by. The comparison is never kept. */
export interface ReportTarget {
  readonly key: ReportKey;
  readonly filters: ReportFilters;
  /** Null for the report's own. */
  readonly period: FoundersPeriod | null;
}

export interface SavedReport extends ReportTarget {
  readonly id: string;
  readonly name: string;
  readonly created_by: Named | null;
  readonly created_at: string | null;
}

function parseSaved(value: unknown): SavedReport | null {
  const saved = recordOrNull(value);
  const [id, name, key] = [idOf(saved?.['id']), trimmedOf(saved?.['name']), saved?.['key']];
  if (!saved || !id || !name || !isReportKey(key)) return null;
  return {
    id,
    key,
    name,
    filters: cleanFilters(key, recordOrNull(saved['filters'])),
    period: parsePeriod(saved['period']),
    created_by: named(saved['created_by']),
    created_at: iso(saved['created_at']),
  };
}

export function parseSavedList(body: unknown): SavedReport[] | null {
  const list = listIn(body, 'saved', 'reports', 'items');
  return list && recordsOf(list, parseSaved);
}

const parseStored = (body: unknown) => parseSaved(recordOf(body)['saved'] ?? body);

export const savedRequest = ({ key, name, filters, period }: ReportTarget & { name: string }) => ({
  key,
  name: name.trim(),
  filters: cleanFilters(key, filters),
  period,
});

/** Filter by filter: a report with one more is another one. */
function saysOf(report: ReportTarget & { name: string }) {
  const { filters, ...rest } = savedRequest(report);
  return { ...rest, filters: Object.entries(filters) };
}

const refresh = () => refreshReads(foundersKeys.saved);

/** All founders share them. */
export const useSavedReports = () => useLive(foundersKeys.saved, API, { parse: parseSavedList });

export const saveReport = (draft: ReportTarget & { name: string }): OnlineWrite<ReturnType<typeof savedRequest>> => ({
  method: 'POST',
  path: API,
  body: savedRequest(draft),
  repeat: {
    about: draft.key,
    key: 'client_uuid',
    says: saysOf(draft),
    async read(answer) {
      const id = parseStored(answer)?.id;
      const saved = parseSavedList(await realReadPorts.request('GET', API))?.find((each) => each.id === id);
      return saved && saysOf(saved);
    },
  },
  via: readableBy(parseStored),
  after: () => void refresh().catch(() => undefined),
});

export const deleteSaved = (id: string): OnlineWrite => ({
  method: 'DELETE',
  path: pathOf(API, id),
  body: {},
  repeat: 'harmless',
});

export const useDeleteSaved = (): Removal => useRemoval({ remove: deleteSaved, refresh });
