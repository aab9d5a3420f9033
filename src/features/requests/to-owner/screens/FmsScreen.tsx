import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import type { FmsDetail } from '../data/fmsRecords';
import { monthLabel, rt } from '../formats';
import { approvedTotal, decisionProblem, defaultBatches, fmsDecidePayload } from '../model/samples';
import { fmsPaperHtml } from '../papers/fmsPaper';
import { ReadLine } from '../parts/ReadLine';
import { ReviewLine } from '../parts/ReviewLine';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { RqPaper } from '../parts/RqPaper';
import { rqPath, useFmsDetail, useFmsPaper } from '../reads';

/** One request for free medical samples. */
export function FmsScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="fms_title" query={useFmsDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

interface Choice {
  readonly qty: number;
  readonly prefer: string | null;
}

function Detail({ ctx, d }: { ctx: ViewContext; d: FmsDetail }) {
  const t = rt(ctx);
  const isApproved = d.status === 'approved';
  const paper = useFmsPaper(d.id, isApproved);
  const [choices, setChoices] = useState<Readonly<Record<string, Choice>>>({});
  const lines = d.lines.map((line) => {
    const { qty, prefer } = choices[line.item_no] ?? { qty: line.asked, prefer: null };
    const change = (choice: Partial<Choice>) => setChoices({ ...choices, [line.item_no]: { qty, prefer, ...choice } });
    return { line, change, item_no: line.item_no, qty, picks: defaultBatches(line.stock ?? [], qty, prefer) };
  });
  const problem = decisionProblem(lines);
  const asked = d.lines.reduce((sum, line) => sum + line.asked, 0);
  const approved = d.lines.reduce((sum, line) => sum + (line.approved ?? 0), 0);
  const { previous } = d;
  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={d.brand}
        note={d.note}
        facts={[
          [t('month'), monthLabel(ctx.lang, d.month, true)],
          [t('pieces_asked'), fmt(asked)],
          [t('pieces_approved'), isApproved ? fmt(approved) : null],
        ]}
      />
      {d.can_decide
        ? lines.map(({ line, change, qty, picks }) => (
            <ReviewLine
              key={line.item_no}
              ctx={ctx}
              line={line}
              qty={qty}
              picks={picks}
              onQty={(next) => change({ qty: next })}
              onPrefer={(prefer) => change({ prefer })}
            />
          ))
        : d.lines.map((line) => <ReadLine key={line.item_no} ctx={ctx} l={line} status={d.status} />)}
      {previous && d.status === 'pending' ? (
        <CardRow>
          <SectionHead title={t('fms_previous', { month: monthLabel(ctx.lang, previous.month, true) })} />
          <KV k={t(`status_${previous.status}`)} v={t('pieces_n', { n: isolate(fmt(previous.total)) })} strong />
          {previous.lines.map((line) => (
            <KV key={line.item_no} k={isolate(line.name)} v={fmt(line.approved ?? line.asked)} />
          ))}
        </CardRow>
      ) : null}
      <RqActions
        ctx={ctx}
        path={rqPath('fms', d.id)}
        request={d}
        approval={(note) => fmsDecidePayload(lines, note)}
        problem={problem && `problem_${problem}`}
      >
        <KV k={t('pieces_given')} v={fmt(approvedTotal(lines))} strong />
      </RqActions>
      {isApproved && <RqPaper ctx={ctx} query={paper} htmlOf={fmsPaperHtml} />}
    </>
  );
}
