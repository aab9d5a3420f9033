/*
 * Shows the editable part of a monthly campaign plan: products, posts per week, notes and an
 * optional boost. It keeps no copy of the draft; each edit hands a complete new draft to the
 * parent, built from the one last rendered. The only local state is whether the product picker is
 * open. Limits and problems come from the shared campaign rules, measured against the brand.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';

import { Block } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { ChoiceField } from '../form/ChoiceField';
import { PickerSheet } from '../form/PickerSheet';
import { TextField } from '../form/TextField';
import { useOffered } from '../form/useOffered';
import { AmountInput } from './AmountInput';
import { boostBudgetOf, CAMPAIGN_NOTES_MAX, type CampaignDraft, campaignProblems, maxPerWeek } from './campaignRules';
import { productsField } from './campaignTexts';
import { budgetLine } from './dollars';
import type { CampaignBrand } from './planSchemas';

interface Props {
  readonly ctx: ViewContext;
  readonly draft: CampaignDraft;
  readonly brand: CampaignBrand;
  /**
   * True once the plan has its boost; the amount and its budget line are then left out.
   */
  readonly isBoosted: boolean;
  readonly tried: boolean;
  /**
   * Takes the whole draft, not a part, so a caller must spread the current draft before changing a
   * field.
   */
  readonly onChange: (draft: CampaignDraft) => void;
}

export function CampaignFields({ ctx, draft, brand, isBoosted, tried, onChange }: Props) {
  const { t } = ctx;
  const [isPicking, setPicking] = useState(false);
  // The picker works with this list rather than the raw ids of the draft, which may be longer.
  const offered = useOffered(draft.productIds, brand.products);
  // Nothing is reported before the first attempt to send; after that each edit is checked at once.
  const problems = tried ? campaignProblems(draft, brand) : [];
  const error = (name: (typeof problems)[number], key: TextKey) => (problems.includes(name) ? t(key) : null);
  // Chips carry strings while the draft holds a number, hence the conversions both ways. With a
  // maximum of 3 the chips are '1', '2' and '3', and choosing '2' stores the number 2.
  const counts = Array.from({ length: maxPerWeek(brand) }, (_, at) => ({
    value: String(at + 1),
    label: String(at + 1),
    selected: at + 1 === draft.perWeek,
  }));
  return (
    <>
      <ChoiceField
        label={t('design.campaign_products')}
        value={productsField(ctx, brand, draft.productIds)}
        placeholder={t('design.campaign_select_products')}
        error={error('products', 'design.campaign_err_products')}
        onOpen={() => setPicking(true)}
      />
      <FormField label={t('design.campaign_per_week')} error={error('per_week', 'design.campaign_err_per_week')}>
        <Chips
          a11yLabel={t('design.campaign_per_week')}
          chips={counts}
          onSelect={(value) => onChange({ ...draft, perWeek: Number(value) })}
        />
      </FormField>
      <TextField
        optional
        label={t('design.campaign_notes')}
        value={draft.notes}
        max={CAMPAIGN_NOTES_MAX}
        error={error('notes', 'design.campaign_err_notes')}
        onChange={(notes) => onChange({ ...draft, notes })}
      />
      {!isBoosted && (
        <Block gap={4}>
          <AmountInput
            label={t('design.campaign_boost_amount')}
            optional={t('design.optional')}
            value={draft.boost}
            error={error('boost', 'design.boost_err_amount') ?? error('boost_over', 'design.boost_err_over_budget')}
            onChange={(boost) => onChange({ ...draft, boost })}
          />
          <Caption text={budgetLine(ctx, boostBudgetOf(brand, draft.month), draft.month)} />
        </Block>
      )}
      <PickerSheet
        ctx={ctx}
        visible={isPicking}
        products={brand.products}
        selected={offered}
        onChange={(productIds) => onChange({ ...draft, productIds })}
        onClose={() => {
          setPicking(false);
          // Closing without a change would leave ids in the draft that the picker did not receive
          // as selected. When the offered list is shorter, it replaces them, so that the draft
          // matches what was shown.
          if (offered.length < draft.productIds.length) onChange({ ...draft, productIds: offered });
        }}
      />
    </>
  );
}
