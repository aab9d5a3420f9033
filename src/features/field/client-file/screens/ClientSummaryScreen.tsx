import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { clientAreaText } from '../../clientbook/placeNames';
import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Eyebrow } from '../../kit/Eyebrow';
import { clientPath } from '../../links';
import { ClientVisitsTab } from '../top/ClientVisitsTab';
import { clientRoute } from './clientRoute';

/** How a client stands who may be the one that the employee was about to add. */
export const ClientSummaryScreen = clientRoute(function ClientSummary({ client }) {
  const t = useT();
  const nav = useNav();
  const lang = useLanguage();
  return (
    <CrmPage
      title={isolateText(clientDisplayName(client, lang))}
      sub={clientAreaText(client, lang)}
      footer={<GlassCta label={t('doctor.openFile')} onPress={() => nav.open(clientPath(client.id))} />}
    >
      <CrmScroll>
        {client.file?.status?.reasons.includes('closed') && (
          <Eyebrow tone="red">{t('flagClient.reasons.closed')}</Eyebrow>
        )}
        <ClientVisitsTab client={client} />
      </CrmScroll>
    </CrmPage>
  );
});
