import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { PulseCta } from '@/ui/button/PulseCta';
import { CheckBox } from '@/ui/form/CheckBox';
import { PressRow } from '@/ui/list/PressRow';

import { poApi } from '../data/poApi';
import { poWrites } from '../data/poWrites';
import { usePoRead } from '../data/usePoRead';
import { FileRowView } from '../files/FileRowView';
import { Alert } from '../kit/Alert';
import { ErrorText } from '../kit/ErrorText';
import { ListLine } from '../kit/ListLine';
import { BrandMark } from '../kit/Mark';
import { PoFrame } from '../kit/PoFrame';
import { Meta, PoText } from '../kit/PoText';
import { QuietLine, Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { usePoWrite } from '../kit/usePoWrite';
import { installmentOf, INVOICE_ITEMS, type InvoiceItem, invoiceItemsBody } from '../model/approvals';
import { dateText } from '../model/dayMath';
import { fileRows } from '../model/files';
import { isolated } from '../model/names';
import { dollars, orderTitleOf, unitsText } from '../model/orderWords';
import { PlanBlock } from '../orders/PlanBlock';
import { orEmpty } from '../reads/lists';

async function loadInvoiceCheck(po: string, n: number) {
  const [order, checks] = await Promise.all([poApi.order(po), orEmpty(poApi.invoiceChecks(po))]);
  return order && { order, last: checks.find(({ installment_no }) => installment_no === n) ?? null };
}

function Checklist({ po, n }: { po: string; n: number }) {
  const { t } = usePoCtx();
  const { busy, notice, send } = usePoWrite();
  const leave = useLeaveAfter(1200);
  const [ticked, setTicked] = useState<readonly InvoiceItem[]>([]);
  const [done, setDone] = useState<'ok' | 'back' | null>(null);
  const verdict = ticked.length === INVOICE_ITEMS.length ? 'ok' : 'back';
  async function submit(): Promise<void> {
    const end = await send(poWrites.addInvoiceCheck(po, n, invoiceItemsBody(ticked)));
    if (end?.kind !== 'done') return;
    setDone(verdict);
    leave();
  }
  return (
    <Section title={t('po.inv_matches')}>
      <View>
        {INVOICE_ITEMS.map((item) => {
          const isOn = ticked.includes(item);
          const toggle = () => setTicked((before) => toggled(before, item));
          return (
            <PressRow
              key={item}
              accessibilityRole="checkbox"
              accessibilityLabel={t(`po.inv_${item}`)}
              selected={isOn}
              onPress={busy || done ? undefined : toggle}
              style={styles.item}
            >
              <CheckBox on={isOn} />
              <PoText grow>{t(`po.inv_${item}`)}</PoText>
            </PressRow>
          );
        })}
      </View>
      <ErrorText text={notice} />
      {done ? (
        <Alert tone={done === 'ok' ? 'green' : 'amber'} icon="check" text={t(`po.inv_done_${done}`)} />
      ) : (
        <PulseCta decides label={t(`po.inv_submit_${verdict}`)} busy={busy} onPress={() => void submit()} />
      )}
    </Section>
  );
}

export function InvoiceCheckScreen({ po = '', n: given }: { po?: string; n?: string }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const n = installmentOf(given);
  const read = usePoRead(() => loadInvoiceCheck(po, n), `invoice:${po}:${n}`);
  const { order, last } = read.data ?? {};
  const invoices =
    order?.documents.filter(({ document_type: type }) => type === 'invoice' || type === 'proforma') ?? [];
  return (
    <PoFrame title={t('po.inv_title')} read={read}>
      {order ? (
        <>
          <Section>
            <ListLine
              leading={<BrandMark of={order} size={36} />}
              title={orderTitleOf(ctx, order)}
              sub={joined(
                isolate(order.po_number),
                t('po.ap_kind_payment', { n }),
                dollars(ctx, order.plan.plan[n - 1]?.amount ?? null),
              )}
            />
            {order.items.map(({ id, sku_name, quantity }) => (
              <Meta key={id}>{joined(isolated(sku_name), unitsText(ctx, quantity))}</Meta>
            ))}
            {fileRows(ctx, invoices, null).map((row) => (
              <FileRowView key={row.id} row={row} />
            ))}
            {last && (
              <Alert
                tone="stone"
                icon="info"
                text={
                  joined(
                    t(last.result === 'ok' ? 'po.inv_last_ok' : 'po.inv_last_back'),
                    isolated(last.checked_by_name),
                    dateText(last.checked_at, lang),
                  ) ?? ''
                }
              />
            )}
          </Section>
          <PlanBlock plan={order.plan} />
          <Checklist po={po} n={n} />
        </>
      ) : (
        <QuietLine text={t('po.couldnt_load')} />
      )}
    </PoFrame>
  );
}

const styles = StyleSheet.create({ item: { minHeight: 44 } });
