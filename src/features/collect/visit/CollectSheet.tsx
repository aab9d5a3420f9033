import { useState } from 'react';
import { View } from 'react-native';

import { toLatinDigits } from '@/core/format/bidi';
import { readWhole } from '@/core/format/typed';
import type { TextKey } from '@/core/lang/i18n';
import { fmt, iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { pctText } from '../data/amounts';
import { type Collection, noteOf, placeOf } from '../data/collectWrites';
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
  busy: boolean;
  onSend: (collection: Collection) => Promise<TextKey | null>;
}

export function CollectSheet({ acc, lines, busy, onSend, ...sheet }: Props) {
  const { ctx, t } = useCollect();
  const place = usePosition(position);
  const total = pickedTotal(lines);
  const [way, setWay] = useState<Way>('percent');
  const [typed, setTyped] = useState('');
  const [note, setNote] = useState('');
  const [error, setError] = useState<TextKey | null>(null);
  const read = moneyOf(total, way, typed);
  const money = read && moneyOk(read) ? read : null;

  function choose(next: Way): void {
    setWay(next);
    if (next !== way) setTyped(next === 'received' ? fmt(total) : '');
  }
  function submit(): void {
    setError(money ? null : 'collect.err_amount');
    if (!money) return;
    const items = lines.map(({ key, amount }) => ({ key, amount }));
    void onSend({
      cust_acc: acc,
      items,
      discount: money.discount,
      received: money.received,
      note: noteOf(note),
      ...placeOf(place),
    }).then(setError);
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
      write={{ busy, error }}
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
        invalid={error === 'collect.err_amount' && !money}
      />
      <NoteField oneLine label={t('collect.note')} value={note} onChange={setNote} />
    </Shell>
  );
}
