import { StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { DateField } from '@/ui/form/DateField';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import type { PeriodBarView, PeriodPreset } from '../model/period';
import { Caption } from './Caption';
import { ChipRow } from './ChipRow';
import { look } from './look';

interface Props {
  vm: PeriodBarView;
  onPreset: (preset: PeriodPreset) => void;
  onDay: (day: string) => void;
  onFrom: (day: string) => void;
  onTo: (day: string) => void;
}

/** The presets, and under them the two ends of a range, one day with its arrows, or the days in words. */
export function PeriodBar(props: Props) {
  const t = useT();
  const { vm, onPreset, onFrom, onTo } = props;
  const bounds = { minimumDate: vm.min, maximumDate: vm.max };
  return (
    <>
      <ChipRow chips={vm.chips} onPick={onPreset} />
      {vm.custom ? (
        <View style={look.line}>
          <DateField label={t('field.mt_from')} value={vm.from} display={vm.from} onChange={onFrom} {...bounds} />
          <DateField label={t('field.mt_to')} value={vm.to} display={vm.to} onChange={onTo} {...bounds} />
        </View>
      ) : (
        <DayBar {...props} />
      )}
    </>
  );
}

function DayBar({ vm: { day, to, label, max }, onDay }: Props) {
  const t = useT();
  if (!day) return <Caption weight="semibold">{label}</Caption>;
  const arrow = (target: string | null, name: string, isBack: boolean) => (
    <Press
      accessibilityLabel={name}
      disabled={!target}
      hitSlop={4}
      dim={0.7}
      onPress={() => target && onDay(target)}
      style={[styles.arrow, !target && styles.off]}
    >
      <PulseIcon
        name={mirrorChevron(isBack, !isBack) ? 'chevronLeft' : 'chevronRight'}
        size={20}
        color={tokens.textColors.secondary}
      />
    </Press>
  );
  return (
    <View style={styles.bar}>
      {arrow(day.prev, t('field.daily_prev_day'), true)}
      <DateField
        inline
        label={t('field.daily_pick_day')}
        value={to}
        display={label}
        maximumDate={max}
        onChange={onDay}
      />
      {arrow(day.next, t('field.daily_next_day'), false)}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  arrow: {
    width: 44,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
  off: { opacity: 0.4 },
});
