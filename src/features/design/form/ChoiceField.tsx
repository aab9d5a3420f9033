import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { FormField } from '@/ui/form/FormField';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  readonly label: string;
  readonly value: string | null;
  readonly placeholder: string;
  readonly error?: string | null;
  readonly disabled?: boolean;
  readonly onOpen: () => void;
}

/** A field whose choices are in a sheet. */
export const ChoiceField = ({ label, value, placeholder, error, disabled = false, onOpen }: Props) => (
  <FormField label={label} error={error}>
    <Press
      accessibilityLabel={joinA11y(label, value ?? placeholder)}
      disabled={disabled}
      dim={0.8}
      onPress={onOpen}
      style={[styles.box, error ? styles.invalid : null, disabled && styles.off]}
    >
      <Text
        variant="body"
        weight={value ? 'semibold' : 'medium'}
        numberOfLines={2}
        style={{ flex: 1, color: tokens.textColors[value ? 'primary' : 'tertiary'] }}
      >
        {value ?? placeholder}
      </Text>
      {!disabled && <LeaveIcon name="chevd" size={18} color={tokens.textColors.secondary} />}
    </Press>
  </FormField>
);

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 56,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tokens.control.fieldRing,
    backgroundColor: tokens.surfaces.card,
  },
  invalid: { borderColor: tokens.textColors.redInk },
  off: { backgroundColor: tokens.surfaces.sunken },
});
