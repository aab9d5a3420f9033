import { useLocalSearchParams } from 'expo-router';
import type { ComponentType } from 'react';

import { useT } from '@/core/lang/useT';

import { errStatus } from '../../base/requestErrors';
import { cardToClient, type CrmClient } from '../../clientbook/crmClient';
import { packClient } from '../../clientbook/fieldPack';
import { useClient } from '../../clientbook/useClient';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { Notice, Waiting } from '../../kit/Notice';

/** A server that fails keeps no visit from starting: the phone's own record stands in. */
function ownRecord(id: string): CrmClient | null {
  const kept = packClient(id);
  return kept && cardToClient(kept, { offline: true });
}

/** The page of the client that the path names, once that client is known. */
export const clientRoute = (Screen: ComponentType<{ client: CrmClient }>) =>
  function ClientRoute() {
    const t = useT();
    const id = [useLocalSearchParams<{ clientId?: string | string[] }>().clientId].flat()[0] ?? '';
    const { data, error, refetch } = useClient(id);
    const status = errStatus(error);
    const isWithdrawn = status === 404 || status === 403;
    const client = isWithdrawn ? null : (data ?? (error ? ownRecord(id) : null));
    if (client) return <Screen key={client.id} client={client} />;
    const text = status === 404 ? t('doctor.notFound') : failedLine(t, 'doctor.loadFailed', error);
    return (
      <CrmPage title={t('doctor.title')}>
        <CrmScroll>
          {text ? <Notice text={text} onRetry={isWithdrawn ? undefined : () => void refetch()} /> : <Waiting />}
        </CrmScroll>
      </CrmPage>
    );
  };
