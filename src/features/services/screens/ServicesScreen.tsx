import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';

import { originHref } from '@/core/nav/originTab';
import { resolveUrl } from '@/core/nav/resolveUrl';
import { LEAVE_PATH, REQUESTS_PATH } from '@/features/requests/links';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { Card } from '@/ui/shared/Card';
import { Divider } from '@/ui/shared/Divider';
import { Row } from '@/ui/shared/Row';
import { TitleBar } from '@/ui/shared/TitleBar';

const SERVICES = [
  { path: REQUESTS_PATH, titleKey: 'services.my_requests', icon: 'doc' },
  { path: LEAVE_PATH, titleKey: 'services.leave', icon: 'cal' },
  { path: '/payroll', titleKey: 'common.payroll', icon: 'wallet' },
  { path: '/news', titleKey: 'common.company_news', icon: 'mega' },
  { path: '/doctor-events', titleKey: 'common.doctor_events', icon: 'cal' },
  { path: '/me/guide', titleKey: 'me.app_guide', icon: 'play' },
] as const;

/** Every service whose screens are there. */
export function ServicesScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const open = (path: string) => router.push(originHref(path));
  const rows = SERVICES.filter(({ path }) => resolveUrl(path));
  return (
    <TabPage>
      <DockScrollView>
        <TitleBar title={t('common.services')} />
        {rows.length > 0 && (
          <Card>
            {rows.map(({ path, titleKey, icon }, at) => (
              <Fragment key={path}>
                {at > 0 && <Divider />}
                <Row tile="blue" icon={icon} title={t(titleKey)} target={path} onOpen={open} />
              </Fragment>
            ))}
          </Card>
        )}
      </DockScrollView>
    </TabPage>
  );
}
