import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Err, Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { QueryNotice } from '../../kit/QueryNotice';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { useBonusAlertSettings } from '../data/bonusReads';
import { saveAlertSettings } from '../data/bonusWrites';
import { useBrandChoice } from '../data/useBonusBrands';
import { alertLimits } from '../model/alertLimits';
import { BrandChips } from '../parts/BrandChips';

type Draft = Readonly<Record<'max' | 'days', string>>;
const textOf = (value: number | null | undefined): string => (typeof value === 'number' ? String(value) : '');

/** From when on a brand's requests are too many or too close together. */
export function BonusAlertSettingsScreen() {
  const t = useT();
  const write = useFieldWrite('bonusApp.saveFailed');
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
  async function handleSave(): Promise<void> {
    if (!brandId) return;
    const values = alertLimits(draft.max, draft.days);
    if (!values) return tell(t('bonusApp.invalidValues'), t('bonusApp.invalidValuesBody'));
    if ((await write.send(saveAlertSettings(brandId, values)))?.kind !== 'done') return;
    setEdited(null);
    tell(t('bonusApp.saved'));
  }
  return (
    <CrmPage
      title={t('bonusApp.go_alerts')}
      footer={
        <>
          <Err text={write.notice} />
          <GlassCta
            label={t('bonusApp.save')}
            disabled={write.busy || edited === null || !brandId}
            onPress={() => void handleSave()}
          />
        </>
      }
    >
      <CrmScroll>
        <StillWhileSending style={look.stack}>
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
        </StillWhileSending>
      </CrmScroll>
    </CrmPage>
  );
}
