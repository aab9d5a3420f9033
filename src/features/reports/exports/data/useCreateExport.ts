import type { SendEnd } from '@/core/feature/onlineWrite';
import { recordOf, textOf } from '@/core/feature/parse';
import { employeeTurn } from '@/core/feature/perOwner';
import type { Nav } from '@/core/feature/useNav';
import { useWrite } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';
import { reportJobPath } from '@/features/sales/links';
import { clock } from '@/platform/clock/clock';
import { retryAfterOf } from '@/ui/paper/exportPorts';

import { createExport } from './exportJobs';
import { addJob, type ReportJob } from './recentJobs';
import { recentStore } from './recentStore';
import { useWait } from './useWait';

type Order = Pick<ReportJob, 'kind' | 'config' | 'request'>;

/** Also that of a try from before the page was left, if it was the same order. */
const jobOf = (end: SendEnd | null): string | null =>
  end?.kind === 'done' || (end?.kind === 'earlier' && end.isSame) ? textOf(recordOf(end.answer)['export_id']) : null;

/** Orders a report and goes on to its page. */
export function useCreateExport(nav: Nav) {
  const t = useT();
  const { left, start } = useWait();
  // the wait has a line of its own
  const { busy, notice, refuse, send } = useWrite({
    refusal: ({ status }) => (status === 429 ? '' : t('reports.create_failed')),
  });

  async function create({ kind, config, request }: Order, replaces?: string): Promise<void> {
    const turn = employeeTurn();
    const end = await send({
      ...createExport(kind, request),
      // also for somebody who has left the page: the server makes the file all the same
      after(answered) {
        const exportId = jobOf(answered);
        if (!exportId || turn !== employeeTurn()) return;
        const job = { exportId, kind, config, request, replaces, createdAt: clock.now(), file: null } as const;
        recentStore.update((jobs) => addJob(jobs, { ...job, status: 'pending' }));
      },
    });
    const exportId = jobOf(end);
    if (exportId) nav.replace(reportJobPath(exportId));
    else if (end?.kind === 'done') refuse(t('reports.create_failed'));
    const wait = end?.kind === 'refused' && retryAfterOf(end.failure);
    if (wait) start(wait);
  }
  return { busy, notice, waitS: left, create };
}
