import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { monthYear } from '@/core/format/figures';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { EgoReview } from '../data/answers';
import { channelLabel, day, pct, piecesOf, piecesText, productLabel, scaleOf } from '../model/formats';
import { CustomerLabel } from './CustomerLabel';
import { PlanBar, PlanChip } from './Plan';

interface Props {
  ctx: ViewContext;
  review: EgoReview;
  month: string;
  onOpen: (payerId: string) => void;
}

/** A customer's month: the share of all pieces, the products, the days, and who else buys in the province. */
export function Detail({ ctx, review, month, onOpen }: Props) {
  const { payerId, customerName, province, channel, products, days, peers } = review;
  const pieces = (n: number) => piecesText(ctx, n);
  const type = channelLabel(ctx, channel);
  return (
    <View style={styles.page}>
      <PulseCard style={styles.card}>
        <CustomerLabel big name={customerName} id={payerId} province={province} />
        <View style={styles.chips}>
          {type !== '' && <Pill pill={{ label: type, tone: 'stone' }} />}
          <PlanChip ctx={ctx} plan={review} />
        </View>
        <Text variant="meta" style={styles.quiet}>
          {ctx.t('ego.month_rank', { month: monthYear(ctx, month) ?? month, n: isolateNumber(String(review.rank)) })}
        </Text>
        <PlanBar tall ctx={ctx} plan={{ ...review, scale: scaleOf([review]) }} sub={pieces(piecesOf(review))} />
      </PulseCard>
      <PulseCard style={styles.card}>
        <Line label={ctx.t('ego.invoiced')} value={pieces(review.invoices)} />
        <Line label={ctx.t('ego.returned')} value={pieces(review.returns)} />
        <Line label={ctx.t('ego.free')} value={pieces(review.foc)} />
      </PulseCard>
      <Block title={ctx.t('ego.by_product')} show={products.length > 0}>
        {products.map((row) => (
          <Line
            key={row.material}
            label={isolate(productLabel(row))}
            meta={ctx.t('ego.share_of_customer', { share: isolateNumber(pct(row.achievedShare)) })}
            value={pieces(piecesOf(row))}
          />
        ))}
      </Block>
      <Block title={ctx.t('ego.by_day')} show={days.length > 0}>
        {days.map((row) => (
          <Line key={row.date} label={day(row.date)} value={pieces(piecesOf(row))} />
        ))}
        <Line label={ctx.t('ego.detail_total')} value={pieces(sumOf(days, piecesOf))} />
      </Block>
      <Block title={ctx.t('ego.same_province')} show={peers.length > 0}>
        {peers.map((peer) => (
          <Line
            key={peer.payerId}
            label={isolate(peer.customerName ?? peer.payerId)}
            meta={ctx.t('ego.share_of_all', { share: isolateNumber(pct(peer.achievedShare)) })}
            value={pieces(peer.pieces)}
            onPress={() => onOpen(peer.payerId)}
          />
        ))}
      </Block>
    </View>
  );
}

const Block = ({ title, show, children }: { title: string; show: boolean; children: ReactNode }) =>
  show && (
    <View style={styles.block}>
      <SectionHead title={title} />
      <PulseCard style={styles.card}>{children}</PulseCard>
    </View>
  );

interface LineProps {
  label: string;
  meta?: string;
  value: string;
  onPress?: () => void;
}

const Line = ({ label, meta, value, onPress }: LineProps) => (
  <PressRow accessibilityLabel={joinA11y(label, meta, value)} onPress={onPress} style={onPress && styles.touch}>
    <View style={styles.words}>
      <Text variant="body" style={onPress ? styles.link : styles.ink}>
        {label}
      </Text>
      {meta && (
        <Text variant="meta" style={styles.quiet}>
          {meta}
        </Text>
      )}
    </View>
    <Text variant="label" style={styles.ink}>
      {value}
    </Text>
  </PressRow>
);

const { primary, secondary, blueInk } = tokens.textColors;
const styles = StyleSheet.create({
  page: { gap: 14 },
  card: { gap: 12, padding: 16 },
  block: { gap: 10, paddingTop: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  words: { flex: 1, gap: 2 },
  touch: { minHeight: 44 },
  ink: { color: primary },
  link: { color: blueInk },
  quiet: { color: secondary },
});
