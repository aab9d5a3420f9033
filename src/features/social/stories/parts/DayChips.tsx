import { StyleSheet, View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { weekdayName, weekdayShort } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { Chips } from '@/ui/form/Chips';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { look } from '../../kit/look';
import { WEEKDAYS } from '../data/collection';
import { DAY_PRESETS, presetOf } from '../model/collectionForm';

interface Props {
  ctx: ViewContext;
  days: readonly number[];
  onChange: (days: readonly number[]) => void;
}

export function DayChips({ ctx: { t }, days, onChange }: Props) {
  const presets = DAY_PRESETS.map((preset) => ({
    value: preset.key,
    label: t(preset.key),
    selected: preset === presetOf(days),
  }));
  return (
    <View style={look.stack}>
      <Chips
        a11yLabel={t('social.days')}
        chips={presets}
        onSelect={(key) => onChange(DAY_PRESETS.find((preset) => preset.key === key)?.days ?? days)}
      />
      <View style={styles.week}>
        {WEEKDAYS.map((day) => (
          <Press
            key={day}
            accessibilityRole="checkbox"
            accessibilityLabel={weekdayName(t, day)}
            selected={days.includes(day)}
            onPress={() => onChange(toggled(days, day))}
            style={[styles.day, days.includes(day) && styles.on]}
          >
            <Text
              fixed
              variant="micro"
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.75}
              style={look.primary}
            >
              {weekdayShort(t, day)}
            </Text>
          </Press>
        ))}
      </View>
    </View>
  );
}

const { surfaces, line, brand } = tokens;
const styles = StyleSheet.create({
  week: { flexDirection: 'row', gap: 3 },
  day: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: line.hair2,
    backgroundColor: surfaces.card,
  },
  on: { borderWidth: 1.5, borderColor: brand.trust, backgroundColor: surfaces.infoFill },
});
