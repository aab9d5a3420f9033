import { i18n, type Language, type Translate } from '@/core/lang/i18n';

import { type FoundersCopy, renderCopy } from '../../copy/copy';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { reportPdfHtml } from '../frame/paper';
import type { ReportKind } from '../frame/ReportKind';

const NOW = Date.parse('2026-03-01T22:30:00Z');

/** The paper of a report that the server answered with. */
export function paperIn<Report extends ReportEnvelope>(
  lang: Language,
  kind: ReportKind<Report>,
  body: unknown,
): string {
  const t = i18n.getFixedT(lang) as Translate;
  const r = (copy: FoundersCopy | null | undefined) => (copy ? renderCopy(t, copy) : '');
  const report = kind.parse(body);
  if (!report) throw new Error('The report cannot be read');
  return reportPdfHtml(kind, report, { t, r, lang, now: NOW }, []);
}
