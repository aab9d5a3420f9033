import { useRef, useState } from 'react';
import { View } from 'react-native';

import { oneOf } from '@/core/feature/parse';
import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FormField } from '@/ui/form/FormField';

import type { PoApproval } from '../data/approval';
import { refusalText } from '../data/failure';
import { poWrites } from '../data/poWrites';
import type { PoPerson } from '../data/task';
import { Alert } from '../kit/Alert';
import { ChipChoice } from '../kit/Chip';
import { ErrorText } from '../kit/ErrorText';
import { box } from '../kit/look';
import { Meta } from '../kit/PoText';
import { Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { approvalButtons, CURRENCIES, type Decision, decisionBody } from '../model/approvals';
import { personName } from '../model/names';
import { ReasonSheet } from './ReasonSheet';

const DONE_KEYS = { approve: 'po.ap_done_approve', reject: 'po.ap_done_reject', send_back: 'po.ap_done_back' } as const;
const WHY_KEYS = { check: 'po.no_blocked', bank: 'po.ap_need_bank', currency: 'po.ap_need_currency' } as const;

export function DecisionBlock({ approval, banks }: { approval: PoApproval; banks: readonly PoPerson[] }) {
  const { t, lang } = usePoCtx();
  const { busy, notice, send } = useRecordWrite({
    refusal: (failure) => refusalText(t, failure),
    shown: approval.status,
  });
  const leave = useLeaveAfter(1100);
  const [wantedBank, setBankId] = useState(approval.bank_id);
  const [wantedCurrency, setCurrency] = useState(approval.currency);
  // what was proposed counts only where it can be seen among the choices
  const bankId = banks.find(({ id }) => id === wantedBank)?.id ?? null;
  const currency = oneOf(wantedCurrency, CURRENCIES);
  const [asking, setAsking] = useState<{ decision: 'reject' | 'send_back'; visible: boolean }>({
    decision: 'reject',
    visible: false,
  });
  const [decided, setDecided] = useState<Decision | null>(null);
  const isDecided = useRef(false);
  const isPayment = approval.kind === 'payment';
  const { approveWhy: why } = approvalButtons(approval, { note: '', bankId, currency });

  async function decide(decision: Decision, note = ''): Promise<void> {
    if (isDecided.current) return;
    const end = await send(poWrites.decide(approval.id, decisionBody(approval, decision, { note, bankId, currency })));
    if (end?.kind !== 'done') return;
    isDecided.current = true;
    setDecided(decision);
    leave();
  }

  if (decided)
    return (
      <Alert
        tone="green"
        icon="check"
        text={t(decided === 'approve' && isPayment ? 'po.ap_done_pay' : DONE_KEYS[decided])}
      />
    );
  // the page above tells the decision and whose it is: only a refusal is still news
  if (why?.kind === 'decided') return <ErrorText text={notice} />;
  return (
    <>
      {isPayment && why?.kind !== 'check' && (
        <Section>
          <FormField label={t('po.ap_bank')}>
            {banks.length === 0 && <Meta>{t('po.ap_no_banks')}</Meta>}
            <ChipChoice
              label={t('po.ap_bank')}
              items={banks.map((bank) => ({ key: bank.id, label: personName(bank, lang) }))}
              value={bankId}
              onChange={setBankId}
            />
          </FormField>
          <FormField label={t('po.ap_currency')}>
            <ChipChoice<string>
              label={t('po.ap_currency')}
              items={CURRENCIES.map((key) => ({ key, label: t(`po.cur_${key}`) }))}
              value={currency}
              onChange={setCurrency}
            />
          </FormField>
        </Section>
      )}
      <ErrorText text={asking.visible ? null : notice} />
      {why && <Meta ink={why.kind === 'check' ? 'dangerInk' : 'secondary'}>{t(WHY_KEYS[why.kind])}</Meta>}
      <PulseCta
        decides
        label={t('po.ap_approve')}
        busy={busy}
        disabled={why !== null}
        onPress={() => void decide('approve')}
      />
      <View style={box.row}>
        {(['send_back', 'reject'] as const).map((decision) => (
          <View key={decision} style={box.grow}>
            <GhostButton
              danger={decision === 'reject'}
              label={t(`po.ap_${decision}`)}
              disabled={busy}
              onPress={() => setAsking({ decision, visible: true })}
            />
          </View>
        ))}
      </View>
      <ReasonSheet
        visible={asking.visible}
        title={t(`po.ap_${asking.decision}`)}
        danger={asking.decision === 'reject'}
        busy={busy}
        notice={notice}
        onClose={() => setAsking({ ...asking, visible: false })}
        onConfirm={(note) => void decide(asking.decision, note)}
      />
    </>
  );
}
