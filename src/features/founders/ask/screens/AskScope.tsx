import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import { pageInset } from '@/ui/dock/pageInset';
import { type FilterOption, OptionSheet } from '@/ui/sheet/OptionSheet';

import { counted } from '../../copy/amounts';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { ChoiceChip } from '../../kit/ChoiceChip';
import { LoadError } from '../../kit/LoadError';
import { WordButton } from '../../kit/WordButton';
import {
  type AskFocus,
  brandIn,
  brandLabel,
  FOCUS_SOURCES,
  type FocusSource,
  itemLabel,
  itemsFor,
  MAX_FOCUS_ITEMS,
  toggleItem,
  withSource,
} from '../data/focus';
import { useAskOptions } from '../data/reads';

interface Props {
  value: AskFocus;
  onChange: (focus: AskFocus) => void;
}

type Part = 'source' | 'brand' | 'items';
const NO_CHOICE: Omit<FilterOption, 'label' | 'selected'> = { key: '', count: null };

/** What the next question is narrowed to: the data, a brand, and products of it. */
export function AskScope({ value, onChange }: Props) {
  const { t, lang, r } = useBoardCopy();
  const options = useAskOptions();
  const [open, setOpen] = useState<Part | null>(null);
  const brands = options.data ?? [];
  const brand = brandIn(value, brands);
  const items = itemsFor(brand, value.source);
  const close = () => setOpen(null);

  const sourceLabel = (source: FocusSource | null) => t(`founders.focus_source_${source ?? 'all'}`);
  const source: readonly FilterOption[] = [null, ...FOCUS_SOURCES].map((each) => ({
    key: each ?? '',
    label: sourceLabel(each),
    count: null,
    selected: each === value.source,
  }));
  const brandOptions: readonly FilterOption[] = [
    { ...NO_CHOICE, label: t('founders.focus_brand_all'), selected: !value.brandId },
    ...brands.map((each) => ({
      key: each.id,
      label: brandLabel(each, lang),
      count: null,
      selected: each.id === value.brandId,
    })),
  ];
  const itemOptions = items.map((item) => ({
    key: item.value,
    label: itemLabel(item, lang),
    count: null,
    selected: value.items.includes(item.value),
  }));
  // while it loads, or when that fails, the sheet of brands says so in place of an empty list
  const state: ReactNode = options.isError && (
    <LoadError error={options.error} failed={t('founders.focus_error')} onRetry={() => void options.refetch()} />
  );

  return (
    <>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.bleed}
        contentContainerStyle={styles.chips}
      >
        <ChoiceChip
          label={value.source ? sourceLabel(value.source) : t('founders.focus_source')}
          active={value.source !== null}
          onPress={() => setOpen('source')}
        />
        <ChoiceChip
          label={brand ? brandLabel(brand, lang) : t('founders.focus_brand')}
          active={value.brandId !== null}
          onPress={() => setOpen('brand')}
        />
        {items.length > 0 && (
          <ChoiceChip
            label={
              value.items.length > 0 ? r(counted(lang, 'focus_items_n', value.items.length)) : t('founders.focus_items')
            }
            active={value.items.length > 0}
            onPress={() => setOpen('items')}
          />
        )}
      </ScrollView>
      <OptionSheet
        visible={open === 'source'}
        title={t('founders.focus_source')}
        options={source}
        onChoose={(key) => {
          onChange(withSource(value, FOCUS_SOURCES.find((each) => each === key) ?? null, brands));
          close();
        }}
        onClose={close}
      />
      <OptionSheet
        visible={open === 'brand'}
        title={t('founders.focus_brand')}
        options={brandOptions}
        loading={options.isPending ? t('founders.loading') : null}
        footer={state}
        onChoose={(key) => {
          // the products of another brand mean nothing
          onChange({ ...value, brandId: key || null, items: key === value.brandId ? value.items : [] });
          close();
        }}
        onClose={close}
      />
      <OptionSheet
        multiple
        visible={open === 'items'}
        title={t('founders.focus_items_max', { max: formatNumber(MAX_FOCUS_ITEMS, lang) })}
        options={itemOptions}
        onChoose={(key) => onChange(toggleItem(value, key))}
        footer={<WordButton label={t('founders.focus_done')} onPress={close} />}
        onClose={close}
      />
    </>
  );
}

const side = pageInset.paddingHorizontal;
const styles = StyleSheet.create({
  bleed: { flexGrow: 0, flexShrink: 0, marginHorizontal: -side },
  chips: { gap: 6, paddingHorizontal: side },
});
