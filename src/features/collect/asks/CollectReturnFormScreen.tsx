/*
 * Shows the lines of one invoice and sends a request to return some or all of their pieces. A
 * switch chooses between the whole invoice, where the counts are computed, and typed counts per
 * line. Both ways end in one map from line id to pieces, from which the cards, the footer total
 * and the request are worked out. Sending is refused when nothing is returned, when a typed text
 * cannot be read or when a line asks for more than is available. Success leads to the new return's
 * page, or to the list without an id.
 */
import { useState } from 'react';

import { useAsSent } from '@/core/feature/useAsSent';
import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { readWhole, wholeInput } from '@/core/format/typed';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { SwitchRow } from '@/ui/form/SwitchRow';
import { TextLine } from '@/ui/form/TextLine';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { InFooter } from '@/ui/looks/collect/InFooter';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';

import { isUnreadable } from '../data/amounts';
import { collectWrites, createdId, noteOf } from '../data/collectWrites';
import { type ReturnFormData, type ReturnLine, useReturnForm } from '../data/requestReads';
import { lineId, needsOwner, piecesSold, pieceValue, returnTotals, returnValue, wholePieces } from '../data/returns';
import { Meta, Title } from '../kit/captions';
import { NoteField } from '../kit/fields';
import { lineMeta } from '../kit/InvoiceLine';
import { Column, Fields } from '../kit/layout';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';
import { COLLECT_RETURNS_PATH, collectReturnPath } from '../links';

export function CollectReturnFormScreen({ invKey }: { invKey: string }) {
  const { t } = useCollect();
  return (
    <Page title={t('collect.ret_title')} query={useReturnForm(invKey)}>
      {(data) => <ReturnForm {...data} />}
    </Page>
  );
}

function ReturnForm({ invoice, ...now }: ReturnFormData) {
  const { t, nav, today } = useCollect();
  // A rejection with this code is shown as the same message that the local check in `send` uses;
  // null means this form has no wording of its own for the error.
  const write = useCollectWrite(({ code }) => (code === 'validation_failed' ? 'collect.ret_err_pieces' : null));
  // Use this `lines` below rather than `now.lines`, and send through `sendReturn` rather than
  // `write.send`: the hook hands out the two as a pair.
  const [lines, sendReturn] = useAsSent(now.lines, write.send);
  const [whole, setWhole] = useState(false);
  // Raw text by `lineId`. A line nobody typed in has no entry and counts as 0 pieces.
  const [typed, setTyped] = useState<ReadonlyMap<string, string>>(new Map());
  const [note, setNote] = useState('');
  // Switching to the whole invoice ignores the typed texts without clearing them, so switching
  // back brings them up again. A text that cannot be read counts as 0 here, which is why `send`
  // looks for such texts separately.
  const counts = whole ? wholePieces(lines) : new Map([...typed].map(([id, text]) => [id, readWhole(text) ?? 0]));
  // A line with nothing available counts as 0 whatever the map says. The count is not capped
  // otherwise: with 5 available and 8 typed it stays 8, so that the card can flag it and `send`
  // can refuse it.
  const countOf = (line: ReturnLine) => (line.available > 0 ? (counts.get(lineId(line)) ?? 0) : 0);
  const totals = returnTotals(lines, counts);

  async function send(): Promise<void> {
    const hasUnreadable = !whole && [...typed.values()].some(isUnreadable);
    // The lower bound of 0 matters when `available` is negative: at -2 the count is 0, and 0 > -2
    // would block the whole request, while 0 > 0 does not.
    if (totals.pieces === 0 || hasUnreadable || lines.some((line) => countOf(line) > Math.max(0, line.available)))
      return write.refuse(t('collect.ret_err_pieces'));
    // Lines without pieces are left out of the request, and a missing batch goes out as an empty
    // string.
    const taken = lines
      .filter((line) => countOf(line) > 0)
      .map((line) => ({ item_no: line.item_no, batch: line.batch ?? '', pieces: countOf(line) }));
    const end = await sendReturn(collectWrites.returnRequest({ key: invoice.key, whole, note: noteOf(note) }, taken));
    if (end?.kind !== 'done') return;
    const id = createdId(end.answer, 'return');
    // Replaces the form instead of opening a page above it, so that going back does not return to
    // a request already sent.
    nav.replace(id ? collectReturnPath(id) : COLLECT_RETURNS_PATH);
  }
  return (
    <Fields>
      <CardRow>
        <Title text={invoice.name} />
        <Meta text={joined(t('collect.invoice_title', { no: invoice.no }), isolate(dmy(invoice.date)))} />
        {invoice.date !== '' && needsOwner(invoice.date, today) && (
          <Meta ink="redInk" text={t('collect.ret_needs_owner')} />
        )}
      </CardRow>
      <SwitchRow icon="undo" label={t('collect.ret_whole')} on={whole} onChange={setWhole} />
      {lines.map((line) => (
        <LineCard
          key={lineId(line)}
          line={line}
          count={countOf(line)}
          text={whole ? null : (typed.get(lineId(line)) ?? '')}
          onType={(text) => setTyped(new Map(typed).set(lineId(line), wholeInput(text, { max: 7 })))}
        />
      ))}
      <NoteField max={300} label={t('collect.note')} value={note} onChange={setNote} />
      <InFooter>
        <Column>
          {write.notice && <ErrorLine text={write.notice} />}
          {totals.pieces > 0 && (
            <KV k={t('collect.ret_pieces_n', { n: fmt(totals.pieces) })} v={fmt(totals.value)} strong />
          )}
          <PulseCta label={t('collect.send_request')} busy={write.busy} onPress={() => void send()} />
        </Column>
      </InFooter>
    </Fields>
  );
}

