import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Meter } from '../../charts/Meter';
import { storeCopy } from '../../copy/amounts';
import { joinCopy } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { REPORT_COLORS } from '../../kit/palette';
import { StorePill } from '../../kit/StorePill';
import type { RowMenu } from '../frame/rowMenu';
import type { RunoutRowVM } from './view';

/** How long a product lasts, with a tick where the next shipment comes. */
export function RunoutRow({ row, menu }: { row: RunoutRowVM; menu: RowMenu }) {
  const { t, r } = useBoardCopy();
  const { name, store, fill, marker, urgent, left, right, rightBad } = row;
  const where = r(storeCopy(store));
  const sub = r(joinCopy([storeCopy(store), left, right]));
  const title = t('founders.stock_task_title', { item: name, store: where });
  return (
    <Press
      accessibilityLabel={joinA11y(name, where, r(left), r(right))}
      accessibilityHint={t('founders.lp_hint')}
      dim={0.8}
      delayLongPress={350}
      onLongPress={menu(name, sub, { task: { title, due: 'tomorrow', assigneeHint: 'supply' } })}
      style={styles.row}
    >
      <View style={styles.line}>
        <Text variant="label" style={styles.name}>
          {name}
        </Text>
        <StorePill store={store} />
      </View>
      <Meter fill={fill} tick={marker} color={urgent ? REPORT_COLORS.red : REPORT_COLORS.ink} />
      <View style={styles.line}>
        <Text variant="caption" weight="regular" style={styles.days}>
          {r(left)}
        </Text>
        <Text variant="caption" weight={rightBad ? 'bold' : 'regular'} style={rightBad ? styles.bad : styles.shipment}>
          {r(right)}
        </Text>
      </View>
    </Press>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { gap: 7, paddingVertical: 11, paddingHorizontal: 14, userSelect: 'none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1, minWidth: 0, fontSize: 13.5, color: textColors.primary },
  days: { flex: 1, color: textColors.secondary },
  shipment: { color: textColors.secondary },
  bad: { color: textColors.dangerInk },
});
