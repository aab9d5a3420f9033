import { useState } from 'react';
import { View } from 'react-native';

import type { Write } from '@/core/feature/useWrite';
import { toLatinDigits } from '@/core/format/bidi';
import type { Point } from '@/core/format/metresBetween';
import { readWhole } from '@/core/format/typed';
import { fmt, iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { pctText } from '../data/amounts';
import { type Collection, noteOf } from '../data/collectWrites';
import {
  fromDiscount,
  fromReceived,
  moneyOk,
  type MoneyRecord,
  pctAmount,
  type PickedLine,
  pickedTotal,
} from '../data/money';
import { position, usePosition } from '../data/position';
import { Choice } from '../kit/Choice';
import { MoneyField, NoteField, PercentField } from '../kit/fields';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

const WAYS = ['percent', 'discount', 'received'] as const;
type Way = (typeof WAYS)[number];

/** Null for a text that cannot be read: it must not pass for "no discount". */
function moneyOf(total: number, way: Way, typed: string): MoneyRecord | null {
  if (!typed.trim()) return way === 'received' ? null : fromDiscount(total, 0);
  if (way === 'percent') {
    const discount = pctAmount(total, typed);
    return discount > 0 || /^[0.,٫]+$/.test(toLatinDigits(typed)) ? fromDiscount(total, discount) : null;
  }
  const amount = readWhole(typed);
  return amount === null ? null : (way === 'discount' ? fromDiscount : fromReceived)(total, amount);
}

interface Props extends SheetProps {
  acc: string;
  /** As they were when the sheet opened: a total that moved under a typed amount would turn into a discount. */
  lines: readonly PickedLine[];
  write: Write;
  onSend: (collection: Collection, place: Point | null) => Promise<void>;
}

export function CollectSheet({ acc, lines, write, onSend, ...sheet }: Props) {
  const { ctx, t } = useCollect();
  const place = usePosition(position, sheet.visible);
  const total = pickedTotal(lines);
  const [way, setWay] = useState<Way>('percent');
  const [typed, setTyped] = useState('');
  const [typedFor, setTypedFor] = useState(total);
  if (typedFor !== total) {
    setTypedFor(total);
    if (way === 'received') setTyped(''); // it would turn into another discount
  }
  const [note, setNote] = useState('');
  const read = moneyOf(total, way, typed);
  const money = read && moneyOk(read) ? read : null;

  function choose(next: Way): void {
    setWay(next);
    if (next !== way) setTyped(next === 'received' ? fmt(total) : '');
  }
  function submit(): void {
    if (!money) return write.refuse(t('collect.err_amount'));
    const items = lines.map(({ key, amount }) => ({ key, amount }));
    const { discount, received } = money;
    void onSend({ cust_acc: acc, items, discount, received, note: noteOf(note) }, place);
  }

  const Field = way === 'percent' ? PercentField : MoneyField;
  const summary = (
    <View>
      {money && money.discount > 0 && (
        <KV
          k={t('collect.money_discount_of', { pct: pctText((money.discount * 100) / total) })}
          v={iqd(ctx, money.discount)}
        />
      )}
      <KV k={t('collect.money_received')} v={money ? iqd(ctx, money.received) : '—'} strong />
    </View>
  );
  return (
    <Shell
      {...sheet}
      title={t('collect.pay_title')}
      button={t('collect.money_save')}
      write={write}
      summary={summary}
      onSubmit={submit}
    >
      <View>
        {lines.map(({ key, no, full, amount }) => (
          <KV
            key={key}
            k={`${t('collect.invoice_title', { no })} · ${t(full ? 'collect.visit_full' : 'collect.visit_part')}`}
            v={fmt(amount)}
          />
        ))}
        <KV k={t('collect.pdf_total')} v={fmt(total)} strong />
      </View>
      <Choice
        label={t('collect.money_discount')}
        values={WAYS}
        value={way}
        textOf={(each) => t(`collect.money_${each}`)}
        onChange={choose}
      />
      <Field
        key={way}
        label={t(`collect.money_${way}`)}
        value={typed}
        onChange={setTyped}
        invalid={write.notice === t('collect.err_amount') && !money}
      />
      <NoteField oneLine label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
