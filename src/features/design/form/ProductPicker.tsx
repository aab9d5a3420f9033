import { useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { SwitchRow } from '@/ui/form/SwitchRow';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

import { Block, Line } from '../desk/Block';
import type { Named } from '../desk/members';
import { nameIn } from '../desk/requestTexts';
import { ChoiceField } from './ChoiceField';
import { PickerSheet } from './PickerSheet';

export interface ProductChoice {
  readonly productIds: readonly string[];
  /** For the brand as a whole, whatever `productIds` holds. */
  readonly brandLevel: boolean;
}

interface Props {
  readonly ctx: ViewContext;
  readonly products: readonly Named[];
  readonly value: ProductChoice;
  readonly error: string | null;
  readonly onChange: (change: Partial<ProductChoice>) => void;
}

const SKIN: ChipSkin = {
  rest: {
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 36,
      paddingHorizontal: 12,
      borderRadius: 18,
      backgroundColor: tokens.tint.blue,
    },
    text: { color: tokens.textColors.blueInk },
  },
};

export function ProductPicker({ ctx, products, value: { productIds, brandLevel }, error, onChange }: Props) {
  const { t } = ctx;
  const [isOpen, setOpen] = useState(false);
  const picked = brandLevel ? [] : products.filter((product) => productIds.includes(product.id));
  const some = productIds.length > 0 ? counted(ctx, 'design.products_count', productIds.length) : null;
  return (
    <Block gap={10}>
      <ChoiceField
        label={t('design.products')}
        value={brandLevel ? t('today.all_products') : some}
        placeholder={t('design.choose_products')}
        error={error}
        disabled={brandLevel}
        onOpen={() => setOpen(true)}
      />
      {picked.length > 0 && (
        <Line wrap gap={6}>
          {picked.map((product) => {
            const label = nameIn(ctx, product.name);
            return (
              <Chip
                key={product.id}
                label={label}
                skin={SKIN}
                accessibilityLabel={t('sales.bi_remove_filter', { label })}
                after={<LeaveIcon name="cross" size={14} color={tokens.textColors.blueInk} />}
                onPress={() => onChange({ productIds: toggled(productIds, product.id) })}
              />
            );
          })}
        </Line>
      )}
      <SwitchRow
        icon="grid"
        label={t('design.brand_level_request_no_specific_product')}
        on={brandLevel}
        onChange={(on) => onChange({ brandLevel: on })}
      />
      <PickerSheet
        ctx={ctx}
        visible={isOpen}
        products={products}
        selected={productIds}
        onChange={(ids) => onChange({ productIds: ids })}
        onClose={() => setOpen(false)}
      />
    </Block>
  );
}
