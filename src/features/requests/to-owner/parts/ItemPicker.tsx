/*
 * Lets the user tick items on a draft that stays inside the sheet until the done button hands it
 * over. Search text and draft are local state, filled afresh at each opening, so closing without
 * done loses the ticks. The search narrows the rows on display and leaves the draft alone. Rows
 * report a tap by item number, and the draft keeps the order of ticking.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { Press } from '@/ui/button/Press';
import { PulseCta } from '@/ui/button/PulseCta';
import { TextLine } from '@/ui/form/TextLine';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { fmt } from '@/ui/looks/collect/collectText';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { FmsItem } from '../data/fmsRecords';
import { rt } from '../formats';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  brandName: string;
  items: readonly FmsItem[];
  /** Item numbers in the order of the request. */
  chosen: readonly string[];
  onClose: () => void;
  /** The only way in which a selection leaves the sheet. */
  onDone: (selection: readonly string[]) => void;
}

/** The sample items of a brand, to tick. Each opening starts from what is in the request. */
export function ItemPicker({ ctx, visible, brandName, items, chosen, onClose, onDone }: Props) {
  const t = rt(ctx);
  const [search, setSearch] = useState('');
  const [selection, setSelection] = useState<readonly string[]>(chosen);
  // Holds the visibility of the last render, so that a change can be noticed while rendering.
  // React then renders again with the new state before it shows anything, and the old draft does
  // not flash up as it could with an effect. Setting it first makes both values equal, which ends
  // the repetition.
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    // Closing resets nothing, so the rows do not change as the sheet goes away. A new chosen list
    // that arrives while the sheet is open is not taken over until the next opening.
    if (visible) {
      setSearch('');
      setSelection(chosen);
    }
  }

  // A match in either the name or the number is enough. Ticked items that the search hides stay in
  // the draft and still count in the number on the button.
  const found = items.filter(({ name, item_no: number }) =>
    [name, number].some((text) => searchIncludes(text, search)),
  );
  // Builds a new array each time, since React would ignore the same one changed in place. With A
  // and B ticked, a tap on A leaves B, and a second tap gives B, A: an item ticked again goes to
  // the end.
  const toggle = (item: string) =>
    setSelection(selection.includes(item) ? selection.filter((each) => each !== item) : [...selection, item]);
  const searchLabel = t('search_items', { brand: isolate(brandName) });
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={t('pick_items')}
      onClose={onClose}
      scroll
      persistTaps
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.name}>
          {t('pick_items')}
        </Text>
      }
      footer={
        <PulseCta label={t('pick_done', { n: selection.length })} icon="check" onPress={() => onDone(selection)} />
      }
    >
      <SheetBody>
        <TextLine value={search} onChange={setSearch} label={searchLabel} placeholder={searchLabel} maxLength={60} />
        {found.length === 0 ? (
          <Text variant="meta" style={styles.quiet}>
            {t('no_items')}
          </Text>
        ) : null}
        {found.map((item) => (
          <ItemRow
            key={item.item_no}
            item={item}
            stock={item.stock > 0 ? t('pieces_n', { n: isolate(fmt(item.stock)) }) : t('no_stock')}
            isChosen={selection.includes(item.item_no)}
            onPress={() => toggle(item.item_no)}
          />
        ))}
        <GhostButton label={t('clear_picks')} onPress={() => setSelection([])} />
      </SheetBody>
    </PulseSheet>
  );
}

interface RowProps {
  item: FmsItem;
  /**
   * Worded by the picker, where a stock of zero or less becomes the text for no stock. The row
   * turns pale at the same limit.
   */
  stock: string;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * An item without stock is only paled and can still be ticked, since the press is never disabled.
 */
function ItemRow({ item, stock, isChosen, onPress }: RowProps) {
  return (
    <Press
      accessibilityRole="checkbox"
      accessibilityLabel={item.name}
      selected={isChosen}
      onPress={onPress}
      style={pressDim(0.7, [styles.row, item.stock <= 0 && styles.empty])}
    >
      <View style={[styles.mark, isChosen && styles.marked]}>
        <PulseIcon
          name={isChosen ? 'check' : 'plus'}
          size={16}
          color={isChosen ? textColors.onFill : textColors.secondary}
        />
      </View>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.name}>
          {isolate(item.name)}
        </Text>
        <Text variant="caption" style={styles.quiet}>
          {stock}
        </Text>
      </View>
    </Press>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
  empty: { opacity: 0.6 },
  mark: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: line.hair2,
  },
  marked: { backgroundColor: textColors.successInk, borderColor: textColors.successInk },
  words: { flex: 1 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
});
