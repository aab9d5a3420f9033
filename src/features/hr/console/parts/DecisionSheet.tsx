import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { NoteLine } from '@/ui/status/NoteLine';

import type { InboxItem } from '../data/hrParse';
import { type Decision, hrWrites } from '../data/hrWrites';
import { daysText, fmtAmount, fmtDate, isPending, leaveTypeLabel, statusLabel } from '../model/inbox';
import { useHrWrite } from '../useHrWrite';
import { DetailLine } from './Line';

interface Props {
  ctx: ViewContext;
  item: InboxItem;
  open: boolean;
  onClose: () => void;
}

function factsOf(ctx: ViewContext, item: InboxItem): readonly (readonly [label: string, value: string | null])[] {
  const { t, lang } = ctx;
  const own =
    item.kind === 'leave'
      ? ([
          [t('hr.detailKind'), leaveTypeLabel(ctx, item.leave_type)],
          [t('hr.detailFrom'), fmtDate(item.from_date, lang)],
          [t('hr.detailDays'), daysText(ctx, item.days_count)],
        ] as const)
      : ([
          [t('hr.detailKind'), item.category],
          [t('hr.detailAmount'), fmtAmount(item.amount, item.currency)],
        ] as const);
  return [[t('hr.detailEmployee'), item.full_name], ...own, [t('hr.detailStatus'), statusLabel(ctx, item.status)]];
}

/** A request, and the decision on it while it waits for one. */
export function DecisionSheet({ ctx, item, open, onClose }: Props) {
  const { t } = ctx;
  const [comment, setComment] = useState('');
  const [isMissing, setMissing] = useState(false);
  const { busy, notice, send } = useHrWrite(ctx);
  const facts = factsOf(ctx, item);

  async function decide(decision: Decision['decision']): Promise<void> {
    const text = comment.trim();
    if (decision === 'reject' && !text) return setMissing(true);
    const end = await send(
      hrWrites.decide({ kind: item.kind, id: item.id, decision, comment: text || null }, item.status ?? ''),
    );
    if (end?.kind === 'done') onClose();
  }

  return (
    <PulseSheet scroll persistTaps visible={open} onClose={onClose} accessibilityLabel={item.full_name ?? undefined}>
      <SheetBody>
        {facts.map(([label, value], at) => (
          <DetailLine key={label} label={label} value={value} last={at === facts.length - 1} />
        ))}
        {item.reason && <NoteLine text={isolate(item.reason)} />}
        {isPending(item.status) && (
          <>
            <FormField
              label={t('hr.comment')}
              optional={t('common.optional')}
              error={isMissing && !comment.trim() ? t('hr.commentNeeded') : null}
            >
              <TextArea label={t('hr.comment')} value={comment} onChange={setComment} />
            </FormField>
            {notice && <ErrorLine text={notice} />}
            <PulseCta label={t('common.approve')} busy={busy} onPress={() => void decide('approve')} />
            <GhostButton danger label={t('common.reject')} disabled={busy} onPress={() => void decide('reject')} />
          </>
        )}
      </SheetBody>
    </PulseSheet>
  );
}
