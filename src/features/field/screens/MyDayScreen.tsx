import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';

import { useGate } from '@/core/feature/useGate';
import { dateRange } from '@/core/format/days';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { listVaultItems } from '@/core/storage/vaultItems';
import { recordOf, textOf } from '@/core/sync/record';
import { useSyncStatus } from '@/core/sync/syncStore';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { StateCard } from '@/ui/pulse/StateCard';
import { Card } from '@/ui/shared/Card';
import { Divider } from '@/ui/shared/Divider';
import { Row } from '@/ui/shared/Row';
import { TitleBar } from '@/ui/shared/TitleBar';

/** The home of people who work outside: the visits that somebody has to look at again. */
export function MyDayScreen() {
  const { t } = useTranslation();
  useSyncStatus(); // reads anew after every sync
  const flags = useGate() === 'open' ? listVaultItems('visit_flags', getOfflineOwner()) : [];
  return (
    <TabPage>
      <DockScrollView>
        <TitleBar title={t('common.my_day')} />
        {flags.length === 0 ? (
          <StateCard icon="check" tone="green" title={t('field.no_visits_to_explain')} />
        ) : (
          <Card>
            {flags.map(({ id, data }, at) => (
              <Fragment key={id}>
                {at > 0 && <Divider />}
                <Row
                  tile="amber"
                  icon="alert"
                  title={t('field.visit_to_explain')}
                  meta={dateRange(t, textOf(recordOf(data)['business_day']))}
                />
              </Fragment>
            ))}
          </Card>
        )}
      </DockScrollView>
    </TabPage>
  );
}
