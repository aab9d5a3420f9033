import { memo } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { useFinish } from '@/ui/theme/finish';
import { hidden } from '@/ui/theme/hidden';
import { FLAT_PILL, PILL, type PillTone } from '@/ui/theme/tones';

import { TextPill } from './TextPill';

export interface PillRecord {
  readonly tone: PillTone;
  readonly label: string;
  /** A glyph, or "spinner" while something runs. */
  readonly icon?: IconName | 'spinner' | null;
}

/** One line of status. */
export const Pill = memo(function Pill({ pill }: { pill: PillRecord }) {
  const { flat } = useFinish();
  const { fill, ink } = (flat ? FLAT_PILL : PILL)[pill.tone];
  const size = flat ? 12 : 14;
  return (
    <TextPill
      text={pill.label}
      fill={fill}
      ink={ink}
      height={flat ? 22 : 26}
      weight="medium"
      style={flat ? styles.flat : styles.raised}
      textStyle={flat && styles.flatLabel}
      before={
        pill.icon === 'spinner' ? (
          <ActivityIndicator {...hidden()} size={size} color={ink} />
        ) : (
          pill.icon && <LeaveIcon name={pill.icon} size={size} color={ink} strokeWidth={flat ? 2.4 : 2} />
        )
      }
    />
  );
});

const styles = StyleSheet.create({
  raised: { paddingHorizontal: 11 },
  flat: { paddingVertical: 3, borderRadius: 99, gap: 4 },
  flatLabel: { fontSize: 11, lineHeight: 15 },
});
