import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import { decimalInput, readDecimal, readWhole } from '@/core/format/typed';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt, iqd } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { IncDetail } from '../data/incRecords';
import { pctLabel, quarterLabel, rt } from '../formats';
import {
  amountRows,
  clampPct,
  incDecidePayload,
  PCT_DECIMALS,
  PCT_DEFAULT,
  PCT_MAX,
  paidTotal,
  stepPct,
  sumAmounts,
  totalFromPct,
} from '../model/incentive';
import { incentivePaperHtml } from '../papers/incentivePaper';
import { type AmountEdit, MemberLine } from '../parts/MemberLine';
import { PercentLine } from '../parts/PercentLine';
import { PersonSheet } from '../parts/PersonSheet';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { RqPaper } from '../parts/RqPaper';
import { rqPath, useIncDetail, useIncPaper } from '../reads';

/** One request for a team's incentive. */
export function IncentiveScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="incentive_title" query={useIncDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

/** Never more than can be granted: the field shows the percentage that counts. */
function pctInput(text: string): string {
  const input = decimalInput(text, { places: PCT_DECIMALS, max: 3 });
  return Number(input) > PCT_MAX ? String(PCT_MAX) : input;
}

function Detail({ ctx, d }: { ctx: ViewContext; d: IncDetail }) {
  const t = rt(ctx);
  const isApproved = d.status === 'approved';
  const paper = useIncPaper(d.id, isApproved);
  // the text is kept, or "0." could not be typed
  const [pctText, setPctText] = useState(String(d.pct || PCT_DEFAULT));
  const [typed, setTyped] = useState<Readonly<Record<string, string>>>({});
  const [member, setMember] = useState<string | null>(null);
  const [isOpen, setIsOpen] = useState(false);

  const pct = clampPct(readDecimal(pctText, PCT_DECIMALS) ?? 0);
  const amounts = Object.fromEntries(Object.entries(typed).map(([id, text]) => [id, readWhole(text) ?? 0]));
  // an emptied field means nothing for that member; "85.5" does not
  const isUnreadable = Object.values(typed).some((text) => text.trim() && readWhole(text) === null);
  const total = totalFromPct(d.sales, pct);
  const rows = amountRows(total, d.lines, amounts);
  const sum = sumAmounts(rows);
  const members = d.lines.map((line, at) => ({ line, edit: d.can_decide ? editOf(line.employee_id, at) : null }));
  const shown = members.find(({ line }) => line.employee_id === member);

  function editOf(id: string, at: number): AmountEdit | null {
    const row = rows[at];
    if (!row) return null;
    const untyped = () => setTyped(Object.fromEntries(Object.entries(typed).filter(([other]) => other !== id)));
    return {
      row,
      text: typed[id] ?? String(row.rule),
      // the amount by the rule is no entry, or it would stay behind when the percentage changes
      onChange: (text) => (readWhole(text) === row.rule ? untyped() : setTyped({ ...typed, [id]: text })),
      onReset: untyped,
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
          [t('quarter'), quarterLabel(t, d)],
          [t('inc_sales'), iqd(ctx, d.sales)],
          [t('inc_target'), iqd(ctx, d.target)],
          [t('inc_achieved'), pctLabel(d.achievement_pct, 0)],
          [t('inc_basis'), d.basis && serverText(ctx, `requests.inc_basis_${d.basis}`)],
          [t('inc_share'), isApproved ? pctLabel(d.pct, PCT_DECIMALS) : null],
          [t('inc_total'), isApproved ? iqd(ctx, paidTotal(d)) : null],
        ]}
      />
      {d.can_decide ? (
        <CardRow>
          <PercentLine
            ctx={ctx}
            label={t('inc_pct')}
            text={pctText}
            onText={(text) => setPctText(pctInput(text))}
            onStep={(direction) => setPctText(String(stepPct(pct, direction)))}
            danger={pct === 0}
          />
          <KV k={t('inc_by_pct')} v={iqd(ctx, total)} />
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
              isPaid={isApproved}
              onOpen={() => {
                setMember(line.employee_id);
                setIsOpen(true);
              }}
            />
          </Fragment>
        ))}
      </CardRow>
      {d.previous && d.status === 'pending' ? <Previous ctx={ctx} previous={d.previous} /> : null}
      <RqActions
        ctx={ctx}
        path={rqPath('inc', d.id)}
        request={d}
        approval={(note) => incDecidePayload(pct, rows, note)}
        problem={isUnreadable ? 'problem_unreadable' : sum > 0 ? null : 'problem_no_amount'}
      >
        <KV k={t('inc_total')} v={iqd(ctx, sum)} strong />
      </RqActions>
      {isApproved && <RqPaper ctx={ctx} query={paper} htmlOf={incentivePaperHtml} />}
      {shown?.edit ? (
        <PersonSheet
          ctx={ctx}
          visible={isOpen}
          id={d.id}
          line={shown.line}
          {...shown.edit}
          onClose={() => setIsOpen(false)}
        />
      ) : null}
    </>
  );
}

function Previous({ ctx, previous }: { ctx: ViewContext; previous: NonNullable<IncDetail['previous']> }) {
  const t = rt(ctx);
  return (
    <CardRow>
      <SectionHead title={t('inc_previous', { quarter: quarterLabel(t, previous) })} />
      {previous.lines.map(({ employee_id: id, name, title, amount }) => (
        <View key={id} style={styles.line}>
          <Text variant="body" style={styles.name}>
            {`${isolate(name)}  `}
            <Text variant="caption" style={styles.title}>
              {title}
            </Text>
          </Text>
          <Text variant="body" style={styles.amount}>
            {isolate(fmt(amount))}
          </Text>
        </View>
      ))}
      <Hair />
      <KV k={t('inc_achieved')} v={pctLabel(previous.achievement_pct, 0)} />
      <KV k={t('inc_share')} v={pctLabel(previous.pct, PCT_DECIMALS)} />
      <KV k={t('inc_total')} v={iqd(ctx, previous.total)} strong />
    </CardRow>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  name: { ...rtlText, flex: 1, color: textColors.primary },
  title: { color: textColors.secondary },
  amount: { color: textColors.primary },
});
