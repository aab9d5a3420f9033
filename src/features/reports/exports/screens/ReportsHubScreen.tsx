/*
 * Lists the recent report files and the reports that can be ordered, each section on its own card.
 * The view model is built from the viewer's rights, the recent jobs and the time, and the page
 * draws what it gives. A tap on a recent file goes through one function that decides by the state
 * of the job, while a tap on a report to order opens its own target.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { reportJobPath, reportNewPath } from '@/features/sales/links';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { TitleBar } from '@/ui/page/TitleBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Pill } from '@/ui/status/Pill';
import { StateCard } from '@/ui/status/StateCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useRecentJobs } from '../data/recentStore';
import { useCheckJobs } from '../data/useCheckJobs';
import { useShareExport } from '../data/useShareExport';
import { hubVM, type RecentJobRow } from '../model/hubVM';
import { CardLines } from '../parts/CardLines';
import { RecentRow } from '../parts/RecentRow';

/** The reports that can be ordered, and the files of the last two days. */
export function ReportsHubScreen() {
  const { ctx, nav, served, viewer, links, now } = useSalesBase();
  const jobs = useRecentJobs();
  // Spread whole into the pull-to-refresh control, so what this hook returns has to match the
  // props of that control.
  const checking = useCheckJobs();
  const { busy, failed, shareJob } = useShareExport();
  // The share hook has one busy flag for the whole page, so the row that was tapped is remembered
  // here. It is not cleared afterwards, which does not matter because it is read only together
  // with busy.
  const [shared, setShared] = useState<string | null>(null);
  const vm = hubVM(ctx, { served, viewer, compare: links.compare, jobs, nowMs: now });

  // A job in preparation opens its own page. A failed or expired one opens the form, with its id
  // to bring back the choices. A ready one is shared from here, unless a share is already running.
  function act({ exportId, kind, state }: RecentJobRow): void {
    if (state === 'preparing') nav.open(reportJobPath(exportId));
    else if (state !== 'ready') nav.open(reportNewPath(kind, exportId));
    else if (!busy) {
      // While a is being shared, only row a shows the spinner. A tap on another ready row b does
      // nothing until busy ends, but rows in other states still open.
      setShared(exportId);
      void shareJob(exportId);
    }
  }
  // Recent files and the card for "no reports" do not exclude each other: somebody who may order
  // nothing still sees the files that are there.
  return (
    <TabPage>
      <View style={{ paddingHorizontal: 16 }}>
        <TitleBar title={ctx.t('reports.title')} onBack={nav.back} backLabel={ctx.t('common.back')} />
      </View>
      <DockScrollView refreshControl={<PullToRefresh {...checking} />}>
        {vm.lead && (
          <Text variant="para" style={{ color: tokens.textColors.secondary }}>
            {vm.lead}
          </Text>
        )}
        {vm.sections.length === 0 && (
          <StateCard icon="doc" title={ctx.t('reports.none_title')} body={ctx.t('reports.none_body')} />
        )}
        {vm.recent.length > 0 && (
          <>
            <SectionTitle title={ctx.t('reports.recent_files')} />
            <CardLines>
              {vm.recent.map((row) => (
                <RecentRow key={row.exportId} row={row} busy={busy && row.exportId === shared} onPress={act} />
              ))}
            </CardLines>
            {failed && <ErrorBanner text={ctx.t('reports.share_failed')} />}
          </>
        )}
        {vm.sections.map(({ key, title, rows }) => (
          <View key={key}>
            <SectionTitle title={title} />
            <CardLines>
              {rows.map(({ key: id, icon, tone, pill, ...row }) => (
                <Row
                  key={id}
                  {...row}
                  tile={tone}
                  icon={icon}
                  trailing={pill && <Pill pill={pill} />}
                  a11yExtra={pill?.label}
                  metaLines={0}
                  onOpen={nav.open}
                />
              ))}
            </CardLines>
          </View>
        ))}
      </DockScrollView>
    </TabPage>
  );
}
