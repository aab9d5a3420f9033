import { ActivityIndicator, Pressable, type GestureResponderEvent, type PressableProps } from 'react-native';

import { haptics } from '@/platform/haptics/haptics';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/theme/cn';

const VARIANTS = {
  primary: { fill: 'bg-brand-500 active:bg-brand-600', ink: 'text-white', spinner: '#FFFFFF' },
  secondary: { fill: 'bg-surface-muted active:bg-surface-subtle', ink: 'text-ink', spinner: '#0A0A0A' },
  ghost: { fill: 'bg-transparent active:bg-surface-muted', ink: 'text-ink', spinner: '#0A0A0A' },
  danger: { fill: 'bg-danger active:opacity-80', ink: 'text-white', spinner: '#FFFFFF' },
} as const;

interface Props extends Omit<PressableProps, 'children' | 'onPress'> {
  label: string;
  variant?: keyof typeof VARIANTS;
  loading?: boolean;
  fullWidth?: boolean;
  className?: string;
  onPress?: (event: GestureResponderEvent) => void;
}

/** The button of screens that are styled with class names. */
export function Button(props: Props) {
  const {
    label,
    variant = 'primary',
    loading = false,
    fullWidth = true,
    disabled,
    className,
    onPress,
    ...rest
  } = props;
  const { fill, ink, spinner } = VARIANTS[variant];
  const isOff = Boolean(disabled) || loading;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={loading}
      {...rest}
      disabled={isOff}
      onPress={(event) => {
        haptics.play('light');
        onPress?.(event);
      }}
      className={cn(
        'h-14 items-center justify-center rounded-2xl px-5',
        fill,
        fullWidth && 'w-full',
        isOff && 'opacity-50',
        className,
      )}
    >
      {loading ? (
        <ActivityIndicator color={spinner} />
      ) : (
        <Text weight="semibold" className={cn('text-base', ink)}>
          {label}
        </Text>
      )}
    </Pressable>
  );
}
