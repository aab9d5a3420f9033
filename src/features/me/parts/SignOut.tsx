import { useEffect } from 'react';

import { hasOpenTry } from '@/core/feature/onlineWrite';
import type { ViewContext } from '@/core/format/viewContext';
import { useT } from '@/core/lang/useT';
import { hasOpenVisit } from '@/core/session/auth';
import { useSignOutFlow } from '@/core/session/sign-out/useSignOutFlow';
import { isViewingAs, requestExitViewAs } from '@/core/session/view-as/viewAs';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { GhostButton } from '@/ui/button/GhostButton';
import { ConfirmSheet } from '@/ui/looks/me/ConfirmSheet';

import { lostWork } from '../model/unsentWork';
import { UnsentSheet } from './UnsentSheet';

interface Props {
  ctx: ViewContext;
  outbox: readonly OutboxRow[];
  online: boolean;
  inert: boolean;
}

/** The button to leave, and what has to be asked before. */
export function SignOut({ ctx, outbox, online, inert }: Props) {
  const t = useT();
  const { flow, state } = useSignOutFlow();
  const lost = lostWork(ctx, state.kind === 'sheet' ? outbox : []);
  const isSent = state.kind === 'sheet' && lost.count === 0;
  useEffect(() => void (isSent && flow.recount()), [flow, isSent]);
  const isVisiting = state.kind !== 'idle' && hasOpenVisit();
  const isUnanswered = state.kind === 'confirm' && hasOpenTry();
  function press(): void {
    // it only leads back to the owner's own app, and removes nothing
    if (isViewingAs()) void requestExitViewAs();
    else if (!inert) void flow.start();
  }
  return (
    <>
      <GhostButton danger label={t('me.sign_out')} onPress={press} />
      <ConfirmSheet
        visible={state.kind === 'confirm'}
        title={t('signout.question')}
        body={t(isVisiting ? 'signout.visit_open' : isUnanswered ? 'signout.unanswered' : 'signout.removes_data')}
        confirm={t('signout.confirm')}
        cancel={t('signout.stay')}
        onConfirm={() => void flow.confirm()}
        onClose={flow.cancel}
      />
      <UnsentSheet
        visible={state.kind === 'sheet'}
        lost={{ ...lost, count: lost.count || (state.kind === 'sheet' ? state.n : 0) }}
        isVisiting={isVisiting}
        online={online}
        sending={state.kind === 'sheet' && state.sending}
        onSend={() => void flow.sendFirst()}
        onLeave={() => void flow.signOutAnyway()}
        onClose={flow.cancel}
      />
    </>
  );
}
