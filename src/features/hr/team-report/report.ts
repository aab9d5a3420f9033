/*
 * Fetches the report behind a team request and turns an untyped body into values the screen can
 * draw without further checks. fetchReport sends its answer through parseReport, which hands the
 * summary to summaryOf and its helpers. The PDF address is got by fetching the whole report again.
 * A failed request rejects in fetchReport, but becomes null in the two functions that return an
 * address.
 */
import { isRecord, numberOf, oneOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { pathOf, withQuery } from '@/core/net/paths';
import { isWebLink } from '@/core/net/safeLinks';

import type { ReportPeriod } from '../links';

const REPORT_STATUSES = ['scored', 'too_early', 'not_measurable', 'no_data'] as const;
/**
 * Caps strengths and weaknesses only; reasons and data notes are kept whole.
 */
const SHOWN = 3;

/** Half of a list of reasons would be another judgement: one odd entry empties it. */
const textsOf = (value: unknown): readonly string[] =>
  Array.isArray(value) && value.every((entry) => typeof entry === 'string') ? value : [];

function trendOf(value: unknown) {
  // An entry that is no record empties the whole trend, whereas a record with a bad month or score
  // is only left out itself.
  const entries = Array.isArray(value) && value.every(isRecord) ? value : [];
  return entries.flatMap(({ month, score }) => {
    const [text, points] = [textOf(month), numberOf(score)];
    // The pattern is tied to the start alone, so "2025-03-09" passes and is cut to "2025-03",
    // while "2025-7" fails. The null check keeps a score of 0.
    return text && /^\d{4}-\d{2}/.test(text) && points !== null ? [{ month: text.slice(0, 7), score: points }] : [];
  });
}

function summaryOf(raw: Readonly<Record<string, unknown>>) {
  const status = oneOf(raw['status'], REPORT_STATUSES) ?? 'no_data';
  // Score, grade, promotion and weak flag hold only for a scored report. In other statuses they
  // are withheld even if the server sends them, while verdict and action stay.
  const isScored = status === 'scored';
  return {
    status,
    score: isScored ? numberOf(raw['score']) : null,
    grade: isScored ? textOf(raw['grade']) : null,
    verdict: trimmedOf(raw['verdict']),
    action: trimmedOf(raw['action']),
    promotion: isScored ? trimmedOf(raw['promotion']) : null,
    promotionReasons: textsOf(raw['promotion_reasons']),
    weakFlag: isScored && raw['weak_flag'] === true,
    weakReasons: textsOf(raw['weak_reasons']),
    strengths: textsOf(raw['strengths']).slice(0, SHOWN),
    weaknesses: textsOf(raw['weaknesses']).slice(0, SHOWN),
    trend: trendOf(raw['trend']),
    dataNotes: textsOf(raw['data_notes']),
  };
}

/**
 * Derived from the parser, so a field added or changed there reaches the screen's types by itself.
 */
export type TeamReportSummary = ReturnType<typeof summaryOf>;

export interface TeamReport {
  readonly period: ReportPeriod;
  /** Works for a few minutes. */
  readonly pdfUrl: string | null;
  readonly summary: TeamReportSummary;
}

export function parseReport(body: unknown): TeamReport | null {
  const { period, summary, pdf_url: url } = recordOf(body);
  // Without a summary there is no report at all; an unknown period, by contrast, just falls back
  // to last6.
  if (!isRecord(summary)) return null;
  return {
    period: period === 'since_start' ? period : 'last6',
    pdfUrl: textOf(url),
    summary: summaryOf(summary),
  };
}

export const fetchReport = async (requestId: string, period: ReportPeriod): Promise<TeamReport | null> =>
  parseReport(await realReadPorts.request('GET', withQuery(pathOf('/team-requests', requestId, 'report'), { period })));

/** A fresh one for each opening: they expire. */
export const fetchReportPdfUrl = (requestId: string, period: ReportPeriod): Promise<string | null> =>
  fetchReport(requestId, period).then(
    (report) => report?.pdfUrl ?? null,
    () => null,
  );

/** Where the manager's voice note can be played now. */
export async function fetchVoiceUrl(requestId: string): Promise<string | null> {
  try {
    const body = await realReadPorts.request('GET', pathOf('/team-requests', requestId, 'voice-note', 'url'));
    const { url } = recordOf(body);
    // A refused link and a failed request both end as null, so the caller cannot tell them apart.
    return isWebLink(url) ? url : null;
  } catch {
    return null;
  }
}
