/*
 * Shows the filters in force as chips that can be removed, with an optional button that opens the
 * filter sheet. The chips are worked out from the shared state on each render, and a cross or
 * "clear all" only dispatches a change to it. Whether the sheet is open is the one thing kept
 * here.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { ClearChip } from '@/ui/read/ClearChip';
import { FilterButton } from '@/ui/read/FilterButton';

import { type BiChip, chipId } from '../biStore';
import { PillRow } from '../kit/PillRow';
import { activeChips } from './activeChips';
import { FilterSheet, type OptionsPath } from './controls/FilterSheet';
import type { BiBase } from './useBiBase';

interface Props {
  base: BiBase;
  /** With it there is the button of the filter sheet. */
  optionsPath?: OptionsPath;
  /** What does not act on this page. */
  without?: readonly BiChip['dim'][];
}

/** The filters in force, each with its cross. They wrap, so that none narrows the figures unseen. */
export function FilterRow({ base, optionsPath, without }: Props) {
  const { ctx, s, brands, store, dispatch } = base;
  const [isOpen, setOpen] = useState(false);
  // A dimension named in `without` stays in the state; only its chip is left out.
  const chips = activeChips(ctx, s, brands, store.defaultPeriod()).filter(({ dim }) => !without?.includes(dim));
  // The period has a chip but is no filter: with a period chip and one brand the count is 1, so
  // "clear all" stays away.
  const count = chips.filter(({ dim }) => dim !== 'period').length;
  // With neither button nor chips, not even the bottom margin is left.
  if (!optionsPath && chips.length === 0) return null;
  return (
    <View style={{ marginBottom: 12 }}>
      <PillRow>
        {optionsPath && <FilterButton label={ctx.t('sales.bi_filter')} count={count} onPress={() => setOpen(true)} />}
        {chips.map(({ label, ...chip }) => (
          <ClearChip
            key={chipId(chip)}
            label={label}
            a11y={ctx.t('sales.bi_remove_filter', { label })}
            onPress={() => dispatch({ type: 'remove', chip })}
          />
        ))}
        {count > 1 && (
          <LinkButton small label={ctx.t('sales.bi_clear_all')} onPress={() => dispatch({ type: 'clear_all' })} />
        )}
      </PillRow>
      {optionsPath && isOpen && (
        <FilterSheet
          base={base}
          optionsPath={optionsPath}
          withProvinces={!without?.includes('province')}
          onClosed={() => setOpen(false)}
        />
      )}
    </View>
  );
}
