import { isRecord, listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { isReportKind, type ReportKind } from '../reportKinds';
import type { ExportJobFile, ExportRequest, ExportStatus } from './exportJobs';
import type { ReportConfig } from './reportConfig';

const HOUR = 60 * 60 * 1000;
/** A job this old shows as expired, whatever its status. */
export const EXPIRE_MS = 24 * HOUR;
export const KEEP_MS = 48 * HOUR;
export const MAX_RECENT = 12;

const STATUSES = ['pending', 'ready', 'failed', 'expired'] as const;

/** An export that the employee has ordered. */
export interface ReportJob {
  readonly exportId: string;
  readonly kind: ReportKind;
  /** When the phone got the id, in epoch milliseconds. */
  readonly createdAt: number;
  readonly config: ReportConfig;
  /** As it was sent, to order the same once more. */
  readonly request: ExportRequest;
  /** The last that the phone has heard. */
  readonly status: (typeof STATUSES)[number];
  readonly file: ExportJobFile | null;
  /** The failed job in whose place this one came, for the screen that still shows that one. */
  readonly replaces?: string;
}

export type JobState = 'preparing' | 'ready' | 'failed' | 'expired';

const expiryOf = ({ file }: ReportJob): number => Date.parse(file?.expiresAt ?? '');

export function expiresAtMs(job: ReportJob): number {
  const at = expiryOf(job);
  return Number.isNaN(at) ? job.createdAt + EXPIRE_MS : at;
}

export function jobState(job: ReportJob, nowMs: number): JobState {
  const { status, createdAt } = job;
  const isDropped = status === 'ready' && nowMs >= expiryOf(job);
  if (status === 'expired' || nowMs - createdAt >= EXPIRE_MS || isDropped) return 'expired';
  return status === 'pending' ? 'preparing' : status;
}

/** The server may know more. */
export const needsCheck = (job: ReportJob, nowMs: number): boolean =>
  ['preparing', 'ready'].includes(jobState(job, nowMs));

export const pruneJobs = (jobs: readonly ReportJob[], nowMs: number): ReportJob[] =>
  jobs
    .filter(({ createdAt }) => nowMs - createdAt < KEEP_MS)
    .toSorted((a, b) => b.createdAt - a.createdAt)
    .slice(0, MAX_RECENT);

/** The new job first, without the one that it replaces. */
export const addJob = (jobs: readonly ReportJob[], job: ReportJob): ReportJob[] => [
  job,
  ...jobs.filter(({ exportId }) => exportId !== job.exportId && exportId !== job.replaces),
];

function afterStatus(job: ReportJob, status: ExportStatus): ReportJob {
  if (status.kind === 'pending') return { ...job, status: 'pending' };
  if (status.kind === 'ready') return { ...job, status: 'ready', file: status.file };
  return { ...job, status: status.kind === 'failed' && status.expired ? 'expired' : 'failed', file: null };
}

export const applyStatus = (jobs: readonly ReportJob[], exportId: string, status: ExportStatus): ReportJob[] =>
  jobs.map((job) => (job.exportId === exportId && status.kind !== 'unknown' ? afterStatus(job, status) : job));

function fileOf(stored: unknown): ExportJobFile | null {
  const { fileId, sha256, fileName, mime, expiresAt } = recordOf(stored);
  const [id, digest] = [textOf(fileId), textOf(sha256)];
  if (!id || !digest) return null;
  return { fileId: id, sha256: digest, fileName: textOf(fileName), mime: textOf(mime), expiresAt: textOf(expiresAt) };
}

/** What an older build has stored loses only the entries that cannot be used. */
export const parseJobs = (body: unknown): ReportJob[] =>
  listOf(recordOf(body)['jobs'], (entry) => {
    const { exportId, kind, createdAt, config, request, status, file } = recordOf(entry);
    const { params, sections } = recordOf(request);
    const [id, at, known] = [textOf(exportId), numberOf(createdAt), oneOf(status, STATUSES)];
    if (!id || at === null || !known || !isReportKind(kind)) return null;
    if (!isRecord(config) || !isRecord(params) || !Array.isArray(sections)) return null;
    return {
      exportId: id,
      kind,
      createdAt: at,
      config: { ...config, kind } as unknown as ReportConfig,
      request: { params, sections: listOf(sections, textOf) },
      status: known,
      file: fileOf(file),
    };
  });
