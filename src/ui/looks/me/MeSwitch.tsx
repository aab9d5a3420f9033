import { Press } from '@/ui/button/Press';
import { Switch } from '@/ui/form/Switch';

interface Props {
  value: boolean;
  onChange: (on: boolean) => void;
  label: string;
  disabled?: boolean;
}

/** A switch that is pressed itself, and not the row around it. */
export function MeSwitch({ value, onChange, label, disabled = false }: Props) {
  return (
    <Press
      accessibilityRole="switch"
      accessibilityLabel={label}
      selected={value}
      disabled={disabled}
      hitSlop={12}
      onPress={() => onChange(!value)}
      dim={0.7}
      style={disabled && { opacity: 0.45 }}
    >
      <Switch on={value} />
    </Press>
  );
}
