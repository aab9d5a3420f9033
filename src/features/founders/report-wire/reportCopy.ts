import { baghdadDay } from '@/core/format/days';

import { type FoundersCopy, joinCopy, msg, text } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { clock } from '../copy/figures';
import { periodCopy } from '../copy/period';
import { type PeriodEcho, type SourceFreshness, SOURCES } from './envelope';
import type { ReportKey } from './reportKeys';

export const reportTitle = (key: ReportKey): FoundersCopy => msg(`report_${key}`);

/** The period that a report says it covers: the server's own words first. */
export function echoCopy(echo: PeriodEcho | null, lang: string): FoundersCopy | null {
  const label = lang === 'ar' ? echo?.label_ar : echo?.label_en;
  if (label) return text(label);
  if (echo?.rule === 'latest') return msg('hub_latest');
  return echo?.rule === 'last_90_days' ? msg('period_last_90_days') : periodCopy(echo, lang);
}

/** When each source of a report was last loaded: the time of today, else the day. */
export function freshnessCopy(freshness: SourceFreshness, lang: string, now: number): FoundersCopy | null {
  const pieces = SOURCES.map((source) => {
    const at = freshness[source];
    const when = baghdadDay(at) === baghdadDay(now) ? clock(at, lang) : shortDate(lang, at);
    const name = msg(source === 'repzo' ? 'src_repzo_app' : `src_${source}`);
    return at && when ? msg('fresh_source', { source: name, when }) : null;
  });
  return joinCopy(pieces);
}
