import { Fragment, useState } from 'react';
import { StyleSheet } from 'react-native';

import { sumOf } from '@/core/format/sumOf';
import { Press } from '@/ui/button/Press';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { iqd } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import { daysText, type PeriodChoice, periodRange } from '../data/ranges';
import { useTeamCollected } from '../data/teamReads';
import { Meta, Title } from '../kit/captions';
import { useCollect } from '../kit/useCollect';
import { collectAccountsPath, collectPaidPath } from '../links';
import { PeriodChips } from './PeriodChips';

function PaidLink({ amount, path }: { amount: number; path: string }) {
  const { ctx, t, nav } = useCollect();
  const [k, v] = [t('collect.tc_alpha'), iqd(ctx, amount)];
  return (
    <Press
      accessibilityRole="link"
      accessibilityLabel={`${k} ${v}. ${t('collect.paid_open')}`}
      hitSlop={4}
      dim={0.6}
      onPress={() => nav.open(path)}
    >
      <KV k={k} v={v} strong />
      <Meta text={t('collect.paid_open')} ink="blueInk" />
    </Press>
  );
}

export function TeamCollectedCard() {
  const { t, nav, today } = useCollect();
  const [choice, setChoice] = useState<PeriodChoice>({ period: 'today', picked: null });
  const days = periodRange(choice.period, today, choice.picked);
  const { data, isLoading, isError } = useTeamCollected(days.from, days.to);
  return (
    <CardRow>
      <SectionHead title={t('collect.tc_title')} />
      <PeriodChips label={t('collect.tc_title')} value={choice} onChange={setChoice} />
      <Meta text={daysText(days)} />
      {isLoading && <Meta text={t('collect.tc_loading')} />}
      {isError && <Meta text={t('collect.err_generic')} ink="dangerInk" />}
      {data && (
        <PaidLink amount={sumOf(data.members, ({ alpha_paid_iqd }) => alpha_paid_iqd)} path={collectPaidPath(days)} />
      )}
      {data?.members.map(({ salesman_no: s, name, alpha_paid_iqd }) => (
        <Fragment key={s}>
          <Hair />
          <Press
            accessibilityRole="link"
            accessibilityLabel={name}
            dim={0.6}
            onPress={() => nav.open(collectAccountsPath(s))}
            style={styles.name}
          >
            <Title text={name} />
          </Press>
          <PaidLink amount={alpha_paid_iqd} path={collectPaidPath({ ...days, s })} />
        </Fragment>
      ))}
    </CardRow>
  );
}

const styles = StyleSheet.create({ name: { minHeight: 44, justifyContent: 'center' } });
