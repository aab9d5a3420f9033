/*
 * Draws a card with a ring for how far the company has come and the words beside it. The whole
 * card is one pressable area that hands the target's explanation to onInfo; it opens no sheet
 * itself, so the parent has to show it. Because it acts as a single control, its spoken label is
 * put together from the title, the percentage and both lines of text.
 */
import { StyleSheet, View } from 'react-native';

import { Ring } from '@/ui/looks/glass/Ring';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FoundersCopy } from '../../copy/copy';
import type { ReportInfo } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { REPORT_COLORS } from '../../kit/palette';
import { InfoDot, InfoPress } from './InfoSheet';
import type { CompanyTargetVM } from './target';

interface Props {
  title: string;
  /**
   * Comes fully prepared: the ring's fill and the percentage written inside it are separate
   * fields, and nothing here checks that they agree.
   */
  target: CompanyTargetVM;
  /** Under the amounts. */
  sub: FoundersCopy | null;
  /**
   * Called with target.info on a press.
   */
  onInfo: (info: ReportInfo) => void;
}

/** The company against its target. */
export function CompanyTarget({ title, target: { ring, pct, line, info }, sub, onInfo }: Props) {
  const { r } = useBoardCopy();
  return (
    <InfoPress label={joinA11y(title, pct, r(line), r(sub))} onPress={() => onInfo(info)} style={styles.press}>
      <Card style={styles.card}>
        <Ring size={76} stroke={9} pct={ring} color={REPORT_COLORS.ink} track={REPORT_COLORS.track}>
          <Text fixed variant="label" weight="bold" style={styles.ink}>
            {pct}
          </Text>
        </Ring>
        <View style={styles.words}>
          <Text variant="label" style={styles.ink}>
            {title}
          </Text>
          {line && (
            <Text variant="caption" style={styles.ink}>
              {r(line)}
            </Text>
          )}
          {sub && (
            <Text variant="caption" weight="regular" style={styles.sub}>
              {r(sub)}
            </Text>
          )}
        </View>
        <InfoDot />
      </Card>
    </InfoPress>
  );
}

/**
 * Stands below the component but is read only when it renders, by which time the module has been
 * fully evaluated.
 */
const { textColors } = tokens;
/**
 * The words take the width the ring leaves; minWidth 0 lets them shrink and wrap instead of
 * pushing the info mark out of the card.
 */
const styles = StyleSheet.create({
  press: { marginTop: 10 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, minWidth: 0, gap: 3 },
  ink: { color: textColors.primary },
  sub: { color: textColors.secondary },
});
