import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { Instant } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { boundDay } from './calendarMonth';
import { DateGrid } from './DateGrid';
import { useErrorMark } from './useErrorMark';
import { useFieldA11y } from './useFieldA11y';

interface Props {
  label: string;
  /** YYYY-MM-DD, a day in Baghdad. */
  value: string | null | undefined;
  /** The same day as the user reads it. */
  display?: string | null;
  onChange: (day: string) => void;
  invalid?: boolean;
  /** A moment of the first day that can be picked: noon UTC is the same day everywhere that counts. */
  minimumDate?: Instant;
  maximumDate?: Instant;
  /** One line without the label, for a field that has one above it. */
  inline?: boolean;
  /** Stands in the sheet in place of the calendar, where only a few days can be meant. */
  choices?: (pick: (day: string) => void) => ReactNode;
}

/** A day, picked from a calendar in a sheet. */
export function DateField({ label, value, display, onChange, invalid, inline = false, choices, ...limits }: Props) {
  const t = useT();
  const { flat } = useFinish();
  const [open, setOpen] = useState(false);
  const [today] = useState(() => baghdadDay(Date.now()));
  const bounds = { today, min: boundDay(limits.minimumDate), max: boundDay(limits.maximumDate) };
  const mark = useErrorMark(invalid);
  const states = useFieldA11y(invalid);
  const shown = display || t('common.choose_date');
  function pick(day: string): void {
    onChange(day);
    setOpen(false);
  }

  return (
    <View style={styles.field}>
      <Pressable
        ref={mark}
        {...states}
        // a browser allows it on no button
        aria-required={undefined}
        accessibilityRole="button"
        accessibilityLabel={joinA11y(label, shown)}
        onPress={() => setOpen(true)}
        style={[inline ? styles.inline : styles.box, pickRing(RINGS, flat, invalid)]}
      >
        {inline ? (
          <LeaveIcon name="cal" size={18} color={tokens.textColors.secondary} />
        ) : (
          <Text variant="caption" weight="semibold" style={styles.label}>
            {label}
          </Text>
        )}
        <Text
          variant="body"
          weight={display ? 'semibold' : 'regular'}
          numberOfLines={inline ? 2 : 1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          style={[styles.value, !display && styles.label]}
        >
          {shown}
        </Text>
      </Pressable>
      <PulseSheet visible={open} accessibilityLabel={label} onClose={() => setOpen(false)} scroll persistTaps>
        {choices ? choices(pick) : <DateGrid t={t} title={label} value={value} bounds={bounds} onPick={pick} />}
      </PulseSheet>
    </View>
  );
}

const RINGS = fieldRings({ x: 14, y: 10 });
const box = { justifyContent: 'center', borderRadius: 16, backgroundColor: tokens.surfaces.card } as const;
const styles = StyleSheet.create({
  field: { flex: 1 },
  box: { ...box, minHeight: 56 },
  inline: { ...box, minHeight: 52, flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'center', gap: 10 },
  label: { color: tokens.textColors.tertiary },
  value: { flexShrink: 1, color: tokens.textColors.primary },
});
