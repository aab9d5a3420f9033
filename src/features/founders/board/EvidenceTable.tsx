import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { storeCopy } from '../copy/amounts';
import { useBoardCopy } from '../copy/useBoardCopy';
import { STORES } from '../data/readers';
import { Card } from '../kit/Card';
import { hairline } from '../kit/FoundersList';
import { FoundersSection } from '../kit/FoundersSection';
import { IconNote } from '../kit/IconNote';
import type { FoundersAlertDetail } from './alert';
import { evidenceRows } from './evidence';

/** The figures of both stores side by side. */
export function EvidenceTable({ a }: { a: FoundersAlertDetail }) {
  const { t, r, lang } = useBoardCopy();
  const rows = evidenceRows(a.kind, a.evidence, lang);
  if (rows.length === 0) return null;
  const hasStores = rows.some(({ span }) => !span);
  return (
    <>
      <FoundersSection title={t('founders.evidence')} />
      <Card>
        {hasStores && (
          <View style={styles.line}>
            <View style={styles.label} />
            {STORES.map((store) => (
              <View key={store} style={styles.cell}>
                <Text variant="caption" numberOfLines={1} style={styles.head}>
                  {r(storeCopy(store))}
                </Text>
              </View>
            ))}
          </View>
        )}
        {rows.map(({ key, label, values, span, alarm }) => (
          <View key={key} style={[styles.line, hairline]}>
            <Text variant="caption" weight="regular" style={[styles.label, styles.name]}>
              {r(label)}
            </Text>
            {span ? (
              <View style={[styles.cell, styles.span]}>
                <Text variant="caption" style={styles.figure}>
                  {r(span)}
                </Text>
              </View>
            ) : (
              STORES.map((store) => {
                const isAlarming = alarm.includes(store);
                return (
                  <View key={store} style={styles.cell}>
                    <Text
                      variant="caption"
                      weight={isAlarming ? 'bold' : 'regular'}
                      style={[styles.figure, isAlarming && styles.alarm]}
                    >
                      {r(values[store]) || '—'}
                    </Text>
                  </View>
                );
              })
            )}
          </View>
        ))}
        {hasStores && <IconNote icon="info" text={t('founders.stores_note')} />}
      </Card>
    </>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 8 },
  label: { flex: 1.3, minWidth: 0 },
  name: { color: textColors.secondary },
  cell: { flex: 1, minWidth: 0, alignItems: 'flex-end' },
  figure: { color: textColors.primary, fontVariant: ['tabular-nums'] },
  head: { color: textColors.tertiary },
  span: { flex: 2 },
  alarm: { color: textColors.dangerInk },
});
