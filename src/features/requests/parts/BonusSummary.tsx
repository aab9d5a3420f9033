/*
 * Shows a bonus request on one card: leading facts, the change from the current to the proposed
 * percentage, further facts and the reason. The view model arrives ready for display, and parts
 * without content are left out. The dividers depend on what stands next to the change, so that no
 * line is left at an edge of the card.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { onwardGlyph } from '@/ui/list/Chevron';
import { Divider } from '@/ui/list/Divider';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { BonusSummaryVM } from '../model/requestViews';
import { FactRows } from './FactRows';

/**
 * Both sides share one shape; NonNullable takes away the null that stands for a missing side.
 */
type Side = NonNullable<BonusSummaryVM['current']>;

/** The bonus as it is beside the one that is asked for. */
export function BonusSummary({ vm }: { vm: BonusSummaryVM }) {
  const { head, current, proposed, pieces, tail, reason } = vm;
  // The comparison needs both sides. If either is null, the block and both its dividers go, while
  // the facts and the reason stay. With no head rows and two tail rows, a present change gets only
  // the divider below it.
  const change = current && proposed ? { current, proposed } : null;
  return (
    <Card>
      <FactRows rows={head} />
      {change && (
        <>
          {head.length > 0 && <Divider inset={14} />}
          <Change {...change} pieces={pieces} />
          {(tail.length > 0 || reason) && <Divider inset={14} />}
        </>
      )}
      <FactRows rows={tail} />
      {reason && (
        <View style={styles.reason}>
          <Text variant="meta" style={styles.quiet}>
            {reason.label}
          </Text>
          <Text variant="body" style={styles.strong}>
            {isolateText(reason.text)}
          </Text>
        </View>
      )}
    </Card>
  );
}

function Change({ current, proposed, pieces }: { current: Side; proposed: Side; pieces: string | null }) {
  // The glyph is asked for on mount and kept for later renders.
  const [onward] = useState(onwardGlyph);
  return (
    <View style={styles.change}>
      <View style={styles.sides}>
        <Percent {...current} color={tokens.textColors.tertiary} />
        <LeaveIcon name={onward} size={20} color={tokens.textColors.tertiary} />
        <Percent {...proposed} color={tokens.textColors.primary} />
      </View>
      {pieces ? (
        <Text variant="caption" style={styles.pieces}>
          {pieces}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The outer view is one stop for screen readers, which hear label and value together. The colour
 * is a parameter because the current value is drawn fainter than the proposed one.
 */
function Percent({ label, value, color }: Side & { color: string }) {
  return (
    <View accessible accessibilityLabel={joinA11y(label, value)} style={styles.side}>
      <Text variant="caption" style={styles.quiet}>
        {label}
      </Text>
      <Text variant="display" style={{ color, fontSize: 26 }}>
        {value}
      </Text>
    </View>
  );
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  change: { paddingVertical: 14, paddingHorizontal: 14, gap: 6 },
  sides: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 18 },
  side: { alignItems: 'center' },
  pieces: { textAlign: 'center', color: secondary },
  reason: { paddingVertical: 10, paddingHorizontal: 14, gap: 3 },
  quiet: { color: secondary },
  strong: { color: primary },
});
