import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { SalesBase } from '@/features/sales/useSalesBase';
import type { IconName } from '@/ui/icon/glyphs';
import type { HaloTone } from '@/ui/page/Halo';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { StateCard } from '@/ui/status/StateCard';

import type { ReportJob } from '../data/recentJobs';

interface Props {
  base: SalesBase;
  job: ReportJob;
  icon: IconName;
  tone?: HaloTone;
  title: string;
  body: string;
  /** Below the words, on the same card. */
  children?: ReactNode;
  /** At the foot of the page. */
  bar: ReactNode;
}

/** The page of an ordered report: one card that says how it stands, and what can be done. */
export const JobPage = ({ base: { ctx, nav }, job, children, bar, ...card }: Props) => (
  <TaskFrame
    title={ctx.t(`reports.kind_${job.kind}`)}
    onBack={nav.back}
    backLabel={ctx.t('common.back')}
    bar={<View style={{ gap: 4 }}>{bar}</View>}
  >
    <StateCard {...card}>{children}</StateCard>
  </TaskFrame>
);
