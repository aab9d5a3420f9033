import { type ComponentType, useMemo, useState } from 'react';
import type { ScrollViewProps } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useAuthStore } from '@/core/session/sessionStore';
import { loadingBannerVM, loadingChecklist } from '@/core/sync/statusLines';
import { conflictOk, failedDiscard } from '@/features/inbox/decisionActions';
import { QuickIcons } from '@/features/services/QuickIcons';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { TodayHeader } from '@/ui/people/TodayHeader';
import { NoCacheFace } from '@/ui/sync/NoCacheFace';
import { PullToRefresh } from '@/ui/sync/PullToRefresh';

import { useTodayLinks } from '../links';
import { headerVM } from '../model/headerVM';
import { approvalsFreshFor, pulseVM } from '../model/pulseVM';
import { createTodayMount, realMountPorts } from '../mount';
import { AndroidUpdateAsk } from '../parts/AndroidUpdateAsk';
import { LoadingFirstSync } from '../parts/LoadingFirstSync';
import { ReviewDoneToast } from '../parts/ReviewDoneToast';
import { INERT_PORTS, realActionPorts } from '../ports';
import { SectionFrame } from '../sections/SectionFrame';
import type { TodayActions, TodayView } from '../sections/sectionProps';
import { useTodayEnv } from '../todayEnv';
import { type Today, useToday } from '../useToday';
import { PayslipUnlock } from './PayslipUnlock';
import { TodayBody } from './TodayBody';
import { useDecisionHaptics } from './useDecisionHaptics';

type Mount = ReturnType<typeof createTodayMount>;

function useActions({ inert, refresh, refreshQuietly }: Today, mount: Mount, openPayslip: (path: string) => void) {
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
        refreshQuietly(); // what it was about may have changed since
      },
    };
  }, [inert, open, openPayslip, refresh, refreshQuietly, mount]);
}

/** Null while the phone has nothing to show. */
function useView({ snapshot, state, now }: Today, act: TodayActions): TodayView | null {
  const ctx = useCtx(now);
  const links = useTodayLinks();
  return useMemo(() => {
    if (snapshot.gated || !snapshot.data) return null;
    const { data, approvals, approvalsPulledAt, receivedAt, requests } = snapshot;
    const pulse = pulseVM(ctx, {
      variant: data.variant,
      needs: data.needsYou,
      approvals,
      items: state.items,
      isListFresh: approvalsFreshFor(approvalsPulledAt, receivedAt),
      links,
    });
    return { ctx, data, state, requests, pulse, links, act };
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
  if (today.state.screen === 'error') return <NoCacheFace ctx={ctx} busy={today.refreshing} onRetry={today.tryAgain} />;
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
  const { state, inert, refreshing, refresh, refreshQuietly } = today;
  const [mount] = useState(() => createTodayMount(realMountPorts));
  const [payslip, openPayslip] = useState<string | null>(null);
  const act = useActions(today, mount, openPayslip);
  const view = useView(today, act);
  const isPreview = useTodayEnv() !== null;
  useDecisionHaptics(state.items, inert);

  return (
    <TabPage onLayout={() => mount.onScreenLayout(Boolean(view?.pulse))}>
      {state.screen !== 'locked' && (
        <Scroll refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}>
          <Header today={today} />
          {view && !isPreview && <QuickIcons />}
          {view ? <TodayBody view={view} /> : <NoDay today={today} />}
        </Scroll>
      )}
      <PayslipUnlock path={payslip} onOpen={act.open} onClose={() => openPayslip(null)} />
      <ReviewDoneToast onDone={refreshQuietly} />
      {view && <AndroidUpdateAsk t={view.ctx.t} />}
    </TabPage>
  );
}
