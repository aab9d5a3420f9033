/*
 * Lets the user tick the listed items of one brand and type names that are not in the list. The
 * ticks are worked out on each render from the items of the draft, and changes go to the parent as
 * functions over that draft. Only the name being typed is kept here, until it is added or the
 * sheet is left.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { TextLine } from '@/ui/form/TextLine';
import { PressRow } from '@/ui/list/PressRow';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import {
  addTypedItem,
  BONUS_ITEM_NAME_MAX,
  type BonusDraft,
  type BonusSku,
  itemKey,
  toggleAllSkus,
  toggleSku,
} from '../data/bonusChange';
import { Tick } from './Tick';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  brand: { readonly id: string; readonly name: string };
  /** Empty for those who may only type names. */
  skus: readonly BonusSku[];
  /**
   * Items of other brands may be among them; the sheet filters by the id of its brand.
   */
  items: BonusDraft['items'];
  onEdit: (edit: (bonus: BonusDraft) => BonusDraft) => void;
  onDone: () => void;
}

/** The items of one brand that a bonus change is about. */
export function BonusItemsSheet({ ctx: { t, lang }, visible, brand, skus, items, onEdit, onDone }: Props) {
  const [name, setName] = useState('');
  const own = items.filter(({ brandId }) => brandId === brand.id);
  const typed = own.filter(({ skuId }) => skuId === null);
  // Rows look up a SKU by its id, so itemKey has to give that same id for an item taken from the
  // list.
  const chosen = new Set(own.map(itemKey));
  // Typed names count on both sides of the label: with 5 SKUs, 2 typed names and 1 ticked SKU it
  // gets a count of 3 and a total of 7.
  const total = skus.length + typed.length;
  const add = () => {
    // The edit holds the name of this render, so clearing the field straight afterwards does not
    // empty what is added.
    onEdit((bonus) => addTypedItem(bonus, brand.id, name));
    setName('');
  };
  // a name that was typed and not added is meant too
  const leave = () => {
    // Runs before onDone, so the edit is handed over before the parent hears that the sheet is
    // finished. Both the footer button and closing the sheet come through here. Unlike the add
    // button, this path does not check for a blank name, so addTypedItem receives that as well.
    add();
    onDone();
  };
  // Without a list there is no total worth naming, and the button gets its plain text.
  const done =
    skus.length > 0 ? t('services.bonus_done_count', { count: own.length, total }) : t('services.bonus_done');
  const field = t('services.bonus_item_name');
  // The line for all items needs at least one SKU: every() is true for an empty list and would
  // show a tick over nothing. Typed names are keyed by their text, so one brand must not hold the
  // same name twice.
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={brand.name}
      onClose={leave}
      scroll
      persistTaps
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {brand.name}
        </Text>
      }
      footer={<PulseCta label={done} icon="check" onPress={leave} />}
    >
      <SheetBody>
        {skus.length > 0 && (
          <Line
            strong
            label={t('services.bonus_scope_all')}
            on={skus.every(({ id }) => chosen.has(id))}
            onPress={() => onEdit((bonus) => toggleAllSkus(bonus, brand.id, skus, lang))}
          />
        )}
        {skus.map((sku) => (
          <Line
            key={sku.id}
            label={run(sku.name, lang) || isolate(sku.id)}
            on={chosen.has(sku.id)}
            onPress={() => onEdit((bonus) => toggleSku(bonus, brand.id, sku, lang))}
          />
        ))}
        {typed.map((item) => (
          <Line key={`typed:${item.name}`} label={isolate(item.name)} on />
        ))}
        <View style={styles.typing}>
          <View style={styles.field}>
            <TextLine
              label={field}
              placeholder={field}
              value={name}
              maxLength={BONUS_ITEM_NAME_MAX - 1}
              onChange={setName}
            />
          </View>
          <GhostButton label={t('services.bonus_add_item')} disabled={!name.trim()} onPress={add} />
        </View>
      </SheetBody>
    </PulseSheet>
  );
}

interface LineProps {
  label: string;
  on: boolean;
  strong?: boolean;
  /** A typed name has none: it is taken away on the form. */
  onPress?: () => void;
}

const Line = ({ label, on, strong = false, onPress }: LineProps) => (
  <PressRow accessibilityRole="checkbox" accessibilityLabel={label} selected={on} onPress={onPress} style={styles.line}>
    <Tick on={on} />
    <Text variant="body" weight={strong ? 'semibold' : 'regular'} numberOfLines={2} style={styles.name}>
      {label}
    </Text>
  </PressRow>
);

const { primary } = tokens.textColors;
const styles = StyleSheet.create({
  ink: { color: primary },
  line: { minHeight: 44 },
  name: { flex: 1, color: primary },
  typing: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: { flex: 1 },
});
