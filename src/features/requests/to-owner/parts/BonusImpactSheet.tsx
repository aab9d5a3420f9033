/*
 * Renders a sheet that sets the figures before a bonus change beside those after it. The sheet
 * hands the query to three slots that are independent of each other: the body once there is data,
 * a spinner while loading, and the read failure. The body goes down the record from the verdict
 * through one section per channel to the totals and the dates they rest on. A channel's key picks
 * one of two tables, and both build their rows with the same helpers, so the columns run now,
 * after, change. No state is kept here; differences, margins and shares are worked out on each
 * render.
 */
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import type { PageQuery } from '@/ui/looks/collect/CollectPage';
import { KV } from '@/ui/looks/collect/KV';
import { Loading } from '@/ui/looks/collect/Loading';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { pct } from '../../data/bonusV2';
import type { BonusImpact, ImpactChannel } from '../data/bonusRecords';
import { changeText, count, dmyText, margin, money, percent, points, rt, share } from '../formats';
import { ColumnHeads, Row, Section } from './ImpactTable';
import { ReadFailure } from './ReadFailure';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  query: PageQuery<BonusImpact>;
  onClose: () => void;
}

/** What a bonus change would cost. */
export function BonusImpactSheet({ ctx, visible, query, onClose }: Props) {
  const t = rt(ctx);
  // Tested on its own and not against isLoading, so figures that the query still holds are shown
  // even while it reports loading or a failure.
  const { data } = query;
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={t('impact_title')}
      onClose={onClose}
      scroll
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.primary}>
          {t('impact_title')}
        </Text>
      }
      footer={<GhostButton label={t('done')} onPress={onClose} />}
    >
      <SheetBody>
        {data ? <Body ctx={ctx} impact={data} /> : null}
        {query.isLoading && <Loading />}
        <ReadFailure ctx={ctx} query={query} />
      </SheetBody>
    </PulseSheet>
  );
}

/**
 * The components above can use these constants because they run only after the module has loaded.
 * VERDICTS and the styles read them at once, so they have to come later in the file.
 */
const { status, textColors, surfaces } = tokens;
/**
 * Keyed by the verdict of the record, with no fallback: a new verdict needs a pair here and also
 * its own impact_verdict_ text. The neutral entry copies the ink and fill shape of the status
 * colours, so Body needs no special case for it.
 */
const VERDICTS = {
  green: status.success,
  amber: status.warning,
  red: status.danger,
  none: { ink: textColors.secondary, fill: surfaces.sunken },
} as const;

/**
 * The share row is left out only for null. A share of 0 is a real figure and still gets its row.
 */
function Body({ ctx, impact }: { ctx: ViewContext; impact: BonusImpact }) {
  const t = rt(ctx);
  const { ink, fill } = VERDICTS[impact.verdict];
  const { total } = impact;
  // Both dates are isolated before they enter the sentence, so their digits and separators keep
  // their order inside right-to-left text.
  const basis = { from: isolate(dmyText(impact.basis_from)), to: isolate(dmyText(impact.basis_to)) };
  return (
    <>
      <View style={[styles.verdict, { backgroundColor: fill }]}>
        <Text variant="body" weight="bold" style={{ color: ink }}>
          {t(`impact_verdict_${impact.verdict}`)}
        </Text>
        <Text variant="meta" style={{ color: ink }}>
          {t('impact_monthly', { amount: money(impact.monthly_change, ctx.lang, true) })}
        </Text>
      </View>
      {impact.channels.map((channel) => (
        <Channel key={channel.key} ctx={ctx} channel={channel} />
      ))}
      <Section title={t('impact_total')} boxed>
        <KV
          k={t('impact_profit')}
          v={changeText(ctx.lang, money(total.gp_now, ctx.lang), money(total.gp_after, ctx.lang))}
        />
        <KV k={t('impact_months')} v={count(impact.months)} />
        <KV k={t('impact_period_cost')} v={money(impact.period_cost, ctx.lang, true)} strong />
        {impact.share_pct === null ? null : <KV k={t('impact_share')} v={percent(impact.share_pct)} />}
      </Section>
      <Text variant="caption" style={styles.quiet}>
        {t('impact_basis', basis)}
      </Text>
    </>
  );
}

