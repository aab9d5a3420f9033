/*
 * Starts report exports as jobs and tells how they stand. The POST route reads the order and hands
 * the building of the workbook to the job store; the GET route looks the job up by id, and
 * statusOf shapes the answer. Both share the one store and need the sales.export capability.
 */
import type { Route } from '../area';
import { createExportJobs, type ExportJob } from '../core/exportJobs';
import { once } from '../http/once';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { readOrder } from './exportParams';
import { reportWorkbook } from './reportWorkbook';

const jobs = createExportJobs<null>({ lastsMs: 24 * 60 * 60 * 1000 });
export const exportControls = jobs.controls;

function statusOf(job: ExportJob<null>) {
  if (job.status === 'ready') {
    const { id, sha256, name, mime } = job.file;
    const file = { file_id: id, sha256, file_name: name, mime, expires_at: new Date(job.expiresAt).toISOString() };
    return { status: 'ready', error: null, ...file };
  }
  if (job.status === 'pending') return { status: 'pending' };
  // a job whose file was dropped has failed without an error
  return { status: 'failed', error: job.status === 'failed' ? job.error : null };
}

export const exportRoutes: readonly Route[] = [
  signedIn('POST', '/exports', ({ state, caller: { person }, body }) => ({
    body: once(state, person, body['client_uuid'], () => {
      // Read before the job starts, so a bad order is refused in this very answer and not found
      // out later as a failed job.
      const order = readOrder(state, person, body);
      return { export_id: jobs.start(state, person, { facts: null, build: (plan) => reportWorkbook(order, plan) }) };
    }),
  })),
  signedIn('GET', '/exports/:id', async ({ state, caller: { person } }, { id }) => ({
    body: statusOf(await jobs.find(state, person, id)),
  })),
].map((route) => served('sales.export', route));
