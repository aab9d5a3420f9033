/*
 * Lets the user switch between month, quarter and year, and opens a calendar sheet for other
 * periods where the page offers one. The chosen period lives in the shared state: a segment press
 * dispatches a new one, worked out from the present period and the current time. Only the sheet's
 * being open is kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { SegmentTrack } from '@/ui/form/Segmented';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import { fromSeg, segOf, SEGS } from '../period';
import { PeriodSheet } from './controls/PeriodSheet';
import type { PeriodDraft } from './picker';
import type { BiBase } from './useBiBase';

interface Props {
  base: BiBase;
  /** With it there is a calendar button, whose sheet offers any months. */
  targetLine?: (draft: PeriodDraft) => string | null;
}

/** Month, quarter or year of the source's slice. */
export function PeriodPicker({ base, targetLine }: Props) {
  const { ctx, now, s, dispatch } = base;
  const [isOpen, setOpen] = useState(false);
  // When the period matches no segment, none is selected and the calendar button takes the dark
  // fill instead, to show where the choice was made.
  const seg = segOf(s.period);
  return (
    <View style={styles.row}>
      <View style={styles.segs}>
        <SegmentTrack
          segments={SEGS.map((value) => ({ value, label: ctx.t(`sales.bi_seg_${value}`), selected: value === seg }))}
          onSelect={(next) => dispatch({ type: 'period', period: fromSeg(next, s.period, now) })}
        />
      </View>
      {targetLine && (
        <Press
          accessibilityLabel={ctx.t('sales.bi_pick_period')}
          dim={0.7}
          onPress={() => setOpen(true)}
          style={[styles.calendar, !seg && styles.inUse]}
        >
          <PulseIcon name="cal" size={20} color={seg ? textColors.primary : textColors.onFill} />
        </Press>
      )}
      {targetLine && isOpen && <PeriodSheet base={base} targetLine={targetLine} onClosed={() => setOpen(false)} />}
    </View>
  );
}

const { textColors, surfaces, flat, flatShadow } = tokens;
/**
 * The button has no height of its own; as a row stretches its children, it grows as tall as the
 * segments. The sheet is mounted only while open, so it starts afresh each time.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  segs: { flex: 1 },
  calendar: {
    width: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  inUse: { backgroundColor: flat.charcoal },
});
