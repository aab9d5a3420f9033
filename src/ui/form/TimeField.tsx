import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import type { TimeOfDay } from '@/platform/time-picker/port';
import { timePicker } from '@/platform/time-picker/timePicker';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { useErrorMark } from './useErrorMark';

interface Props {
  label: string;
  /** Such as 07:05 or 18:30. */
  value?: string | null;
  onChange: (time: string) => void;
  invalid?: boolean;
  /** The word for it, which follows the label. */
  optional?: string | null;
  /** In place of the label, for screen readers. */
  a11y?: string;
}

export const hhmm = ({ hour, minute }: TimeOfDay): string =>
  [hour, minute].map((part) => String(part).padStart(2, '0')).join(':');

function startOf(value: string | null | undefined): TimeOfDay {
  const [, hour = 10, minute = 0] = /^([01]\d|2[0-3]):([0-5]\d)/.exec(value ?? '') ?? [];
  return { hour: Number(hour), minute: Number(minute) };
}

/** A time of day, picked on the phone's own clock. */
export function TimeField({ label, value, onChange, invalid, optional, a11y }: Props) {
  const { flat } = useFinish();
  const mark = useErrorMark(invalid);
  const isOpen = useRef(false);
  async function pick(): Promise<void> {
    if (isOpen.current) return;
    isOpen.current = true;
    const time = await timePicker.pick(startOf(value));
    isOpen.current = false;
    if (time) onChange(hhmm(time));
  }
  return (
    <Press
      ref={mark}
      accessibilityLabel={[a11y ?? label, value].filter(Boolean).join(', ')}
      onPress={() => void pick()}
      style={[styles.box, pickRing(RINGS, flat, invalid)]}
    >
      <Text variant="caption" weight="semibold" numberOfLines={1} style={styles.label}>
        {label}
        {optional ? <Text variant="caption" weight="regular" style={styles.label}>{` · ${optional}`}</Text> : null}
      </Text>
      <Text variant="body" weight="semibold" numberOfLines={1} style={styles.value}>
        {/* a browser gives a plain blank no height */}
        {value || '\u00A0'}
      </Text>
    </Press>
  );
}

const RINGS = fieldRings({ x: 14, y: 10 });
const styles = StyleSheet.create({
  box: { flex: 1, minHeight: 56, justifyContent: 'center', borderRadius: 16, backgroundColor: tokens.surfaces.card },
  label: { color: tokens.textColors.tertiary },
  value: { color: tokens.textColors.primary },
});
