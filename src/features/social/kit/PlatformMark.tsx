/*
 * Draws small chips that name a platform by its letters, coloured by platform and by state.
 * `marksA11y` puts the same marks into words for rows that set one label for their whole content.
 */
import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Platform } from '../data/platforms';

export interface Mark {
  readonly platform: Platform;
  readonly label: string;
  /**
   * Without a state, or with `pending`, the chip keeps its platform's colour and shows no icon.
   */
  readonly state?: 'ok' | 'failed' | 'pending' | 'removed' | 'off';
}

const { tone, status, textColors } = tokens;
const DIMMED = { bg: status.neutral.fill, ink: textColors.stoneInk };
export const LETTERS = { facebook: 'f', instagram: 'IG' } as const;

/** For the label of a row that shows the marks: their letters and their names. */
export const marksA11y = (marks: readonly Mark[]): string =>
  marks.map(({ platform, label }) => `${LETTERS[platform]} ${label}`).join(' ');

/**
 * The state is looked at before the platform: `off` and `removed` give both platforms the same
 * dimmed colours.
 */
export function PlatformMark({ platform, label, state }: Mark) {
  const { bg, ink } =
    state === 'off' || state === 'removed' ? DIMMED : platform === 'facebook' ? tone.trust : tone.plum;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={label}
      style={[styles.chip, { backgroundColor: bg }]}
    >
      <Text fixed variant="micro" weight="heavy" style={{ color: ink }}>
        {LETTERS[platform]}
      </Text>
      {state === 'ok' && <LeaveIcon name="check" size={11} color={textColors.successInk} />}
      {state === 'failed' && <LeaveIcon name="cross" size={11} color={textColors.dangerInk} />}
    </View>
  );
}

/**
 * The platform is the key, so a list may hold each platform once. There is no wrapper: the parent
 * lays out the chips.
 */
export const PlatformMarks = ({ marks }: { marks: readonly Mark[] }) =>
  marks.map((mark) => <PlatformMark key={mark.platform} {...mark} />);

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', gap: 3, height: 20, paddingHorizontal: 6, borderRadius: 6 },
});
