import { Fragment, useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';

import type { FmsOptions } from '../data/fmsRecords';
import { monthLabel, rt } from '../formats';
import { type FmsDraft, fmsCreateBody, fmsFormProblems, fmsPieces } from '../model/samples';
import { ChipRow } from '../parts/ChipRow';
import { FormEnd } from '../parts/FormEnd';
import { ItemPicker } from '../parts/ItemPicker';
import { PiecesLine } from '../parts/PiecesLine';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { useFiling } from '../parts/useFiling';
import { useFmsOptions } from '../reads';
import { rqFmsPath } from '../rqPaths';
import { rqWrites } from '../writes';

/** Asks the owner for free medical samples. */
export function FmsFormScreen({ scroll }: { scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="fms_title" query={useFmsOptions()}>
      {(options, ctx) => <Form ctx={ctx} options={options} />}
    </RqPage>
  );
}

function Form({ ctx, options: { brands, months } }: { ctx: ViewContext; options: FmsOptions }) {
  const t = rt(ctx);
  const only = brands.length === 1 ? brands[0]?.id : undefined;
  const [draft, setDraft] = useState<FmsDraft>({ brand_id: only ?? '', month: months[0] ?? '', qtys: {}, order: [] });
  const [note, setNote] = useState('');
  const [isPicking, setIsPicking] = useState(false);
  const [isTried, setIsTried] = useState(false);
  const { file, busy, notice, view } = useFiling(rqFmsPath);

  const brand = brands.find(({ id }) => id === draft.brand_id);
  const items = brand?.items ?? [];
  const problems = fmsFormProblems(draft);
  const setQty = (item: string, qty: number) => setDraft({ ...draft, qtys: { ...draft.qtys, [item]: qty } });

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
    if (!problems.length) file(rqWrites.samples(fmsCreateBody(draft, note)));
  }

  return (
    <>
      <View>
        <FieldLabel label={t('brand')} />
        <ChipRow
          a11yLabel={t('brand')}
          invalid={isTried && problems.includes('brand')}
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
                <PiecesLine
                  ctx={ctx}
                  name={item.name}
                  caption={item.stock > 0 ? t('in_stock', { n: isolate(fmt(item.stock)) }) : t('no_stock')}
                  warns={item.stock <= 0}
                  qty={draft.qtys[number] ?? 0}
                  onQty={(qty) => setQty(number, qty)}
                />
              </Fragment>
            ) : null;
          })}
          {draft.order.length ? (
            <>
              <Hair />
              <KV k={t('pieces_asked')} v={fmt(fmsPieces(draft.qtys, draft.order))} strong />
            </>
          ) : null}
          <GhostButton label={t('pick_items')} icon="plus" onPress={() => setIsPicking(true)} />
        </CardRow>
      ) : null}
      <FormEnd
        ctx={ctx}
        note={note}
        onNote={setNote}
        problems={isTried ? problems.map((problem) => `need_${problem}` as const) : []}
        notice={notice}
        view={view}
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
