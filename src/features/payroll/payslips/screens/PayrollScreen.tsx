import { useCallback, useMemo } from 'react';
import { View } from 'react-native';

import { freshness } from '@/core/feature/freshness';
import { useSaysAge } from '@/core/feature/pageReads';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { freshnessVM } from '@/core/sync/statusLines';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { FreshLine } from '@/ui/status/FreshLine';
import { Pill } from '@/ui/status/Pill';
import { StateCard } from '@/ui/status/StateCard';

import { Enclave } from '../../enclave/Enclave';
import { EnclavePage, EnclaveScroll } from '../../enclave/EnclavePage';
import { lockHeaderChip } from '../../enclave/headerChip';
import { usePayrollLinks } from '../../usePayrollLinks';
import { parsePayslipHistory } from '../data/payslip';
import { storedPayslip } from '../data/payslipFetcher';
import { usePayslips } from '../data/payslipsSource';
import { fetchPayslipHistory } from '../data/payslipVault';
import { payrollVM } from '../model/payrollVM';

export const PayrollRoute = () => (
  <Enclave entry="payslips" name="payroll">
    <PayrollScreen />
  </Enclave>
);

const currencyOf = (id: string) => storedPayslip(id)?.currency;

function PayrollScreen() {
  const { snapshot, now, online, fetch } = usePayslips();
  const ctx = useCtx(now);
  const nav = useNav();
  const { documents } = usePayrollLinks();
  const payslips = snapshot.gated ? null : snapshot.payslips;
  useSaysAge(snapshot.gated ? null : snapshot.receivedAt);
  // anew with every change of the list: a correction changes an amount
  const load = useCallback(async () => {
    const read = payslips && (await fetchPayslipHistory());
    return read && 'value' in read ? parsePayslipHistory(read.value) : null;
  }, [payslips]);
  const { data: history, phase } = useScreenRead(load, { enabled: online, onFocus: true });
  const vm = useMemo(() => payslips && payrollVM(ctx, { payslips, history, currencyOf }), [ctx, payslips, history]);

  if (snapshot.gated || !vm) return null;
  const { t } = ctx;
  const fresh = freshnessVM(ctx, freshness(snapshot.receivedAt, now, fetch));
  const lacksAmounts = !history && vm.rows.length > 0 && (!online || phase === 'error');
  const open = (target: string) => nav.open(target);

  return (
    <EnclavePage title={t('services.payslips')} chip={lockHeaderChip(ctx)}>
      <EnclaveScroll refresh>
        {vm.hero && <SummaryHero tone="trust" {...vm.hero} />}
        {fresh && <FreshLine icon={fresh.kind === 'warn' ? 'alert' : 'check'} tone={fresh.kind} text={fresh.text} />}
        {lacksAmounts && <FreshLine icon="info" tone="quiet" text={t('payroll.amounts_not_loaded')} />}
        {vm.rows.length === 0 && (
          <StateCard
            icon="wallet"
            title={t(snapshot.receivedAt ? 'payroll.no_payslips_yet' : 'payroll.payslips_not_loaded')}
          />
        )}
        <View>
          {vm.rows.map(({ key, pill, ...row }, at) => (
            <CardSlice key={key} first={at === 0} last={at === vm.rows.length - 1}>
              {at > 0 && <Divider />}
              <Row
                {...row}
                tile="green"
                icon="wallet"
                trailing={pill && <Pill pill={pill} />}
                a11yExtra={pill?.label}
                onOpen={open}
              />
            </CardSlice>
          ))}
        </View>
        {documents && <GhostButton icon="doc" label={t('payroll.my_documents')} onPress={() => open(documents)} />}
      </EnclaveScroll>
    </EnclavePage>
  );
}
