import { type ComponentType, useMemo, useState } from 'react';
import type { ScrollViewProps } from 'react-native';

import { leftOutIfBroken } from '@/core/feature/leftOutIfBroken';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useAuthStore } from '@/core/session/sessionStore';
import { loadingBannerVM, loadingChecklist } from '@/core/sync/statusLines';
import { conflictOk, failedDiscard } from '@/features/inbox/decisionActions';
import { TodayShortcuts } from '@/features/services/TodayShortcuts';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TodayHeader } from '@/ui/people/TodayHeader';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

import { INERT_PORTS, realActionPorts } from '../data/ports';
import { useTodayEnv } from '../data/todayEnv';
import { type Today, useToday } from '../data/useToday';
import { headerVM } from '../model/headerVM';
import { createTodayMount, realMountPorts, SILENT_MOUNT_PORTS } from '../model/mount';
import { approvalsFreshFor, pulseVM } from '../model/pulseVM';
import { withoutPace } from '../model/withoutPace';
import { AndroidUpdateAsk } from '../parts/AndroidUpdateAsk';
import { LoadingFirstSync } from '../parts/LoadingFirstSync';
import { ReviewDoneToast } from '../parts/ReviewDoneToast';
import { SectionFrame } from '../sections/SectionFrame';
import type { TodayActions, TodayView } from '../sections/sectionProps';
import { SignatureAsk } from '../sections/SignatureAsk';
import { PayslipUnlock } from './PayslipUnlock';
import { TodayBody } from './TodayBody';
import { useDecisionHaptics } from './useDecisionHaptics';
import { useTodayLinks } from './useTodayLinks';

type Mount = ReturnType<typeof createTodayMount>;

function useActions(
  { inert, online, refresh, refreshQuietly }: Today,
  mount: Mount,
  openPayslip: (path: string) => void,
) {
  const { open } = useNav(inert);
  return useMemo((): TodayActions => {
    const ports = inert ? INERT_PORTS : realActionPorts;
    return {
      open,
      openPayslip,
      refresh,
      onCardMeasured: mount.onCardMeasured,
      dismiss({ id, status }) {
        if (status === 'conflict') conflictOk(ports, id);
        else failedDiscard(ports, id, true);
        if (online) refreshQuietly(); // what it was about may have changed since
      },
    };
  }, [inert, online, open, openPayslip, refresh, refreshQuietly, mount]);
}

/** Null while the phone has nothing to show. */
function useView({ snapshot, state, now }: Today, act: TodayActions): TodayView | null {
  const ctx = useCtx(now);
  const links = useTodayLinks();
  return useMemo(() => {
    if (snapshot.gated || !snapshot.data) return null;
    const { approvals, approvalsPulledAt, receivedAt, requests } = snapshot;
    const data = withoutPace(snapshot.data, receivedAt, ctx.now);
    const pulse = leftOutIfBroken('today.pulse', () =>
      pulseVM(ctx, {
        variant: data.variant,
        needs: data.needsYou,
        approvals,
        items: state.items,
        isListFresh: approvalsFreshFor(approvalsPulledAt, receivedAt),
        links,
      }),
    );
    return { ctx, data, receivedAt, state, requests, pulse, links, act };
  }, [ctx, snapshot, state, links, act]);
}

function Header({ today: { data, state, now } }: { today: Today }) {
  const ctx = useCtx(now);
  const name = useAuthStore(({ user }) => user?.full_name) ?? '';
  const person = data?.employee ?? { name: { ar: name, en: name } };
  const welcome = state.screen === 'first_today';
  return <TodayHeader vm={headerVM(ctx, person, data?.variant ?? 'none', { welcome })} />;
}

/** While there is no day to show: what is being fetched, or that it could not be. */
function NoDay({ today }: { today: Today }) {
  const ctx = useCtx(today.now);
  if (today.state.screen === 'error')
    return <OfflineEmpty ctx={ctx} busy={today.refreshing} onRetry={today.tryAgain} />;
  return (
    <SectionFrame>
      <LoadingFirstSync banner={loadingBannerVM(ctx)} checklist={loadingChecklist(ctx, today.loading)} />
    </SectionFrame>
  );
}

interface Props {
  /** A test has no navigation, which the dock's own view needs. */
  scroll?: ComponentType<ScrollViewProps>;
}

/** The screen that opens the day: what needs this employee now, from the phone's own store. */
export function TodayRoute({ scroll: Scroll = DockScrollView }: Props) {
  const today = useToday();
  const { state, inert, refreshing, refreshQuietly } = today;
  const isPreview = useTodayEnv() !== null;
  const [mount] = useState(() => createTodayMount(isPreview ? SILENT_MOUNT_PORTS : realMountPorts));
  const [payslip, openPayslip] = useState<string | null>(null);
  const act = useActions(today, mount, openPayslip);
  const view = useView(today, act);
  useDecisionHaptics(state.items, inert);

  return (
    <TabPage onLayout={() => mount.onScreenLayout(Boolean(view?.pulse))}>
      {state.screen !== 'locked' && (
        <Scroll refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={act.refresh} />}>
          <Header today={today} />
          {view && !isPreview && <TodayShortcuts />}
          {view && !isPreview && <SignatureAsk view={view} />}
          {view ? <TodayBody view={view} /> : <NoDay today={today} />}
        </Scroll>
      )}
      <PayslipUnlock path={payslip} onOpen={act.open} onClose={() => openPayslip(null)} />
      {!isPreview && <ReviewDoneToast onDone={refreshQuietly} />}
      {view && !isPreview && <AndroidUpdateAsk t={view.ctx.t} />}
    </TabPage>
  );
}
