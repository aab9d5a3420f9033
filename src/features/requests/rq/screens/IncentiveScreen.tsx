import { Fragment, useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { fmt, iqd } from '@/ui/collect/collectText';
import { Hair } from '@/ui/collect/Hair';
import { KV } from '@/ui/collect/KV';
import { SectionHead } from '@/ui/collect/SectionHead';
import { baghdadNow } from '@/ui/paper/baghdadNow';
import { FieldLabel } from '@/ui/shared/FieldLabel';

import { pctLabel, quarterName, rt } from '../formats';
import {
  amountRows,
  clampPct,
  incDecidePayload,
  PCT_DECIMALS,
  PCT_DEFAULT,
  stepPct,
  sumAmounts,
  totalFromPct,
} from '../incentive';
import { incentivePaperHtml } from '../incentivePaper';
import type { IncDetail } from '../incRecords';
import { type AmountEdit, MemberLine } from '../parts/MemberLine';
import { PersonSheet } from '../parts/PersonSheet';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { Stepper } from '../parts/Stepper';
import { rqPath, useIncDetail, useIncPaper } from '../reads';
import { decimalInput, parseDecimal, parseWhole } from '../typedNumbers';

/** One request for a team's incentive. */
export function IncentiveScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="incentive_title" query={useIncDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

function Detail({ ctx, d }: { ctx: ViewContext; d: IncDetail }) {
  const t = rt(ctx);
  const { data } = useIncPaper(d.id, d.status === 'approved');
  // the text is kept, or "0." could not be typed
  const [pctText, setPctText] = useState(String(d.pct || PCT_DEFAULT));
  const [typed, setTyped] = useState<Readonly<Record<string, string>>>({});
  const [member, setMember] = useState<string | null>(null);
  const [isOpen, setIsOpen] = useState(false);

  const pct = clampPct(parseDecimal(pctText, PCT_DECIMALS) ?? 0);
  const amounts = Object.fromEntries(Object.entries(typed).map(([id, text]) => [id, parseWhole(text) ?? 0]));
  const rows = amountRows(totalFromPct(d.sales, pct), d.lines, amounts);
  const sum = sumAmounts(rows);
  const members = d.lines.map((line, at) => ({ line, edit: d.can_decide ? editOf(line.employee_id, at) : null }));
  const shown = members.find(({ line }) => line.employee_id === member);

  function editOf(id: string, at: number): AmountEdit | null {
    const row = rows[at];
    if (!row) return null;
    return {
      row,
      text: typed[id] ?? fmt(row.rule),
      onChange: (text) => setTyped({ ...typed, [id]: text }),
      onReset: () => setTyped(Object.fromEntries(Object.entries(typed).filter(([other]) => other !== id))),
    };
  }

  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={d.brand}
        note={d.note}
        facts={[
          [t('quarter'), `${quarterName(t, d.quarter)} ${d.year}`],
          [t('inc_sales'), iqd(ctx, d.sales)],
          [t('inc_target'), iqd(ctx, d.target)],
          [t('inc_achieved'), pctLabel(d.achievement_pct, 0)],
          [t('inc_pct'), d.can_decide ? null : pctLabel(d.pct, PCT_DECIMALS)],
          [t('inc_total'), d.can_decide ? null : iqd(ctx, d.total)],
        ]}
      />
      {d.can_decide ? (
        <CardRow>
          <FieldLabel label={t('inc_pct')} />
          <Stepper
            text={pctText}
            onText={(text) => setPctText(decimalInput(text, PCT_DECIMALS))}
            onStep={(direction) => setPctText(String(stepPct(pct, direction)))}
            minusLabel={t('less')}
            plusLabel={t('more')}
            valueLabel={t('inc_pct')}
            decimal
            danger={pct === 0}
          />
        </CardRow>
      ) : null}
      <CardRow>
        {members.map(({ line, edit }, at) => (
          <Fragment key={line.employee_id}>
            {at > 0 && <Hair />}
            <MemberLine
              ctx={ctx}
              line={line}
              edit={edit}
              onOpen={() => {
                setMember(line.employee_id);
                setIsOpen(true);
              }}
            />
          </Fragment>
        ))}
        {d.can_decide ? <KV k={t('inc_total')} v={iqd(ctx, sum)} strong /> : null}
      </CardRow>
      {d.previous ? <Previous ctx={ctx} previous={d.previous} /> : null}
      <RqActions
        ctx={ctx}
        path={rqPath('inc', d.id)}
        request={d}
        approval={(note) => incDecidePayload(pct, rows, note)}
        problem={sum > 0 ? null : 'problem_no_amount'}
        paper={{ data, html: (paper) => incentivePaperHtml(paper, baghdadNow()) }}
      />
      {shown?.edit ? (
        <PersonSheet
          ctx={ctx}
          visible={isOpen}
          id={d.id}
          line={shown.line}
          edit={shown.edit}
          onClose={() => setIsOpen(false)}
        />
      ) : null}
    </>
  );
}

function Previous({ ctx, previous }: { ctx: ViewContext; previous: NonNullable<IncDetail['previous']> }) {
  const t = rt(ctx);
  const quarter = `${quarterName(t, previous.quarter)} ${previous.year}`;
  return (
    <CardRow>
      <SectionHead title={t('inc_previous', { quarter })} />
      {previous.lines.map((line) => (
        <View key={line.employee_id}>
          <KV k={`${isolate(line.name)}  ${line.title}`} v={fmt(line.amount)} />
        </View>
      ))}
      <KV k={t('inc_total')} v={iqd(ctx, previous.total)} strong />
    </CardRow>
  );
}
