import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Hair } from '@/ui/read/cells/Hair';
import type { ToneText } from '@/ui/read/cells/readItem';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { SubLine } from '../../bi/SubLine';

export interface MoveLine {
  readonly key: string;
  readonly badge: ToneText;
  readonly count: string;
  readonly text: string;
}

/** Pharmacies that are new, and those that have stopped. */
export const MovesCard = ({ lines, onPress }: { lines: readonly MoveLine[]; onPress: (key: string) => void }) => (
  <PulseCard>
    {lines.map(({ key, badge, count, text }, at) => (
      <View key={key}>
        <Hair show={at > 0} />
        <PressRow
          accessibilityLabel={joinA11y(badge.text, count, text)}
          onPress={() => onPress(key)}
          style={styles.line}
        >
          <SmallPill {...badge} />
          <Figure size={17} color={tokens.textColors.primary}>
            {count}
          </Figure>
          <View style={styles.text}>
            <SubLine text={text} />
          </View>
          <RowEnd target={key} />
        </PressRow>
      </View>
    ))}
  </PulseCard>
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  text: { flex: 1 },
});
