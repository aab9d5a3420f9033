import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { LabelledInput } from '../../kit/LabelledInput';
import { QueryNotice } from '../../kit/QueryNotice';
import { useSave } from '../../kit/useSave';
import { useBonusAlertSettings } from '../data/bonusReads';
import { useUpsertBonusAlertSettings } from '../data/bonusWrites';
import { useBrandChoice } from '../data/useBonusBrands';
import { alertLimits } from '../model/alertLimits';
import { bonusFailure } from '../model/bonusWords';
import { BrandChips } from '../parts/BrandChips';

type Draft = Readonly<Record<'max' | 'days', string>>;
const textOf = (value: number | null | undefined): string => (typeof value === 'number' ? String(value) : '');

/** From when on a brand's requests are too many or too close together. */
export function BonusAlertSettingsScreen() {
  const [t, save, { mutateAsync: store }] = [useT(), useSave(), useUpsertBonusAlertSettings()];
  const { brands, brandId, setBrandId } = useBrandChoice();
  const read = useBonusAlertSettings(brandId);
  const [edited, setEdited] = useState<Draft | null>(null);
  const limits = read.data?.limits;
  const draft = edited ?? {
    max: textOf(limits?.max_requests_per_month),
    days: textOf(limits?.min_days_between_requests),
  };

  function choose(id: string): void {
    setBrandId(id);
    setEdited(null);
  }
  function handleSave(): void {
    if (!brandId) return;
    const values = alertLimits(draft.max, draft.days);
    if (!values) return tell(t('bonusApp.invalidValues'), t('bonusApp.invalidValuesBody'));
    async function run(id: string, input: NonNullable<typeof values>): Promise<void> {
      try {
        await store({ brandId: id, ...input });
        setEdited(null);
        tell(t('bonusApp.saved'));
      } catch (error) {
        tell(t('bonusApp.saveFailed'), bonusFailure(t, error));
      }
    }
    save.run(() => run(brandId, values));
  }
  return (
    <CrmPage
      title={t('bonusApp.go_alerts')}
      footer={
        <GlassCta label={t('bonusApp.save')} disabled={save.busy || edited === null || !brandId} onPress={handleSave} />
      }
    >
      <CrmScroll>
        <BrandChips brands={brands} value={brandId} onPick={choose} />
        {brandId && <QueryNotice query={read} />}
        {read.data && (
          <FileCard>
            <LabelledInput
              label={t('bonusApp.maxRequests')}
              value={draft.max}
              keyboardType="number-pad"
              maxLength={6}
              onChangeText={(max) => setEdited({ ...draft, max })}
            />
            <LabelledInput
              label={t('bonusApp.minDays')}
              value={draft.days}
              keyboardType="number-pad"
              maxLength={6}
              onChangeText={(days) => setEdited({ ...draft, days })}
            />
            <Hint text={t('bonusApp.alertsHint')} />
          </FileCard>
        )}
      </CrmScroll>
    </CrmPage>
  );
}
