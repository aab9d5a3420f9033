import { Fragment } from 'react';

import { useGate } from '@/core/feature/useGate';
import { dateRange } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { listVaultItems } from '@/core/storage/vaultItems';
import { recordOf, textOf } from '@/core/sync/record';
import { useSyncStatus } from '@/core/sync/syncStore';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { TitleBar } from '@/ui/page/TitleBar';
import { StateCard } from '@/ui/status/StateCard';

/** The home of people who work outside: the visits that somebody has to look at again. */
export function MyDayScreen() {
  const t = useT();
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
