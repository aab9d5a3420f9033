import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { FSI, PDI } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { Press } from '@/ui/button/Press';
import { PulseCta } from '@/ui/button/PulseCta';
import { CheckBox } from '@/ui/form/CheckBox';
import { SearchField } from '@/ui/form/SearchField';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Block, Line, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import type { Named } from '../desk/members';
import { pickerSheetVM } from './productSearch';

interface Props {
  readonly ctx: ViewContext;
  readonly visible: boolean;
  readonly products: readonly Named[];
  readonly selected: readonly string[];
  readonly onChange: (ids: readonly string[]) => void;
  readonly onClose: () => void;
}

/** Ticks the products of one brand. */
export function PickerSheet({ ctx, visible, products, selected, onChange, onClose }: Props) {
  const { t } = ctx;
  const [query, setQuery] = useState('');
  const vm = useMemo(() => pickerSheetVM(ctx, products, selected, query), [ctx, products, selected, query]);
  const header = (
    <View style={{ gap: 10 }}>
      <Line>
        <Rest>
          <Text variant="sheetTitle" accessibilityRole="header">
            {t('design.products')}
          </Text>
        </Rest>
        {selected.length > 0 && <LinkButton small label={t('sales.bi_clear_all')} onPress={() => onChange([])} />}
      </Line>
      <SearchField value={query} onChange={setQuery} placeholder={t('sales.bi_search_products')} />
      <View accessibilityLiveRegion="polite">
        <Caption
          text={joined(selected.length > 0 && counted(ctx, 'design.products_count', selected.length), vm.results)}
        />
      </View>
    </View>
  );
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={t('design.products')}
      onClose={onClose}
      onClosed={() => setQuery('')}
      header={header}
      footer={
        <Block gap={10}>
          <PulseCta label={t('design.done_2')} onPress={onClose} />
        </Block>
      }
      scroll
      persistTaps
      avoidKeyboard
    >
      {vm.rows.map((row) => (
        <Press
          key={row.id}
          accessibilityRole="checkbox"
          accessibilityLabel={row.name}
          selected={row.checked}
          dim={0.7}
          onPress={() => onChange(toggled(selected, row.id))}
          style={styles.row}
        >
          <CheckBox on={row.checked} />
          {/* by colour alone: another face inside a word would part its Arabic letters */}
          <Text variant="body" style={{ flex: 1 }}>
            {FSI}
            {[...row.segments.entries()].map(([at, part]) => (
              <Text key={at} variant="body" style={part.hit && styles.hit}>
                {part.text}
              </Text>
            ))}
            {PDI}
          </Text>
        </Press>
      ))}
      {vm.more && (
        <SheetBody>
          <Caption text={vm.more} />
        </SheetBody>
      )}
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingHorizontal: 20 },
  hit: { color: tokens.textColors.blueInk, backgroundColor: tokens.tint.blue },
});
