import { ActivityIndicator } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCtx } from '@/core/feature/useCtx';
import { useHeld } from '@/core/feature/useHeld';
import { useNav } from '@/core/feature/useNav';
import { tx } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';
import { tokens } from '@/ui/theme/tokens';

import type { InboxBootstrap } from '../data/inboxBootstrap';
import type { InboxSnapshot } from '../data/inboxSource';
import { useInbox } from '../data/useInbox';
import { APPROVALS_PATH } from '../links';
import { ApproveSheet } from '../parts/ApproveSheet';
import { DocNoField } from '../parts/DocNoField';
import { OwnerStep } from '../parts/OwnerStep';
import { ReapproveBox } from '../parts/ReapproveBox';
import { RejectSheet } from '../parts/RejectSheet';
import { ReviewBar } from '../parts/ReviewBar';
import { ReviewBody } from '../parts/ReviewBody';
import { ReviewExtras } from '../parts/ReviewExtras';
import { ReviewPage } from '../parts/ReviewPage';
import { useReview } from './useReview';
import { useReviewActions } from './useReviewActions';

interface Wanted {
  /** Of the request; empty when the link did not say. */
  type: string;
  id: string;
}

/** One request, and the decision on it. */
export function ReviewScreen(wanted: Wanted) {
  const inbox = useInbox();
  const { now, refreshing, refresh, inert } = inbox;
  const snapshot = useHeld(inbox.snapshot); // a reason or a number may be half typed
  const ctx = useCtx(now);
  const { back } = useNav(inert, APPROVALS_PATH);
  if (snapshot.gated) return null;
  if (snapshot.data) return <Review {...wanted} inbox={inbox} snapshot={snapshot} data={snapshot.data} />;
  return (
    <ReviewPage onBack={back} backLabel={ctx.t('common.back')}>
      <OfflineEmpty ctx={ctx} busy={refreshing} onRetry={refresh} />
    </ReviewPage>
  );
}

interface Props extends Wanted {
  inbox: ReturnType<typeof useInbox>;
  snapshot: Extract<InboxSnapshot, { gated: false }>;
  data: InboxBootstrap;
}

function Review({ type, id, inbox, snapshot, data }: Props) {
  const { now, inert } = inbox;
  const { bottom } = useSafeAreaInsets();
  const review = useReview({ type, id, snapshot, data, now, inert });
  const on = useReviewActions({ type, id, data, inbox, review });
  const { ctx, item, vm, state, next, missing } = review;
  const hasDecided = state.kind === 'queued' || state.kind === 'sending' || state.kind === 'sent';
  const number = on.documentNo.shown && (
    <DocNoField
      label={ctx.t('inbox.document_no')}
      hint={tx(ctx, 'inbox.document_no_hint')}
      value={on.documentNo.value}
      onChange={on.documentNo.onChange}
    />
  );

  return (
    <ReviewPage
      title={vm.title ?? undefined}
      onBack={on.back}
      backLabel={ctx.t('common.back')}
      trailing={
        hasDecided &&
        next && (
          <LinkButton
            small
            label={ctx.t('inbox.next_request', { n: next.remaining })}
            onPress={() => on.goOn(next.path)}
          />
        )
      }
      bar={
        !missing && (
          <OnceRead of={vm.bar.kind}>
            <ReviewBar
              bar={vm.bar}
              bottom={bottom}
              busy={on.busy}
              onApprove={on.startApproval}
              onReject={on.startRejection}
              onUndo={on.undo}
              onOk={on.acknowledge}
            />
          </OnceRead>
        )
      }
    >
      {missing === 'loading' && <ActivityIndicator color={tokens.brand.trust} style={{ flexGrow: 1 }} />}
      {missing === 'unreachable' && <OfflineEmpty ctx={ctx} busy={on.busy} onRetry={on.fetchAgain} />}
      {!missing && (
        <>
          {on.problemKeys.map((key) => (
            <ErrorBanner key={key} text={ctx.t(key)} />
          ))}
          <ReviewBody
            vm={vm}
            historyTitle={tx(ctx, 'inbox.way_of_request')}
            onOpenFile={(fileId, label) => void on.openFile(fileId, label)}
          >
            {item && !inert && (
              <ReviewExtras ctx={ctx} item={item} variant={data.variant} online={inbox.online} onOpen={on.open} />
            )}
          </ReviewBody>
          {vm.owner && <OwnerStep vm={vm.owner} pay={on.pay} onPay={on.setPay} />}
          {vm.reapprove && <ReapproveBox vm={vm.reapprove} busy={on.busy} onSend={on.reapprove} extra={number} />}
        </>
      )}
      <ApproveSheet
        ctx={ctx}
        name={vm.reject.name}
        error={vm.reject.error}
        visible={on.sheet === 'approve'}
        signs={vm.owner !== null}
        onSend={on.confirmApproval}
        onClose={on.closeSheet}
      >
        {number}
      </ApproveSheet>
      <RejectSheet
        ctx={ctx}
        vm={vm.reject}
        visible={on.sheet === 'reject'}
        optional={vm.owner !== null}
        onSend={on.confirmRejection}
        onClose={on.closeSheet}
      />
    </ReviewPage>
  );
}
