/*
 * Draws a parsed team report from top to bottom: score, status, verdict, advice, reasons, trend
 * and data notes. Summary decides which blocks appear, and Line, List and Trend each return null
 * when they have nothing to show, so most calls need no guard. The rules on which values survive
 * are applied earlier, by the parser in report.ts. Here a null or an empty list is enough to leave
 * a block out.
 */
import { StyleSheet, View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { TextPill } from '@/ui/status/TextPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { TeamReportSummary } from './report';
import { scoreText, trendBars } from './reportVM';

interface Props {
  ctx: ViewContext;
  summary: TeamReportSummary;
}

/** How somebody works, from the score down to the data behind it. */
export function Summary({ ctx, summary }: Props) {
  // The score is compared with null, so a score of 0 is still drawn. The grade sits inside the
  // score block and therefore never appears without a score. A scored status gets no line of its
  // own, as the number already says it; the other statuses are put into words by their text key.
  const { status, score, grade, verdict, action, promotion, weakFlag } = summary;
  return (
    <View style={styles.block}>
      {score !== null && (
        <View
          accessible
          accessibilityLabel={joinA11y(tx(ctx, 'team_request.report_score'), scoreText(score), grade)}
          style={styles.score}
        >
          <Text variant="display" style={styles.ink}>
            {isolateNumber(scoreText(score))}
          </Text>
          <Text variant="meta" style={styles.quiet}>
            {tx(ctx, 'team_request.report_of_100')}
          </Text>
          {grade ? <TextPill text={isolate(grade)} {...tokens.status.info} /> : null}
        </View>
      )}
      {status !== 'scored' && <Line text={tx(ctx, `team_request.report_${status}`)} strong />}
      <Line text={verdict} strong />
      <Line text={action} />
      {promotion && <List title={isolate(promotion)} items={summary.promotionReasons} good quiet />}
      {weakFlag && <List title={tx(ctx, 'team_request.report_weak')} items={summary.weakReasons} good={false} quiet />}
      <List title={tx(ctx, 'team_request.report_strengths')} items={summary.strengths} good />
      <List title={tx(ctx, 'team_request.report_weaknesses')} items={summary.weaknesses} good={false} />
      <Trend ctx={ctx} trend={summary.trend} />
      {summary.dataNotes.map((note) => (
        <Text key={note} variant="caption" style={styles.faint}>
          {isolate(note)}
        </Text>
      ))}
    </View>
  );
}

/**
 * Takes null so that verdict, action and status text can be passed in unchecked; null and an empty
 * string both draw nothing, leaving no gap in the column.
 */
function Line({ text, strong = false }: { text: string | null; strong?: boolean }) {
  if (!text) return null;
  return (
    <Text variant="body" weight={strong ? 'semibold' : 'regular'} style={styles.ink}>
      {isolate(text)}
    </Text>
  );
}

/**
 * The two flags work separately: `good` colours only the title, while `quiet` sets the size and
 * colour of the items and also whether an empty list is drawn.
 */
interface ListProps {
  title: string | null;
  items: readonly string[];
  good: boolean;
  /** Why the title says so. */
  quiet?: boolean;
}

function List({ title, items, good, quiet = false }: ListProps) {
  // A quiet list keeps its title even without items, because there the title is itself the
  // finding, such as a promotion, and the items only back it up. Strengths and weaknesses have a
  // mere heading, which would mean nothing alone.
  if (items.length === 0 && !quiet) return null;
  return (
    <View>
      <Text variant="label" weight="semibold" style={good ? styles.good : styles.bad}>
        {title}
      </Text>
      {items.map((item) => (
        <Text key={item} variant={quiet ? 'caption' : 'meta'} style={quiet ? styles.quiet : styles.ink}>
          {`• ${isolate(item)}`}
        </Text>
      ))}
    </View>
  );
}

/**
 * Shows the months side by side as numbers with labels. trendBars has already cut the list and
 * formatted the scores, so an empty result here covers both a missing trend and one without usable
 * labels.
 */
function Trend({ ctx, trend }: { ctx: ViewContext; trend: TeamReportSummary['trend'] }) {
  const bars = trendBars(ctx, trend);
  if (bars.length === 0) return null;
  return (
    <View style={styles.trend}>
      {bars.map(({ month, label, score }) => (
        <View key={month} accessible accessibilityLabel={joinA11y(label, score)} style={styles.month}>
          <Text variant="meta" weight="semibold" numberOfLines={1} adjustsFontSizeToFit style={styles.ink}>
            {isolateNumber(score)}
          </Text>
          <Text variant="caption" numberOfLines={1} adjustsFontSizeToFit style={styles.quiet}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { textColors, line } = tokens;
/**
 * Each month takes an equal share of the row through `flex: 1`, and `minWidth: 0` lets it become
 * narrower than its text, which then shrinks to fit one line.
 */
const styles = StyleSheet.create({
  block: { gap: 10 },
  score: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  ink: { ...rtlText, color: textColors.primary },
  quiet: { ...rtlText, color: textColors.secondary },
  faint: { ...rtlText, color: textColors.tertiary },
  good: { ...rtlText, color: textColors.successInk },
  bad: { ...rtlText, color: textColors.dangerInk },
  trend: { flexDirection: 'row', gap: 4 },
  month: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: line.hair,
    borderRadius: 12,
  },
});
