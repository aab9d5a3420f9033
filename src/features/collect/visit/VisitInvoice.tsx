import { StyleSheet } from 'react-native';

import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { AmountField } from '@/ui/form/AmountField';
import { CheckBox } from '@/ui/form/CheckBox';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { ReportPills } from '@/ui/looks/collect/ReportPills';

import type { Invoice } from '../data/accountReads';
import { collectable, pickAmount } from '../data/money';
import { reportActive } from '../data/reports';
import { Meta } from '../kit/captions';
import { Choice } from '../kit/Choice';
import { InvoiceLine } from '../kit/InvoiceLine';
import { Across } from '../kit/layout';
import { useCollect } from '../kit/useCollect';
import { collectInvoicePaperPath } from '../links';
import type { Picks } from './usePicks';

export function VisitInvoice({ invoice, picks, onReport }: { invoice: Invoice; picks: Picks; onReport: () => void }) {
  const { ctx, t, nav } = useCollect();
  const pick = picks.picks.get(invoice.key);
  const [title, amount] = [t('collect.invoice_title', { no: invoice.no }), pickAmount(invoice, pick)];
  function showPaper(): void {
    haptics.play('medium');
    nav.open(collectInvoicePaperPath(invoice.key));
  }
  return (
    <CardRow>
      <Press
        accessibilityRole="checkbox"
        selected={pick !== undefined}
        accessibilityHint={t('collect.visit_inv_hint')}
        onPress={() => picks.toggle(invoice)}
        onLongPress={showPaper}
      >
        <Across>
          <CheckBox on={pick !== undefined} />
          <InvoiceLine invoice={invoice} amount={collectable(invoice)} />
        </Across>
      </Press>
      <ReportPills ctx={ctx} r={invoice.report} />
      {pick && (
        <Choice
          label={title}
          values={['full', 'part']}
          value={pick.mode}
          textOf={(mode) => t(`collect.visit_${mode}`)}
          onChange={(mode) => picks.setMode(invoice, mode)}
        />
      )}
      {pick?.mode === 'part' && (
        <>
          <AmountField
            label={t('collect.visit_part_amount')}
            placeholder={t('collect.visit_part_amount')}
            value={pick.partText}
            onChange={(text) => picks.type(invoice, text)}
          />
          {amount > 0 && <Meta text={t('collect.visit_part_left', { amount: fmt(collectable(invoice) - amount) })} />}
        </>
      )}
      {!reportActive(invoice.report) && (
        <Press
          accessibilityLabel={t('collect.rep_button')}
          onPress={onReport}
          hitSlop={10}
          dim={0.6}
          style={styles.report}
        >
          <Meta text={t('collect.rep_button_short')} ink="redInk" />
        </Press>
      )}
    </CardRow>
  );
}

const styles = StyleSheet.create({ report: { alignSelf: 'flex-end', paddingVertical: 2, paddingHorizontal: 4 } });
