import { useLocalSearchParams } from 'expo-router';
import type { ComponentType } from 'react';

import { useT } from '@/core/lang/useT';

import { errStatus } from '../../base/requestErrors';
import type { CrmClient } from '../../clientbook/crmClient';
import { knownClient, useClient } from '../../clientbook/useClient';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { Notice, Waiting } from '../../kit/Notice';

/** The page of the client that the path names, once that client is known. */
export const clientRoute = (Screen: ComponentType<{ client: CrmClient }>) =>
  function ClientRoute() {
    const t = useT();
    const id = [useLocalSearchParams<{ clientId?: string | string[] }>().clientId].flat()[0] ?? '';
    const { data, error, refetch } = useClient(id);
    const status = errStatus(error);
    const isWithdrawn = status === 404 || status === 403;
    // a server that fails keeps no visit from starting
    const client = isWithdrawn ? null : (data ?? (error ? knownClient(id, { offline: true }) : null));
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
