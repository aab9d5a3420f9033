import { type KeyboardTypeOptions, StyleSheet, View } from 'react-native';

import { twoDigits } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';
import { useT } from '@/core/lang/useT';
import { LinkButton } from '@/ui/button/LinkButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';
import { TimeField } from '@/ui/form/TimeField';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { localText } from '../model/legacyVM';

interface FieldProps<Value> {
  label: string;
  value: Value;
  onChange: (value: Value) => void;
  error?: string | null;
}

export const Line = ({ error, ...input }: FieldProps<string> & { keyboardType?: KeyboardTypeOptions }) => (
  <FormField label={input.label} error={error}>
    <TextLine {...input} maxLength={500} invalid={Boolean(error)} />
  </FormField>
);

/** From 1 up to `max`. */
export function Stepper({ label, value, max, onChange }: FieldProps<number> & { max: number }) {
  const t = useT();
  return (
    <FormField label={label}>
      <View style={styles.line}>
        <RoundIcon
          icon="minus"
          accessibilityLabel={joinA11y(label, t('events.fewer'))}
          onPress={() => onChange(Math.max(1, value - 1))}
        />
        <Text variant="figureSm" accessibilityLiveRegion="polite">
          {value}
        </Text>
        <RoundIcon
          icon="plus"
          accessibilityLabel={joinA11y(label, t('events.more'))}
          onPress={() => value < max && onChange(value + 1)}
        />
      </View>
    </FormField>
  );
}

type DateRowProps = Omit<FieldProps<number>, 'value'> & {
  ctx: ViewContext;
  value: number | null;
  /** Gives the half that has not been picked yet. */
  near: number;
  onClear?: () => void;
};

/** A moment on the phone's own clock. */
export function DateRow({ ctx, label, value, near, error, onChange, onClear }: DateRowProps) {
  const { t } = ctx;
  const at = new Date(value ?? near);
  const day = `${at.getFullYear()}-${twoDigits(at.getMonth() + 1)}-${twoDigits(at.getDate())}`;
  const time = `${twoDigits(at.getHours())}:${twoDigits(at.getMinutes())}`;
  const set = (onDay: string, atTime: string) => onChange(new Date(`${onDay}T${atTime}:00`).getTime());
  const isSet = value !== null;
  return (
    <FormField label={label} optional={onClear && t('common.optional')} error={error}>
      <View style={styles.pair}>
        <DateField
          label={t('news.date')}
          value={isSet ? day : null}
          display={
            isSet ? localText(ctx, value, { weekday: 'short', month: 'short', day: 'numeric' }) : t('events.pickDate')
          }
          onChange={(picked) => set(picked, time)}
        />
        <View style={styles.time}>
          <TimeField label={t('news.time')} value={isSet ? time : null} onChange={(picked) => set(day, picked)} />
        </View>
      </View>
      {isSet && onClear && <LinkButton small label={t('events.clear')} onPress={onClear} />}
    </FormField>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  pair: { flexDirection: 'row', gap: 10 },
  time: { flexDirection: 'row', width: '34%' },
});
