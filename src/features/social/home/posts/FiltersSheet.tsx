/*
 * Draws the sheet in which a draft of the post filters is edited. It keeps no state of its own: a
 * choice builds a complete new filters object from `value` and hands it to `onChange`, and the
 * chips move once the parent passes that object back. The footer button sends the draft on through
 * `onApply`. The clear button goes past the draft and applies `NO_FILTERS` at once.
 */
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { MultiChips } from '@/ui/form/MultiChips';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';

import { BRANDS_READ } from '../../data/apiPaths';
import { PLATFORMS } from '../../data/platforms';
import { composerBrands, parseBrands } from '../../data/socialBrand';
import { COUNTED_STATUSES } from '../../data/socialPost';
import { useSocialRead } from '../../data/useSocialRead';
import { look } from '../../kit/look';
import { STATUS_KEY } from '../../kit/statusPill';
import { platformName } from '../../kit/words';
import { NO_FILTERS, PERIOD_KEY, type PostFilters } from './postFilters';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  /** A copy of the applied filters. */
  value: PostFilters;
  /**
   * Gets whole filters, not a patch. Two calls made before the parent renders again both start
   * from the same `value`, so the second would undo the first.
   */
  onChange: (filters: PostFilters) => void;
  onApply: (filters: PostFilters) => void;
  onClose: () => void;
}

export function FiltersSheet({ ctx, visible, value, onChange, onApply, onClose }: Props) {
  const { t } = ctx;
  const brands = composerBrands(useSocialRead(BRANDS_READ, parseBrands).data);
  // Builds the chips and the handler of a field that takes one choice. The leading chip stands for
  // no filter: a null field selects it, and pressing it stores null again, which `filtersOn`
  // leaves out of its count. A brand's chip stores its `brand_id`.
  const oneOrAll = (field: 'brandId' | 'platform', options: readonly (readonly [string, string])[]) => ({
    chips: [['', t('common.all')] as const, ...options].map(([key, label]) => ({
      value: key,
      label,
      selected: key === (value[field] ?? ''),
    })),
    // Spreading `value` first keeps the other filters; the computed key then replaces the one
    // field.
    onSelect: (key: string) => onChange({ ...value, [field]: key || null }),
  });
  return (
    <QuestionSheet
      visible={visible}
      title={t('sales.filters')}
      onClose={onClose}
      footer={
        <View style={look.sheetFoot}>
          <PulseCta label={t('sales.bi_show_results')} onPress={() => onApply(value)} />
        </View>
      }
    >
      <Chips
        label={t('design.brand')}
        {...oneOrAll(
          'brandId',
          brands.map((brand) => [brand.brand_id, pick(brand.name, ctx.lang)]),
        )}
      />
      <Chips
        label={t('social.platform')}
        {...oneOrAll(
          'platform',
          PLATFORMS.map((name) => [name, platformName(ctx, name)]),
        )}
      />
      <FormField label={t('events.status')}>
        <MultiChips
          chips={COUNTED_STATUSES.map((status) => ({
            value: status,
            label: t(STATUS_KEY[status]),
            selected: value.statuses.includes(status),
          }))}
          onToggle={(status) => onChange({ ...value, statuses: toggled(value.statuses, status) })}
        />
      </FormField>
      <Chips
        label={t('social.period')}
        onSelect={(period) => onChange({ ...value, period })}
        chips={(['all', 'today', 'week', 'month'] as const).map((period) => ({
          value: period,
          label: t(PERIOD_KEY[period]),
          selected: period === value.period,
        }))}
      />

      <GhostButton label={t('sales.clear_filters')} onPress={() => onApply(NO_FILTERS)} />
    </QuestionSheet>
  );
}
