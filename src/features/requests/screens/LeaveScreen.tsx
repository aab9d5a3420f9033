import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { tx } from '@/core/format/viewContext';
import { PrimaryAction } from '@/ui/button/PrimaryAction';
import { Card } from '@/ui/list/Card';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { TitleBar } from '@/ui/page/TitleBar';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { leaveFormPath, REQUESTS_PATH } from '../links';
import { leaveHeroVM, leaveListsVM } from '../model/leaveVM';
import { DayOffLink } from '../parts/DayOffLink';
import { UpcomingRow } from '../parts/LeaveRow';
import { cardCells, VirtualListFrame } from '../parts/VirtualListFrame';
import { WORK_DAY_OFF_KEY } from '../requestKinds';
import type { OpenSnapshot } from '../requestsSource';
import { type ServicesView, useServices } from '../useServices';
import { useCatchUp } from './useCatchUp';

/** What is left of the year's leave, what comes up and what was. */
export function LeaveScreen() {
  const view = useServices();
  const { snapshot } = view;
  return snapshot.gated ? null : <OpenLeave view={view} snapshot={snapshot} />;
}

function OpenLeave({ view, snapshot }: { view: ServicesView; snapshot: OpenSnapshot }) {
  const ctx = useCtx(view.now);
  const { open, back } = useNav(view.inert);
  const { data } = view;
  const { requests, local } = snapshot;
  const { comingUp, history } = useMemo(() => leaveListsVM(ctx, requests, local), [ctx, requests, local]);
  const cells = useMemo(() => cardCells('history' as const, history?.rows ?? []), [history]);
  useCatchUp(view, snapshot);
  const offers = view.supports('leave.create');
  const requestLeave = offers ? tx(ctx, 'today.request_leave') : null;
  const dayOff = offers ? tx(ctx, WORK_DAY_OFF_KEY) : null;
  const openAll = () => open(REQUESTS_PATH);

  const header = (
    <>
      <TitleBar title={ctx.t('services.leave')} onBack={back} backLabel={ctx.t('common.back')} />
      {data ? (
        <>
          <LeaveHero vm={leaveHeroVM(ctx, data.today.leave_balance)} />
          {requestLeave && (
            <View style={styles.action}>
              <PrimaryAction icon="plus" label={requestLeave} onPress={() => open(leaveFormPath())} />
            </View>
          )}
          {dayOff && <DayOffLink label={dayOff} onPress={() => open(leaveFormPath('work_day_off'))} />}
          {comingUp && (
            <>
              <SectionTitle title={comingUp.title} link={comingUp.all} onLink={openAll} />
              <Card>
                {comingUp.rows.map((row, at) => (
                  <UpcomingRow key={row.key} row={row} first={at === 0} onOpen={open} />
                ))}
              </Card>
            </>
          )}
          {history && <SectionTitle title={history.title} link={history.all} onLink={openAll} />}
        </>
      ) : (
        <OfflineEmpty ctx={ctx} busy={view.refreshing} onRetry={view.refresh} />
      )}
    </>
  );
  return <VirtualListFrame ctx={ctx} view={view} header={header} cells={data ? cells : []} onOpen={open} />;
}

function LeaveHero({ vm: { label, annual, missing, minis } }: { vm: ReturnType<typeof leaveHeroVM> }) {
  return (
    <View style={styles.hero}>
      <SummaryHero
        tone="trust"
        label={label}
        big={annual?.remainingText}
        unit={annual?.unit}
        progress={annual?.fraction}
        word={missing}
        minis={minis}
      />
    </View>
  );
}

const styles = StyleSheet.create({ hero: { marginTop: 12 }, action: { marginTop: 16 } });
