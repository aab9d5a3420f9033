import { Pressable } from 'react-native';

import type { Language } from '@/core/lang/i18n';
import { setAppLanguage } from '@/core/lang/language';
import { useLanguage } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { languageChipLabel } from './languageChipLabel';

const { card, canvas } = tokens.surfaces;

/** The phone and the browser read the language of a label from different properties. */
const spokenIn = (code: string) => ({ accessibilityLanguage: code, lang: code });

/** Switches the app between Arabic and English. */
export function LangChip({ onPicked }: { onPicked?: (language: Language) => void }) {
  const isArabicUi = useLanguage() === 'ar';
  const name = languageChipLabel(isArabicUi);
  const code = isArabicUi ? 'en' : 'ar';
  const pick = () => {
    onPicked?.(code);
    void setAppLanguage(code);
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      {...spokenIn(code)}
      hitSlop={6}
      onPress={pick}
      style={({ pressed }) => ({
        minHeight: 36,
        justifyContent: 'center',
        paddingHorizontal: 14,
        borderRadius: 18,
        backgroundColor: pressed ? canvas : card,
        boxShadow: 'inset 0 0 0 1px rgba(23,24,27,0.12)',
      })}
    >
      <Text variant="label" style={{ color: tokens.textColors.primary }}>
        {name}
      </Text>
    </Pressable>
  );
}
