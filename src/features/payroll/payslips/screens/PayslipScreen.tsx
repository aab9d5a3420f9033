import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { routeTo } from '@/ui/page/routeTo';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { Enclave } from '../../enclave/Enclave';
import { EnclavePage, EnclaveScroll } from '../../enclave/EnclavePage';
import { lockHeaderChip } from '../../enclave/headerChip';
import { StateMessage } from '../../enclave/StateMessage';
import type { Payslip } from '../data/payslip';
import { type PayslipItem, usePayslips } from '../data/payslipsSource';
import { usePayslip } from '../data/usePayslip';
import { monthPayslip } from '../model/labels';
import { payslipMessage, payslipVM, withSynced } from '../model/payslipVM';
import { PayslipBody } from '../parts/PayslipBody';
import { usePayslipActions } from './usePayslipActions';

export const PayslipRoute = routeTo(({ id }) => (
  <Enclave entry="payslips" name="payslip">
    <PayslipScreen id={id} />
  </Enclave>
));

function PayslipScreen({ id }: { id: string }) {
  const { snapshot, now, online } = usePayslips();
  const ctx = useCtx(now);
  const nav = useNav();
  const item = snapshot.gated ? undefined : snapshot.payslips.find((each) => each.id === id);
  const { kind, payslip, retry } = usePayslip(id, item?.revision ?? null, online);
  const period = payslip?.period ?? item?.period;

  return (
    <EnclavePage title={period ? monthPayslip(ctx, period) : ctx.t('payroll.payslip')} chip={lockHeaderChip(ctx)}>
      <EnclaveScroll refresh={{ onRefresh: retry }}>
        {payslip ? (
          <Shown key={payslip.revision} ctx={ctx} payslip={payslip} item={item} isStale={kind === 'stale'} />
        ) : (
          <StateMessage message={payslipMessage(ctx, kind)} onBack={() => nav.back()} onRetry={retry} />
        )}
      </EnclaveScroll>
    </EnclavePage>
  );
}

interface Props {
  ctx: ViewContext;
  payslip: Payslip;
  item: PayslipItem | undefined;
  isStale: boolean;
}

function Shown({ ctx, payslip, item, isStale }: Props) {
  const actions = usePayslipActions(payslip);
  const received_at = payslip.received_at ?? actions.receivedAt;
  const vm = payslipVM(ctx, withSynced({ ...payslip, received_at }, item), isStale);
  return (
    <>
      <PayslipBody vm={vm} />
      {actions.pdfProblem && <ErrorBanner text={actions.pdfProblem} />}
      {vm.confirm && actions.receiptProblem && <ErrorBanner text={actions.receiptProblem} />}
      {vm.confirm && (
        <PulseCta decides icon="fingerprint" label={vm.confirm} busy={actions.isConfirming} onPress={actions.confirm} />
      )}
      {vm.save && <GhostButton icon="share" label={vm.save} disabled={actions.isSaving} onPress={actions.save} />}
    </>
  );
}
