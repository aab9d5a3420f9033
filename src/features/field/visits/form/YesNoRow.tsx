/*
 * Offers yes and no as two buttons and reports the one pressed. The parent holds the value, where
 * null means not answered yet, and pressing the chosen answer again just reports it once more.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';

/**
 * `as const` keeps the keys and icon names as literal types, and each entry as a fixed tuple that
 * can be taken apart below.
 */
const ANSWERS = [
  [true, 'visit.pharmacy.yes', 'checkmark-circle', TONES.green],
  [false, 'visit.pharmacy.no', 'close-circle', TONES.red],
] as const;

/** There is no way back to "not answered". */
export function YesNoRow({ value, onChange }: { value: boolean | null; onChange: (answer: boolean) => void }) {
  const t = useT();
  return (
    <View style={styles.row}>
      {ANSWERS.map(([answer, key, icon, tone]) => {
        // Strict comparison keeps null apart from false: null leaves both buttons gray, while
        // false colours only "no".
        const { bg, fg } = value === answer ? tone : TONES.gray;
        return (
          <Press
            key={key}
            accessibilityLabel={t(key)}
            selected={value === answer}
            style={[
              look.line,
              styles.answer,
              { backgroundColor: bg, borderColor: value === answer ? fg : 'transparent' },
            ]}
            onPress={() => {
              haptics.play('selection');
              onChange(answer);
            }}
          >
            <GlassIcon name={icon} size={18} color={fg} />
            <Text variant="body" weight="bold" style={{ color: fg }}>
              {t(key)}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The border has the same width in both states and is merely transparent when not chosen, so the
 * content does not shift on a press.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  answer: { flex: 1, justifyContent: 'center', minHeight: 48, borderWidth: 1.5, borderRadius: 14 },
});
