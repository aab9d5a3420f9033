import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { LabelledInput } from '../../kit/LabelledInput';
import { QueryNotice } from '../../kit/QueryNotice';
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
  const [t, send, { mutateAsync: store }] = [useT(), useSend(), useUpsertBonusAlertSettings()];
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
  async function save(input: Parameters<typeof store>[0]): Promise<void> {
    try {
      await store(input);
      setEdited(null);
      tell(t('bonusApp.saved'));
    } catch (error) {
      tell(t('bonusApp.saveFailed'), bonusFailure(t, error));
    }
  }
  function handleSave(): void {
    if (!brandId) return;
    const values = alertLimits(draft.max, draft.days);
    if (!values) return tell(t('bonusApp.invalidValues'), t('bonusApp.invalidValuesBody'));
    void send.run(() => save({ brandId, ...values }));
  }
  return (
    <CrmPage
      title={t('bonusApp.go_alerts')}
      footer={
        <GlassCta label={t('bonusApp.save')} disabled={send.busy || edited === null || !brandId} onPress={handleSave} />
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
