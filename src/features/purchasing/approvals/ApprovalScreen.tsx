import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { Chevron } from '@/ui/list/Chevron';

import type { PoApproval } from '../data/approval';
import { usePoRead } from '../data/usePoRead';
import { ListLine } from '../kit/ListLine';
import { box, TONES } from '../kit/look';
import { BrandMark, Mark } from '../kit/Mark';
import { PoFrame } from '../kit/PoFrame';
import { Meta, PoText } from '../kit/PoText';
import { QuietLine, Section } from '../kit/Section';
import { usePoCtx, usePoNav } from '../kit/usePoCtx';
import { poOrderPath } from '../links';
import { approvalBadge, approvalTitle, checkText, currencyText, decisionLine, sinceText } from '../model/approvals';
import { isolated, pickName } from '../model/names';
import { dollars } from '../model/orderWords';
import { PlanBlock } from '../orders/PlanBlock';
import { DecisionBlock } from './DecisionBlock';
import { loadApproval } from './loadApproval';

const CHECK_MARKS = {
  ok: { text: '✓', ...TONES.green },
  warn: { text: '!', ...TONES.amber },
  block: { text: '×', ...TONES.red },
};

function Head({ approval }: { approval: PoApproval }) {
  const ctx = usePoCtx();
  const { open } = usePoNav();
  const isPending = approval.status === 'pending';
  const asker = pickName(approval.requested_by_name, approval.requested_by_name_ar, ctx.lang);
  const paidBy = joined(isolated(approval.bank_name), currencyText(ctx, approval.currency));
  return (
    <Section>
      <ListLine
        leading={<BrandMark of={approval} size={36} />}
        title={approvalTitle(ctx, approval)}
        sub={joined(isolated(approval.po_number), isolated(asker), isPending && sinceText(ctx, approval.requested_at))}
        badge={approvalBadge(ctx, approval)}
        badgeBelow
        trailing={<Chevron />}
        onPress={() => open(poOrderPath(approval.po_id))}
      />
      <PoText variant="title">{dollars(ctx, approval.amount)}</PoText>
      <Meta>{approval.request_note && isolateText(approval.request_note)}</Meta>
      <Meta>{isPending ? null : joined(decisionLine(ctx, approval), paidBy)}</Meta>
    </Section>
  );
}

export function ApprovalScreen({ id = '' }: { id?: string }) {
  const { t, lang } = usePoCtx();
  const read = usePoRead(() => loadApproval(id), `approval:${id}`);
  const { approval, plan = null, banks = [] } = read.data ?? {};
  return (
    <PoFrame title={t('po.ap_screen')} read={read}>
      {approval ? <Head approval={approval} /> : <QuietLine text={t('po.ap_gone')} />}
      {approval && approval.checks.length > 0 && (
        <Section title={t('po.ap_checks')}>
          {approval.checks.map((check) => (
            <View key={check.key} style={box.row}>
              <Mark round size={24} scale={0.55} {...CHECK_MARKS[check.state]} />
              <PoText grow variant="label">
                {isolateText(checkText(check, lang))}
              </PoText>
            </View>
          ))}
        </Section>
      )}
      <PlanBlock plan={plan} />
      {approval && <DecisionBlock approval={approval} banks={banks} />}
    </PoFrame>
  );
}