/** `text` is null while the whole invoice comes back. */
function LineCard({
  line,
  count,
  text,
  onType,
}: {
  line: ReturnLine;
  /**
   * May be higher than `line.available`, since the parent passes on what was typed.
   */
  count: number;
  text: string | null;
  /**
   * Gets the text as entered; the parent runs it through `wholeInput` before storing it, so the
   * field shows the stored form.
   */
  onType: (text: string) => void;
}) {
  const { t } = useCollect();
  // `available` decides the card's shape. At 0 or below there is a note and no input; above 0
  // there is a fixed count when `text` is null and an input otherwise.
  const { available, returned } = line;
  // Asking for exactly what is available is allowed: with 5 available, 5 passes and 6 is over.
  // When a typed count is over, the maximum is shown in place of the value.
  const [isOver, value] = [count > available, fmt(returnValue(line, count))];
  return (
    <CardRow>
      <Title text={line.item} />
      <Meta
        text={joined(
          lineMeta(t, line),
          t('collect.ret_sold', { qty: fmt(line.qty), bonus: fmt(line.bonus), n: fmt(piecesSold(line)) }),
        )}
      />
      <KV k={t('collect.ret_piece_value')} v={fmt(pieceValue(line))} />
      {returned > 0 && <Pill tone="amber" text={t('collect.ret_already', { n: fmt(returned) })} />}
      {available <= 0 && <Meta text={t('collect.ret_none_left')} />}
      {available > 0 && text === null && <KV k={t('collect.ret_pieces')} v={`${fmt(count)} · ${value}`} strong />}
      {available > 0 && text !== null && (
        <>
          <TextLine
            label={t('collect.ret_pieces')}
            placeholder={isolate(t('collect.ret_pieces_hint', { n: available }))}
            maxLength={7}
            keyboardType="number-pad"
            value={text}
            onChange={onType}
            invalid={isOver || isUnreadable(text)}
          />
          {isOver ? (
            <Meta ink="dangerInk" text={t('collect.ret_max', { n: fmt(available) })} />
          ) : (
            count > 0 && <Meta text={t('collect.ret_line_value', { value })} />
          )}
        </>
      )}
    </CardRow>
  );
}