function Channel({ ctx, channel }: { ctx: ViewContext; channel: ImpactChannel }) {
  const t = rt(ctx);
  // in full: half a percent is a step of its own
  const change = `${t('impact_bonus')} ${changeText(ctx.lang, isolate(pct(channel.current_pct)), isolate(pct(channel.proposed_pct)))}`;
  // This key gets the short table and no growth figure. Every other key falls through to the
  // invoice title and the full table, so a further kind of channel needs a branch of its own.
  if (channel.key === 'vendaro') {
    return (
      <Section title={t('bonus_row_vendaro')} right={change}>
        <VendaroTable ctx={ctx} channel={channel} />
      </Section>
    );
  }
  // Null means there is no break-even to show and becomes a dash, while 0 is formatted like any
  // other number.
  const grow = channel.breakeven_pct === null ? '—' : percent(channel.breakeven_pct, true);
  return (
    <Section title={t('bonus_row_invoice')} right={`${change} · ${t('impact_grow')} ${grow}`}>
      <Table ctx={ctx} channel={channel} />
    </Section>
  );
}

interface TableProps {
  ctx: ViewContext;
  channel: ImpactChannel;
}

/**
 * The order has to match the cells of every row below: now, after, change.
 */
const heads = (ctx: ViewContext) =>
  (['impact_now', 'impact_after', 'impact_change'] as const).map((key) => rt(ctx)(key));

/**
 * The change is after minus now, so its sign follows the figure and not whether it is good news. A
 * profit going from 500 to 420 gives -80, and a cost going from 500 to 580 gives 80.
 */
const amounts = ({ lang }: ViewContext, now: number, after: number) => [
  { main: money(now, lang) },
  { main: money(after, lang) },
  { main: money(after - now, lang, true) },
];

/** Direct orders: the goods, what they cost, and what is left. */
function Table({ ctx, channel }: TableProps) {
  const t = rt(ctx);
  const { paid, sales } = channel;
  // Both margins are taken on the same sales, so the points between them come from the change in
  // profit alone. Margins of 30 and 27.5 give -2.5.
  const [marginNow, marginAfter] = [margin(channel.gp_now, sales), margin(channel.gp_after, sales)];
  return (
    <View>
      <ColumnHeads titles={heads(ctx)} />
      <FreePieces ctx={ctx} paid={paid} now={channel.free_now} after={channel.free_after} />
      <Row label={t('impact_cogs')} cells={amounts(ctx, channel.cogs_now, channel.cogs_after)} />
      <Row label={t('impact_profit')} cells={amounts(ctx, channel.gp_now, channel.gp_after)} strong />
      <Row
        label={t('impact_margin')}
        cells={[
          { main: percent(marginNow) },
          { main: percent(marginAfter) },
          { main: points(marginAfter - marginNow) },
        ]}
        last
      />
    </View>
  );
}

/** Orders through the other channel, where only the free goods are the office's own. */
function VendaroTable({ ctx, channel }: TableProps) {
  const t = rt(ctx);
  return (
    <View>
      <ColumnHeads titles={heads(ctx)} />
      <FreePieces ctx={ctx} paid={channel.paid} now={channel.free_now} after={channel.free_after} />
      <Row
        label={t('impact_free_cost')}
        cells={amounts(ctx, channel.free_cost_now, channel.free_cost_after)}
        strong
        last
      />
    </View>
  );
}

/**
 * The smaller figure below each count is its share of the paid pieces. With 200 paid, 10 free now
 * and 14 after, the cells read 10, 14 and a change of 4; the shares are taken of 10 and 14 against
 * 200, and the change has none.
 */
function FreePieces({ ctx, paid, now, after }: { ctx: ViewContext; paid: number; now: number; after: number }) {
  const cells = [
    { main: count(now), sub: percent(share(now, paid)) },
    { main: count(after), sub: percent(share(after, paid)) },
    { main: count(after - now, true) },
  ];
  return <Row label={rt(ctx)('impact_free')} cells={cells} />;
}

const styles = StyleSheet.create({
  verdict: { gap: 2, padding: 12, borderRadius: 16 },
  primary: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
