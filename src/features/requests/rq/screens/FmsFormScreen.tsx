import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { cryptoUuid } from '@/core/storage/randomValues';
import { CardRow } from '@/ui/collect/CardRow';
import { fmt } from '@/ui/collect/collectText';
import { Hair } from '@/ui/collect/Hair';
import { KV } from '@/ui/collect/KV';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { FieldLabel } from '@/ui/shared/FieldLabel';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { rqFmsPath } from '../../rqPaths';
import type { FmsItem, FmsOptions } from '../fmsRecords';
import { monthLabel, rt } from '../formats';
import { ChipRow } from '../parts/ChipRow';
import { FormEnd } from '../parts/FormEnd';
import { ItemPicker } from '../parts/ItemPicker';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { Stepper } from '../parts/Stepper';
import { useSubmit } from '../parts/useSubmit';
import { rqPath, useFmsOptions } from '../reads';
import { type FmsDraft, fmsCreateBody, fmsFormProblems, fmsPieces } from '../samples';
import { parseWhole, wholeInput } from '../typedNumbers';

/** Asks the owner for free medical samples. */
export function FmsFormScreen({ scroll }: { scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="fms_title" query={useFmsOptions()}>
      {(options, ctx) => <Form ctx={ctx} options={options} />}
    </RqPage>
  );
}

const MAX_PIECES = 999_999;

function Form({ ctx, options: { brands, months } }: { ctx: ViewContext; options: FmsOptions }) {
  const t = rt(ctx);
  const nav = useNav();
  const [clientRef] = useState(cryptoUuid);
  const only = brands.length === 1 ? brands[0]?.id : undefined;
  const [draft, setDraft] = useState<FmsDraft>({ brand_id: only ?? '', month: months[0] ?? '', qtys: {}, order: [] });
  const [note, setNote] = useState('');
  const [isPicking, setIsPicking] = useState(false);
  const [isTried, setIsTried] = useState(false);
  const { submit, busy, errorKey } = useSubmit();

  const brand = brands.find(({ id }) => id === draft.brand_id);
  const items = brand?.items ?? [];
  const problems = fmsFormProblems(draft);
  const setQty = (item: string, qty: number) =>
    setDraft({ ...draft, qtys: { ...draft.qtys, [item]: Math.min(MAX_PIECES, Math.max(0, qty)) } });

  function onPicked(order: readonly string[]): void {
    // what is new begins with one piece; what was there keeps its pieces
    const qtys = Object.fromEntries(
      order.map((item) => [item, draft.order.includes(item) ? (draft.qtys[item] ?? 0) : 1]),
    );
    setDraft({ ...draft, order, qtys });
    setIsPicking(false);
  }
  function send(): void {
    setIsTried(true);
    if (problems.length) return;
    const body = fmsCreateBody(clientRef, draft, note);
    void submit(rqPath('fms'), body, { onSent: (id) => nav.replace(rqFmsPath(id)) });
  }

  return (
    <>
      <View>
        <FieldLabel label={t('brand')} />
        <ChipRow
          a11yLabel={t('brand')}
          chips={brands.map(({ id, name }) => ({ value: id, label: name, selected: id === draft.brand_id }))}
          onSelect={(id) => id !== draft.brand_id && setDraft({ ...draft, brand_id: id, qtys: {}, order: [] })}
        />
      </View>
      <View>
        <FieldLabel label={t('month')} />
        <ChipRow
          a11yLabel={t('month')}
          chips={months.map((month) => ({
            value: month,
            label: monthLabel(ctx.lang, month, true),
            selected: month === draft.month,
          }))}
          onSelect={(month) => setDraft({ ...draft, month })}
        />
      </View>
      {brand ? (
        <CardRow>
          {draft.order.map((number, at) => {
            const item = items.find((each) => each.item_no === number);
            return item ? (
              <Fragment key={number}>
                {at > 0 && <Hair />}
                <ItemLine ctx={ctx} item={item} qty={draft.qtys[number] ?? 0} onQty={(qty) => setQty(number, qty)} />
              </Fragment>
            ) : null;
          })}
          {draft.order.length ? <KV k={t('pieces_asked')} v={fmt(fmsPieces(draft.qtys, draft.order))} strong /> : null}
          <GhostButton label={t('pick_items')} icon="plus" onPress={() => setIsPicking(true)} />
        </CardRow>
      ) : null}
      <FormEnd
        ctx={ctx}
        note={note}
        onNote={setNote}
        problems={isTried ? problems.map((problem) => `need_${problem}`) : []}
        errorKey={errorKey}
        busy={busy}
        onSend={send}
      />
      <ItemPicker
        ctx={ctx}
        visible={isPicking}
        brandName={brand?.name ?? ''}
        items={items}
        chosen={draft.order}
        onClose={() => setIsPicking(false)}
        onDone={onPicked}
      />
    </>
  );
}

interface LineProps {
  ctx: ViewContext;
  item: FmsItem;
  qty: number;
  onQty: (qty: number) => void;
}

function ItemLine({ ctx, item: { name, stock }, qty, onQty }: LineProps) {
  const t = rt(ctx);
  const item = isolate(name);
  return (
    <View style={styles.line}>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.name}>
          {item}
        </Text>
        <Text variant="caption" style={stock > 0 ? styles.quiet : styles.warning}>
          {stock > 0 ? t('in_stock', { n: isolate(fmt(stock)) }) : t('no_stock')}
        </Text>
      </View>
      <Stepper
        text={String(qty)}
        onText={(text) => onQty(parseWhole(wholeInput(text, { max: 6 })) ?? 0)}
        onStep={(direction) => onQty(qty + direction)}
        minusLabel={t('less')}
        plusLabel={t('more')}
        valueLabel={t('pieces_of', { item })}
      />
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 10 },
  words: { flex: 1, minWidth: 120 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  warning: { color: textColors.warningInk },
});
