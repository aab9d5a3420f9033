import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { clock } from '@/platform/clock/clock';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { generateAndShareXlsx } from '@/ui/paper/xlsx';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { QueryNotice } from '../../kit/QueryNotice';
import { useBonusRequests } from '../data/bonusReads';
import { useBonusBrands } from '../data/useBonusBrands';
import { bonusFailure, STATUS_TABS, statusTag } from '../model/bonusWords';
import { bonusFileName, bonusSheets, bonusSums } from '../model/bonusWorkbook';
import { BrandChips } from '../parts/BrandChips';
import { LabelLine } from '../parts/LabelLine';

/** The sums of the chosen requests, and a workbook with all of them. */
export function BonusReportScreen() {
  const t = useT();
  const send = useSend();
  const brands = useBonusBrands();
  const [brandId, setBrandId] = useState('all');
  const [status, setStatus] = useState<string>('all');
  const read = useBonusRequests({ brandId: brandId === 'all' ? null : brandId, status });
  const requests = read.data ?? [];
  const sums = bonusSums(requests);

  async function share(): Promise<void> {
    const now = clock.now();
    try {
      const outcome = await generateAndShareXlsx(bonusFileName(now), bonusSheets(requests, now));
      if (outcome === 'unavailable') tell(t('bonusApp.exportFailed'), t('bonusApp.noShare'));
    } catch (error) {
      tell(t('bonusApp.exportFailed'), bonusFailure(t, error));
    }
  }
  function handleExport(): void {
    if (requests.length > 0) void send.run(share);
  }
  return (
    <CrmPage
      title={t('bonusApp.go_report')}
      footer={
        <GlassCta
          icon="download-outline"
          label={t('bonusApp.export')}
          disabled={send.busy || requests.length === 0}
          onPress={handleExport}
        />
      }
    >
      <CrmScroll refresh>
        <BrandChips
          brands={[{ id: 'all', name: t('bonusApp.allBrands') }, ...brands]}
          value={brandId}
          onPick={setBrandId}
        />
        <ChoiceChips
          label={t('bonusApp.status')}
          choices={STATUS_TABS.map(([value, key]) => [value, t(key)])}
          value={status}
          onPick={setStatus}
        />
        <QueryNotice query={read} />
        {read.data && (
          <FileCard>
            <LabelLine label={t('bonusApp.total')} value={formatInt(sums.requests)} />
            <LabelLine label={t('bonusApp.sumItems')} value={formatInt(sums.items)} />
            <LabelLine label={t('bonusApp.sumUnits')} value={formatInt(sums.units)} />
            {sums.byStatus.map((each) => (
              <LabelLine key={each.status} label={statusTag(t, each.status).label} value={formatInt(each.count)} />
            ))}
          </FileCard>
        )}
      </CrmScroll>
    </CrmPage>
  );
}
