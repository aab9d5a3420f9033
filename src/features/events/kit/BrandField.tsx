import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';

import type { OwnBrand } from '../rights';
import { Hint } from './Words';

interface Props {
  ctx: ViewContext;
  brands: readonly OwnBrand[];
  value: string | null;
  error?: string | null;
  onChange: (id: string) => void;
}

export const BrandField = ({ ctx: { t, lang }, brands, value, error, onChange }: Props) => (
  <FormField label={t('events.brand')} error={error}>
    {brands.length > 0 ? (
      <Chips
        a11yLabel={t('events.brand')}
        chips={brands.map(({ id, name }) => ({ value: id, label: pick(name, lang), selected: id === value }))}
        invalid={Boolean(error)}
        onSelect={onChange}
      />
    ) : (
      <Hint text={t('events.no_brands')} />
    )}
  </FormField>
);
