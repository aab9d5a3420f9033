/*
 * Lets the user draft brands, provinces, products and store in a sheet, and sends them to the
 * store in one action. Ticks change the local draft alone; nothing outside the sheet moves until
 * the footer's button is pressed. Closing drops the draft, and the clearing button ignores it and
 * dispatches `clear_all`. The lists of provinces and products are read for the brands in the
 * draft, not for those in force.
 */
import { useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import { run } from '@/core/format/names';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { type BiAction, chipId, STORES } from '../../biStore';
import { Choices } from '../Choices';
import { Group } from '../Group';
import { SheetFoot } from '../SheetFoot';
import { SheetTitle } from '../SheetTitle';
import { storeName } from '../storeName';
import type { BiBase } from '../useBiBase';
import { SearchedChoices } from './SearchedChoices';

/** The read that lists the provinces or the products of these brands. */
export type OptionsPath = (dim: 'province' | 'sku', brandIds: readonly string[]) => string;

interface Props {
  base: BiBase;
  optionsPath: OptionsPath;
  /**
   * Hides the group and nothing more: provinces already in the draft are still sent with the other
   * filters.
   */
  withProvinces: boolean;
  onClosed: () => void;
}

/** Mounted for one opening, so that its draft starts from the filters in force. */
export function FilterSheet({ base, optionsPath, withProvinces, onClosed }: Props) {
  const { ctx, brands, s, source, dispatch } = base;
  // Starts true and only ever turns false, so opening the sheet again takes a new mount.
  const [visible, setVisible] = useState(true);
  // Read from the store on the first render only; later changes there do not reach the draft. A
  // `store` of null is shown as 'both', and choosing 'both' writes null back.
  const [{ filters, names }, setDraft] = useState({ filters: s.filters, names: s.names });
  // Merges into the draft of this render, so what belongs together has to go in one call, as a key
  // and its label do below. Names are added and never removed: a label left over from an unticked
  // key stays in the draft.
  const change = (changed: Partial<typeof filters>, named?: typeof names) =>
    setDraft({ filters: { ...filters, ...changed }, names: { ...names, ...named } });
  // Hides the sheet first and dispatches only if there is an action. It does not unmount anything;
  // `onClosed` is handed to the sheet for that moment.
  function leave(action?: BiAction): void {
    setVisible(false);
    if (action) dispatch(action);
  }
  // `dim` names the kind for the path and the chip id, `field` the list in the filters, and the
  // two must match. Ticking product X puts 'X' in `skus` and stores its label under the chip id of
  // sku X, so that it can be named later without the list.
  const searched = (dim: 'province' | 'sku', field: 'provinces' | 'skus') => (
    <SearchedChoices
      base={base}
      dim={dim}
      path={optionsPath(dim, filters.brandIds)}
      chosen={filters[field]}
      names={names}
      onToggle={(key, label) => change({ [field]: toggled(filters[field], key) }, { [chipId({ dim, key })]: label })}
    />
  );
  const title = ctx.t('sales.bi_filter');
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={visible}
      onClose={() => leave()}
      onClosed={onClosed}
      accessibilityLabel={title}
      header={<SheetTitle title={title} sub={ctx.t('sales.bi_filter_applies')} />}
      footer={
        <SheetFoot
          apply={ctx.t('sales.bi_show_results')}
          onApply={() => leave({ type: 'filters', filters, names })}
          reset={ctx.t('sales.bi_clear_all')}
          onReset={() => leave({ type: 'clear_all' })}
        />
      }
    >
      <SheetBody>
        {brands.length > 1 && (
          <Group label={ctx.t('sales.bi_brands_label')} hint={ctx.t('sales.bi_brands_hint')}>
            <Choices
              choices={brands.map(({ id, name }) => ({
                key: id,
                label: run(name, ctx.lang),
                selected: filters.brandIds.includes(id),
              }))}
              onPress={(id) => change({ brandIds: toggled(filters.brandIds, id) })}
            />
          </Group>
        )}
        {withProvinces && <Group label={ctx.t('sales.provinces')}>{searched('province', 'provinces')}</Group>}
        <Group label={ctx.t('sales.products')} hint={ctx.t('sales.bi_products_hint')}>
          {searched('sku', 'skus')}
        </Group>
        {source === 'alpha' && (
          <Group label={ctx.t('sales.bi_store_label')} hint={ctx.t('sales.bi_store_hint')}>
            <Choices
              single
              choices={STORES.map((key) => ({
                key,
                label: storeName(ctx, key) ?? key,
                selected: key === (filters.store ?? 'both'),
              }))}
              onPress={(store) => change({ store: store === 'both' ? null : store })}
            />
          </Group>
        )}
      </SheetBody>
    </PulseSheet>
  );
}
