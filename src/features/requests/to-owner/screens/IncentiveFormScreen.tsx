import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { iqd } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { Loading } from '@/ui/looks/collect/Loading';
import { Note } from '@/ui/status/Note';

import type { IncCheck, IncOptions } from '../data/incRecords';
import { pctLabel, quarterLabel, quarterName, rt, type RqKey } from '../formats';
import { defaultYear, incCreateBody, quartersOf } from '../model/incentive';
import { ChipRow } from '../parts/ChipRow';
import { FormEnd } from '../parts/FormEnd';
import { ReadFailure } from '../parts/ReadFailure';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { useFiling } from '../parts/useFiling';
import { useIncCheck, useIncOptions } from '../reads';
import { rqIncentivePath } from '../rqPaths';
import { rqWrites } from '../writes';

/** Asks the owner for a team's incentive. */
export function IncentiveFormScreen({ scroll }: { scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="incentive_title" query={useIncOptions()}>
      {(options, ctx) => <Form ctx={ctx} options={options} />}
    </RqPage>
  );
}

/** Why the quarter cannot be paid. */
function problemOf({ finished, existing, achieved, team_size: team }: IncCheck): RqKey | null {
  if (!finished) return 'need_finished';
  // one that was refused or withdrawn may be asked for again
  if (existing?.status === 'pending' || existing?.status === 'approved') return 'err_already_requested';
  if (!achieved) return 'err_not_achieved';
  return team > 0 ? null : 'err_team_empty';
}

/** The quarter of a year that is most likely meant. */
const latestOver = (quarters: IncOptions['quarters'], year: number): number =>
  quartersOf(quarters, year).findLast(({ finished }) => finished)?.quarter ?? 0;

function Form({ ctx, options: { brands, quarters } }: { ctx: ViewContext; options: IncOptions }) {
  const t = rt(ctx);
  const [brandId, setBrandId] = useState((brands.length === 1 && brands[0]?.id) || '');
  const [year, setYear] = useState(defaultYear(quarters) ?? 0);
  const [quarter, setQuarter] = useState(latestOver(quarters, year));
  const [note, setNote] = useState('');
  const [isTried, setIsTried] = useState(false);
  const { file, busy, notice, view } = useFiling(rqIncentivePath);
  const query = useIncCheck(brandId, year, quarter);
  const { data: check } = query;
  // once it is filed, the check finds this very request; without a check the server judges
  const problem = check && !busy ? problemOf(check) : null;
  const missing = ([brandId ? [] : 'need_brand', quarter ? [] : 'need_quarter'] as const).flat();
  const years = [...new Set(quarters.map((each) => each.year))].toSorted((a, b) => b - a);

  function send(): void {
    setIsTried(true);
    if (!missing.length) file(rqWrites.incentive(incCreateBody(brandId, year, quarter, note)));
  }

  return (
    <>
      <View>
        <FieldLabel label={t('brand')} />
        <ChipRow
          a11yLabel={t('brand')}
          invalid={isTried && !brandId}
          chips={brands.map(({ id, name }) => ({ value: id, label: name, selected: id === brandId }))}
          onSelect={setBrandId}
        />
      </View>
      <View>
        <FieldLabel label={t('year')} />
        <ChipRow
          a11yLabel={t('year')}
          chips={years.map((each) => ({ value: each, label: String(each), selected: each === year }))}
          onSelect={(next) => {
            setYear(next);
            setQuarter(latestOver(quarters, next));
          }}
        />
      </View>
      <View>
        <FieldLabel label={t('quarter')} />
        <ChipRow
          a11yLabel={t('quarter')}
          chips={quartersOf(quarters, year).map((each) => ({
            value: each.quarter,
            label: quarterName(t, each.quarter),
            selected: each.quarter === quarter,
            dim: !each.finished,
          }))}
          onSelect={setQuarter}
        />
      </View>
      {query.isLoading && <Loading />}
      <ReadFailure ctx={ctx} query={query} />
      {check ? <Check ctx={ctx} check={check} problem={problem} /> : null}
      <FormEnd
        ctx={ctx}
        note={note}
        onNote={setNote}
        problems={isTried ? missing : []}
        notice={problem ? null : notice}
        view={problem ? null : view}
        busy={busy}
        disabled={problem !== null}
        onSend={send}
      />
    </>
  );
}

/** How the quarter went, and what stands in the way of paying it. */
function Check({ ctx, check, problem }: { ctx: ViewContext; check: IncCheck; problem: RqKey | null }) {
  const t = rt(ctx);
  const { open } = useNav();
  const { basis, last, existing } = check;
  return (
    <CardRow>
      <KV k={t('inc_sales')} v={iqd(ctx, check.sales)} />
      <KV k={t('inc_target')} v={iqd(ctx, check.target)} />
      <KV k={t('inc_achieved')} v={pctLabel(check.pct, 1)} strong />
      {basis ? <KV k={t('inc_basis')} v={t(`inc_basis_${basis}`)} /> : null}
      <KV k={t('inc_team')} v={String(check.team_size)} />
      {last ? <KV k={t('inc_previous', { quarter: quarterLabel(t, last) })} v={iqd(ctx, last.total)} /> : null}
      {problem ? <Note tone="warning" text={t(problem)} /> : null}
      {problem && existing ? (
        <GhostButton label={t('inc_open_existing')} onPress={() => open(rqIncentivePath(existing.id))} />
      ) : null}
    </CardRow>
  );
}
