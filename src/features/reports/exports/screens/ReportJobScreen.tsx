/*
 * Shows one ordered report by its id and follows it from waiting to a file or a failure. The
 * screen finds the job in the recent ones, keeps it polled, and picks one of four components by
 * its state. A job that is no longer there leads to its replacement or to the list of reports, and
 * an expired one leads back to the form.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { originHref } from '@/core/nav/originTab';
import { useIsOnline } from '@/core/sync/syncStore';
import { reportJobPath, REPORTS_PATH, reportNewPath } from '@/features/sales/links';
import { type SalesBase, useSalesBase } from '@/features/sales/useSalesBase';
import { GhostButton } from '@/ui/button/GhostButton';
import { StickyBar } from '@/ui/page/StickyBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { jobState, type ReportJob } from '../data/recentJobs';
import { useRecentJobs } from '../data/recentStore';
import { useCreateExport } from '../data/useCreateExport';
import { useJobPolling } from '../data/useJobPolling';
import { useShareExport } from '../data/useShareExport';
import { whyLine } from '../model/configVM';
import { canPreview, FilePreview } from '../parts/FilePreview';
import { Indeterminate } from '../parts/Indeterminate';
import { JobPage } from '../parts/JobPage';
import { WhyBanner } from '../parts/WhyBanner';

/** One ordered report, until its file is taken. */
export function ReportJobScreen({ exportId }: { exportId: string }) {
  const base = useSalesBase();
  const jobs = useRecentJobs();
  const job = jobs.find((each) => each.exportId === exportId);
  // Called before the check below, and so also with undefined, because hooks must run in the same
  // order on every render.
  useJobPolling(job);
  if (!job) {
    // it failed, and was ordered once more from this very page
    const next = jobs.find(({ replaces }) => replaces === exportId);
    // If job A failed and was ordered again as B, B has A in `replaces`, so the page of A moves on
    // to B. With no such job it goes to the list of reports.
    return <Redirect href={originHref(next ? reportJobPath(next.exportId) : REPORTS_PATH)} />;
  }
  // The state depends on the time as well as on the job, so the same job can get another page
  // later.
  const State = STATES[jobState(job, base.now)];
  // A change of state changes the component type, so React drops the old page with its local
  // state, such as an open preview.
  return <State base={base} job={job} />;
}

interface Props {
  base: SalesBase;
  job: ReportJob;
}

/**
 * The id goes along so that the form can begin with the choices of this job.
 */
const Expired = ({ job }: Props) => <Redirect href={originHref(reportNewPath(job.kind, job.exportId))} />;

const Preparing = ({ base, job }: Props) => (
  <JobPage
    base={base}
    job={job}
    icon="clock"
    tone="blue"
    title={base.ctx.t('reports.preparing_title')}
    body={base.ctx.t('reports.preparing_body')}
    bar={
      <View style={SIDE}>
        <GhostButton label={base.ctx.t('reports.cancel')} onPress={base.nav.back} />
      </View>
    }
  >
    <Indeterminate />
  </JobPage>
);

function Ready({ base, job }: Props) {
  const { ctx } = base;
  const { file } = job;
  const { busy, failed, shareFile } = useShareExport();
  // Only the preview button sets this to true, and that button is there only where canPreview
  // allows it. The preview is mounted while it is open, so each opening loads the file afresh.
  const [isOpen, setOpen] = useState(false);
  const bar = (
    <>
      <View style={SIDE}>
        {failed && <ErrorBanner text={ctx.t('reports.share_failed')} />}
        {canPreview(file) && (
          <GhostButton icon="eye" label={ctx.t('reports.preview')} disabled={busy} onPress={() => setOpen(true)} />
        )}
      </View>
      <StickyBar
        label={ctx.t('reports.share_file')}
        busy={busy}
        onPress={() => file && void shareFile(file)}
        bottom={0}
      />
    </>
  );
  const words = { title: ctx.t('reports.ready_title'), body: ctx.t('reports.ready_meta') };
  return (
    <JobPage base={base} job={job} icon="check" tone="green" {...words} bar={bar}>
      {file?.fileName && (
        <Text selectable variant="label" style={NAME}>
          {file.fileName}
        </Text>
      )}
      {isOpen && file && (
        <FilePreview ctx={ctx} file={file} title={ctx.t(`reports.kind_${job.kind}`)} onClose={() => setOpen(false)} />
      )}
    </JobPage>
  );
}

function Failed({ base, job }: Props) {
  const { ctx, nav } = base;
  const { busy, notice, waitS, create } = useCreateExport(nav);
  // Any reason, such as being offline or having to wait, both shows the banner and switches the
  // button off.
  const why = whyLine(ctx, { online: useIsOnline(), waitS });
  // The same job is sent again as it was ordered, without going through the form. The id of the
  // failed one is the second argument, so that the new job can be found as its replacement.
  const bar = (
    <>
      <WhyBanner why={why} />
      {notice && (
        <View style={SIDE}>
          <ErrorBanner text={notice} />
        </View>
      )}
      <StickyBar
        label={ctx.t('reports.try_again')}
        busy={busy}
        disabled={why !== null}
        onPress={() => void create(job, job.exportId)}
        bottom={0}
      />
    </>
  );
  const words = { title: ctx.t('reports.failed_title'), body: ctx.t('reports.failed_body') };
  return <JobPage base={base} job={job} icon="alert" {...words} bar={bar} />;
}

/**
 * The keys are the states a job can have, so a new state needs a page here. The table stands
 * outside the components to keep their types the same between renders; new ones each time would
 * remount the page.
 */
const STATES = { preparing: Preparing, ready: Ready, failed: Failed, expired: Expired };

const SIDE = { gap: 10, paddingHorizontal: 16, paddingBottom: 4 } as const;
/**
 * A file name is set from left to right, also where the app runs from right to left.
 */
const NAME = { color: tokens.textColors.primary, textAlign: 'center', writingDirection: 'ltr' } as const;
