import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { monthName, weekdayName } from '@/core/format/days';
import { firstName } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { greetingKey } from '../greetingKey';

/** The day, and a word to whoever opens the app. */
export function GreetingHeader({ now }: { now: number }) {
  const { t } = useTranslation();
  const name = firstName(useAuthStore(({ user }) => user?.full_name));
  const { weekday = 0, day, month = 1 } = baghdadParts(now) ?? {};
  return (
    <View style={styles.header}>
      <Text variant="label" style={styles.day}>
        {t('today.date_line', { weekday: weekdayName(t, weekday), day, month: monthName(t, month) })}
      </Text>
      <Text variant="display" accessibilityRole="header" style={styles.greeting}>
        {t(greetingKey(now), { name: isolate(name) })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: 12, gap: 2 },
  day: { color: tokens.textColors.secondary },
  greeting: { color: tokens.textColors.primary },
});
