import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { formatNumber } from '@/core/format/numbers';
import { serverText } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';

import { createRefusalText } from '../data/failure';
import { poApi } from '../data/poApi';
import { poWrites } from '../data/poWrites';
import { usePoRead } from '../data/usePoRead';
import { Alert } from '../kit/Alert';
import { ErrorText } from '../kit/ErrorText';
import { ListLine } from '../kit/ListLine';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine, Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { usePoWrite } from '../kit/usePoWrite';
import { dateText } from '../model/dayMath';
import { isolated } from '../model/names';
import { unitsText } from '../model/orderWords';
import { type PoPermitCard, sidePill } from '../model/permits';
import { loadPermits } from '../reads/lists';
import { PermitCard } from './PermitCard';

/** Two movements may be alike in every field. */
const keyed = <Row extends object>(rows: readonly Row[]) => rows.map((row, key) => ({ ...row, key }));

async function loadPermit(key: string) {
  const [cards, detail] = await Promise.all([loadPermits(), poApi.permit(key)]);
  const card = cards.find((each) => each.key === key);
  return card ? { card, items: keyed(detail.items), movements: keyed(detail.movements) } : null;
}

/** Once a visit: it becomes a task in the permits queue. */
function AskExtension({ card }: { card: PoPermitCard }) {
  const { t, lang } = usePoCtx();
  const { busy, notice, send } = usePoWrite(createRefusalText);
  const [isAsked, setIsAsked] = useState(false);
  async function askFor(): Promise<void> {
    const words = { name: isolate(card.name), qty: formatNumber(card.math.short || card.need, lang) };
    const task = { title: t('po.ext_task_title', words), details: t('po.ext_task_details', words) };
    const body = {
      ...task,
      type: 'permit_request',
      assignee_role: 'permits',
      ...(card.brandId && { brand_id: card.brandId }),
    };
    if ((await send(poWrites.createTask(body)))?.kind === 'done') setIsAsked(true);
  }
  return (
    <>
      <ErrorText text={notice} />
      {isAsked && <Alert tone="green" icon="check" text={t('po.ext_asked')} />}
      <PulseCta decides label={t('po.ext_ask')} busy={busy} disabled={isAsked} onPress={() => void askFor()} />
    </>
  );
}

export function PermitDetailScreen({ id = '' }: { id?: string }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const read = usePoRead(() => loadPermit(id), `permit:${id}`);
  const { card, items = [], movements = [] } = read.data ?? {};
  return (
    <PoFrame title={t('po.pd_title')} read={read}>
      {card ? <PermitCard card={card} /> : <QuietLine text={t('po.couldnt_load')} />}
      {items.length > 0 && (
        <Section title={t('po.permits_title')}>
          {items.map((side) => (
            <ListLine
              key={side.key}
              title={joined(t(`po.pd_${side.kind}`), isolated(side.permit_number)) ?? ''}
              sub={joined(
                t('po.pd_granted', { qty: formatNumber(side.total, lang) }),
                side.expiry_date && t('po.pd_until', { date: dateText(side.expiry_date, lang) }),
              )}
              badge={sidePill(ctx, side)}
              badgeBelow
            />
          ))}
        </Section>
      )}
      {movements.length > 0 && (
        <Section title={t('po.pd_movements')}>
          {movements.map(({ movement, qty, po_number, effective_date, key }) => (
            <ListLine
              key={key}
              title={joined(serverText(ctx, `po.mv_${movement}`), unitsText(ctx, qty)) ?? ''}
              sub={joined(isolated(po_number), dateText(effective_date, lang))}
            />
          ))}
        </Section>
      )}
      {card && <AskExtension card={card} />}
    </PoFrame>
  );
}
