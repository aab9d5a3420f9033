import { StyleSheet } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { FormField } from '@/ui/form/FormField';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  colours: readonly string[];
  value: string | null;
  onChange: (colour: string) => void;
}

/** The colour of an event's card. */
export function Swatches({ colours, value, onChange }: Props) {
  const t = useT();
  return (
    <FormField label={t('events.card_colour')}>
      <RadioGroup accessibilityLabel={t('events.card_colour')} style={styles.row}>
        {colours.map((colour, at) => (
          <Press
            key={colour}
            accessibilityRole="radio"
            accessibilityLabel={t('events.colour_n', { number: at + 1 })}
            selected={colour === value}
            onPress={() => onChange(colour)}
            style={[styles.swatch, { backgroundColor: colour }]}
          >
            {colour === value && (
              <LeaveIcon name="check" size={20} strokeWidth={2.6} color={tokens.textColors.onFill} />
            )}
          </Press>
        ))}
      </RadioGroup>
    </FormField>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  swatch: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
});
