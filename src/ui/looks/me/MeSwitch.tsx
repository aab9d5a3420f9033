import { Pressable } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { pressDim } from '@/ui/theme/pressDim';

interface Props {
  value: boolean;
  onChange: (on: boolean) => void;
  label: string;
  disabled?: boolean;
}

/** A switch that is pressed itself, and not the row around it. */
export function MeSwitch({ value, onChange, label, disabled = false }: Props) {
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      aria-checked={value}
      disabled={disabled}
      hitSlop={12}
      onPress={() => onChange(!value)}
      style={pressDim(0.7, disabled && { opacity: 0.45 })}
    >
      <Switch on={value} />
    </Pressable>
  );
}
