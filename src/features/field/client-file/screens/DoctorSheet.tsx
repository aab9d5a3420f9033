import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { OnceRead } from '@/ui/sheet/OnceRead';

import { useClientProfile } from '../../clientbook/clientProfile';
import type { CrmClient } from '../../clientbook/crmClient';
import { useSpecialityText } from '../../clientbook/useSpecialityName';
import { clientDisplayName, clientTypeLabel } from '../../kit/clientWords';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { TabBar } from '../../kit/TabBar';
import { ClientTasksCard } from '../ClientTasksCard';
import { ClientProfileTab } from '../profile/ClientProfileTab';
import { ClientSpentTab } from '../profile/figureCards';
import { RuleSheet } from '../RuleSheet';
import { ClientChangeSheet } from '../tools/ClientChangeSheet';
import { ClientTools } from '../tools/ClientTools';
import { ClientHeader } from '../top/ClientHeader';
import { ClientVisitsTab } from '../top/ClientVisitsTab';
import { clientRoute } from './clientRoute';
import { useStartButton } from './useStartButton';

const TABS = ['profile', 'visits', 'spent'] as const;
type Tab = (typeof TABS)[number];

/** A client's file, where every visit begins. */
export const DoctorSheet = clientRoute(function ClientFile({ client }: { client: CrmClient }) {
  const t = useT();
  const name = clientDisplayName(client, useLanguage());
  const speciality = useSpecialityText()(client.speciality);
  const profile = useClientProfile(client.id);
  const start = useStartButton(client);
  const [isChanging, setChanging] = useState(false);
  const [picked, setPicked] = useState<Tab>('profile');
  const tabs = TABS.filter((id) => id !== 'spent' || profile.data?.can_see_spent);
  const tab = tabs.includes(picked) ? picked : 'profile';

  function pick(next: Tab): void {
    if (next === tab) return;
    haptics.play('selection');
    setPicked(next);
  }
  return (
    <ClientChangeSheet client={client} visible={isChanging} onClose={() => setChanging(false)}>
      <CrmPage
        title={isolateText(name)}
        sub={joined(clientTypeLabel(client.client_type, t), speciality && isolateText(speciality))}
        footer={
          <OnceRead>
            <GlassCta icon="walk-outline" label={start.label} disabled={start.busy} onPress={start.press} />
          </OnceRead>
        }
      >
        <CrmScroll refresh>
          <ClientHeader client={client} />
          <ClientTools client={client} name={name} onAskChange={() => setChanging(true)} />
          <ClientTasksCard clientId={client.id} />
          <TabBar tabs={tabs.map((id) => [id, t(`clientProfile.tab.${id}`)])} value={tab} onChange={pick} />
          {tab === 'profile' && <ClientProfileTab clientId={client.id} read={profile} />}
          {tab === 'visits' && <ClientVisitsTab client={client} />}
          {tab === 'spent' && <ClientSpentTab spent={profile.data?.spent ?? null} />}
        </CrmScroll>
        <RuleSheet prompt={start.prompt} onClose={start.dismiss} />
      </CrmPage>
    </ClientChangeSheet>
  );
});
