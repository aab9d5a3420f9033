import { use } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { gradient } from '@/platform/gradient';
import { InSheet, useOnceRead } from '@/ui/sheet/useOnceRead';
import { Text } from '@/ui/text/Text';

import type { GlassIconName } from './glassGlyphs';
import { GlassIcon } from './GlassIcon';
import { GX } from './gx';
import { pressFeedback } from './pressFeedback';

interface Props {
  label: string;
  icon?: GlassIconName;
  onPress: () => void;
  disabled?: boolean;
  /** The quiet form, for a second action. */
  dark?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The call to action of the glass look. */
export function GlassCta({ label, icon, onPress, disabled = false, dark = false, style }: Props) {
  const unread = useOnceRead(use(InSheet));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={(state) => [dark ? styles.dark : styles.red, disabled ? styles.disabled : feedback(state), style, unread]}
    >
      {icon && <GlassIcon name={icon} size={17} color="#FFFFFF" />}
      <Text variant="bodyLarge" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const feedback = pressFeedback(0.97);
const body = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 8,
  minHeight: 54,
  paddingHorizontal: 20,
  overflow: 'hidden',
  borderWidth: 1,
  borderRadius: GX.r.cta,
} as const;
const styles = StyleSheet.create({
  red: {
    ...body,
    borderColor: 'rgba(255,255,255,0.35)',
    backgroundColor: GX.red,
    ...gradient(`linear-gradient(180deg, ${GX.redTop} 0%, ${GX.red} 55%, ${GX.redDeep} 100%)`),
    boxShadow: '0 10px 26px rgba(227,6,19,0.35)',
  },
  dark: {
    ...body,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(28,28,32,0.82)',
    boxShadow: '0 10px 26px rgba(28,28,30,0.28)',
  },
  disabled: { opacity: 0.6 },
  label: { flexShrink: 1, letterSpacing: -0.16, color: '#FFFFFF' },
});
