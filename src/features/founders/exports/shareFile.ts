import { failureOf } from '@/core/feature/failureOf';
import { type ExportPorts, plainName, retryAfterOf, shareChecked, untilMade } from '@/ui/paper/exportPorts';
import { XLSX_MIME } from '@/ui/paper/shareExcel';

import type { FoundersPeriod } from '../copy/period';
import type { ReportKey } from '../report-wire/reportKeys';
import { type ReportFilters, routeParams } from '../report-wire/reportPaths';
import type { ExportResult } from './exportResult';
import type { FoundersFile } from './foundersFile';
import { FOUNDERS_EXPORTS_PATH, type FoundersDownload, type FoundersJob, foundersJob, jobIdOf } from './job';

/** A listed link is used only while it is good for this long. */
const LINK_MARGIN_MS = 20_000;

const MIME = {
  xlsx: XLSX_MIME,
  pdf: 'application/pdf',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
} as const;
type Format = keyof typeof MIME;

export interface ReportOrder {
  readonly key: ReportKey;
  readonly filters: ReportFilters;
  readonly period: FoundersPeriod | null;
  readonly lang: string;
}

const foundersExportRequest = ({ key, filters, period, lang }: ReportOrder, clientUuid: string) => ({
  client_uuid: clientUuid,
  kind: `founders.${key}`,
  format: 'xlsx',
  lang,
  params: routeParams(key, filters, period),
});

const shareDownload = async (
  ports: ExportPorts,
  { url, sha256, name, mime }: FoundersDownload,
  format: Format,
): Promise<ExportResult> => ({
  kind: await shareChecked(ports, {
    url,
    sha256,
    name: plainName(`Tarvo-report.${format}`, name),
    mime: mime ?? MIME[format],
  }),
});

type Ended = FoundersJob | { readonly kind: 'timeout' | 'closed' };

function shareJob(ports: ExportPorts, job: Ended, format: Format): ExportResult | Promise<ExportResult> {
  if (job.kind === 'ready') return shareDownload(ports, job.download, format);
  if (job.kind === 'timeout' || job.kind === 'closed') return { kind: job.kind };
  return { kind: job.kind === 'failed' && job.expired ? 'expired' : 'failed' };
}

/** Waits for a job, such as a file that the assistant is making, and shares what it gives. */
export async function shareAssistantFile(
  ports: ExportPorts,
  exportId: string,
  format: 'xlsx' | 'pptx',
): Promise<ExportResult> {
  if (!ports.isOnline()) return { kind: 'offline' };
  return shareJob(ports, await untilMade(ports, () => foundersJob(ports, exportId)), format);
}

function refusal(error: unknown): ExportResult {
  const { status, code } = failureOf(error);
  if (status === 503 || code === 'not_served') return { kind: 'not_served' };
  const retryAfterS = retryAfterOf(error);
  return retryAfterS === null ? { kind: 'failed' } : { kind: 'rate_limited', retryAfterS };
}

/** Has the server make a report's workbook, and shares it. */
export async function runFoundersExcel(ports: ExportPorts, order: ReportOrder): Promise<ExportResult> {
  if (!ports.isOnline()) return { kind: 'offline' };
  let id;
  try {
    id = jobIdOf(await ports.post(FOUNDERS_EXPORTS_PATH, foundersExportRequest(order, ports.uuid())));
  } catch (error) {
    return refusal(error);
  }
  return id ? shareAssistantFile(ports, id, 'xlsx') : { kind: 'failed' };
}

/** The file's own link, when it still lasts. */
export function freshListedLink(file: FoundersFile, now: number): FoundersDownload | null {
  const { download_url: url, download_expires_at: expiresAt, sha256, name, mime } = file;
  const lasts = Date.parse(expiresAt ?? '') - now >= LINK_MARGIN_MS;
  return url && sha256 && lasts ? { url, expiresAt, sha256, name, mime } : null;
}

/** A file from the list. One that is not ready is not waited for. */
export async function shareFoundersFile(ports: ExportPorts, file: FoundersFile, now: number): Promise<ExportResult> {
  if (!ports.isOnline()) return { kind: 'offline' };
  const format = file.format === 'other' ? 'xlsx' : file.format;
  const link = freshListedLink(file, now);
  return link ? shareDownload(ports, link, format) : shareJob(ports, await foundersJob(ports, file.id), format);
}
