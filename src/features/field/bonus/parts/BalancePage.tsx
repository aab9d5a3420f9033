import type { PropsWithChildren } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { isolateText } from '@/core/format/bidi';
import { textAlignVisualRight } from '@/core/format/direction';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { formatInt } from '@/ui/looks/glass/figures';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { FileCard } from '../../kit/FileCard';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import type { BalanceRow } from '../data/bonusRecords';

type Figure = 'total_entered' | 'total_allocated' | 'total_distributed' | 'available';
type Columns = readonly (readonly [figure: Figure, head: TextKey])[];

interface Props {
  title: string;
  columns: Columns;
  read: CachedRead<readonly BalanceRow[]>;
  /** Nothing to read yet: a choice above the list is missing. */
  waits?: boolean;
}

/** How much is left of a brand's items. Above the list stand the choices. */
export function BalancePage({ title, columns, read, waits = false, children }: PropsWithChildren<Props>) {
  const t = useT();
  const rows = read.data ?? [];
  return (
    <CrmPage title={title}>
      <CrmScroll refresh>
        {children}
        {!waits && <QueryNotice query={read} />}
        {read.data?.length === 0 && <Notice text={t('bonusApp.noItems')} />}
        {rows.length > 0 && (
          <FileCard>
            <View aria-hidden style={styles.row}>
              <View style={look.grow} />
              {columns.map(([figure, head]) => (
                <Text narrow key={figure} variant="micro" style={[look.soft, styles[figure]]}>
                  {t(head)}
                </Text>
              ))}
            </View>
            {rows.map((row) => (
              <Balance key={row.item_id} row={row} columns={columns} />
            ))}
          </FileCard>
        )}
      </CrmScroll>
    </CrmPage>
  );
}

function Balance({ row, columns }: { row: BalanceRow; columns: Columns }) {
  const t = useT();
  const name = isolateText(row.name ?? row.arabic_name ?? row.item_id);
  const says = columns.map(([figure, head]) => `${t(head)} ${formatInt(row[figure])}`);
  return (
    <View accessible accessibilityLabel={joinA11y(name, ...says)} style={[styles.row, look.divided]}>
      <View style={styles.words}>
        <Text variant="meta" weight="semibold" numberOfLines={2} style={look.ink}>
          {name}
        </Text>
        <Hint text={row.name && row.arabic_name && isolateText(row.arabic_name)} />
      </View>
      {columns.map(([figure]) => (
        <Text
          narrow
          key={figure}
          variant="meta"
          weight={figure === 'available' ? 'bold' : 'regular'}
          style={[
            styles[figure],
            figure === 'available' ? { color: TONES[row.available > 0 ? 'green' : 'red'].fg } : look.ink,
          ]}
        >
          {formatInt(row[figure])}
        </Text>
      ))}
    </View>
  );
}

const figure: TextStyle = { width: 56, textAlign: textAlignVisualRight, fontVariant: ['tabular-nums'] };
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  words: { flex: 1, alignItems: 'flex-start', minWidth: 0, paddingEnd: 8 },
  total_entered: figure,
  total_allocated: figure,
  total_distributed: figure,
  available: { ...figure, width: 64 },
});
