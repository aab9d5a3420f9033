import { useState } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { isolate } from '@/core/format/bidi';
import { pick } from '@/core/format/names';
import { useLanguage, useT } from '@/core/lang/useT';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { useFieldUser } from '../../base/fieldUser';
import { FilterChip } from '../../kit/FilterChip';
import { isManager } from '../../reading/fieldViewer';
import { usePharmacyFilters } from '../../reading/usePharmacyFilters';
import { useFieldContext } from '../../useFieldContext';
import { useProvinceBalance } from '../data/bonusReads';
import { useBrandChoice } from '../data/useBonusBrands';
import { BalancePage } from '../parts/BalancePage';
import { BrandChips } from '../parts/BrandChips';

const COLUMNS = [
  ['total_allocated', 'bonusApp.allocated'],
  ['total_distributed', 'bonusApp.distributed'],
  ['available', 'bonusApp.available'],
] as const;

/** What a representative still has to hand over. A manager chooses whose. */
export function ProvinceBalanceScreen() {
  const t = useT();
  const language = useLanguage();
  const own = useFieldUser();
  const context = useHeld(useFieldContext());
  const leads = !context.gated && isManager(context.viewer);
  const { brands, brandId, setBrandId } = useBrandChoice();
  const { value, loading } = usePharmacyFilters(leads ? 1 : 0);
  const [chosen, setChosen] = useState<string | null>(null);
  const [isOpen, setOpen] = useState(false);
  const reps = (value?.reps ?? []).map(({ id, name }) => ({ id, label: pick(name, language) || id }));
  const repId = chosen ?? (leads ? (reps[0]?.id ?? null) : own.id);
  const read = useProvinceBalance({ brandId, repId });
  const shown = reps.find(({ id }) => id === repId);

  function choose(id: string): void {
    setChosen(id);
    setOpen(false);
  }
  return (
    <BalancePage title={t('bonusApp.go_province')} columns={COLUMNS} read={read} waits={!brandId || !repId}>
      <BrandChips brands={brands} value={brandId} onPick={setBrandId} />
      {leads && (
        <>
          <FilterChip
            role="button"
            icon="person-outline"
            label={shown ? isolate(shown.label) : t('bonusApp.chooseRep')}
            onPress={() => setOpen(true)}
          />
          <OptionSheet
            visible={isOpen}
            title={t('bonusApp.chooseRep')}
            loading={loading ? t('myDay.loading') : null}
            options={reps.map(({ id, label }) => ({ key: id, label, count: null, selected: id === repId }))}
            onChoose={choose}
            onClose={() => setOpen(false)}
          />
        </>
      )}
    </BalancePage>
  );
}
