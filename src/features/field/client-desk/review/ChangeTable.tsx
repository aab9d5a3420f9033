import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';

import type { ClientChangeRequest } from '../../clientbook/clientChanges';
import { useSpecialityName } from '../../clientbook/useSpecialityName';
import { Hint } from '../../kit/captions';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { fieldRows, quoted } from '../model/changeWords';

/** What a request changes, and its note. */
export function ChangeTable({ ctx, c }: { ctx: ViewContext; c: ClientChangeRequest }) {
  const rows = fieldRows(ctx, c, useSpecialityName());
  return (
    <>
      <View style={styles.row}>
        <View style={styles.label} />
        <Text variant="micro" style={[styles.value, look.soft]}>
          {ctx.t(c.status === 'pending' ? 'clientChange.colNow' : 'clientChange.colBefore')}
        </Text>
        <Text variant="micro" style={[styles.next, look.soft]}>
          {ctx.t('clientChange.colNew')}
        </Text>
      </View>
      {rows.map(({ key, label, now, next }) => (
        <View key={key} style={styles.row}>
          <Text variant="caption" style={[styles.label, look.soft]}>
            {label}
          </Text>
          <Text variant="caption" style={[styles.value, look.ink]}>
            {now ? isolateText(now) : '—'}
          </Text>
          <Text variant="caption" weight="bold" style={[styles.next, { color: TONES.green.fg }]}>
            {isolateText(next)}
          </Text>
        </View>
      ))}
      <Hint text={quoted(c.note)} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  label: { flex: 1.1 },
  value: { flex: 2 },
  next: { flex: 2.2 },
});
