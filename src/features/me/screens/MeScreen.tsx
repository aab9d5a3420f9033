import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { pick } from '@/core/format/names';
import { useAuthStore } from '@/core/session/sessionStore';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { recordOf, textOf } from '@/core/sync/record';
import { ViewAsMeEntry } from '@/features/access/ViewAsMeEntry';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { LangChip } from '@/ui/pulse/LangChip';
import { Card } from '@/ui/shared/Card';
import { Divider } from '@/ui/shared/Divider';
import { Row } from '@/ui/shared/Row';
import { TitleBar } from '@/ui/shared/TitleBar';

import { GUIDE_PATH } from '../links';
import { SignOut } from '../parts/SignOut';
import { useMe } from '../useMe';

/** As HR has it. */
function jobTitle(lang: string): string {
  const { employee } = recordOf(readStoredBootstrap(getOfflineOwner())?.body);
  const { ar, en } = recordOf(recordOf(employee)['job_title']);
  return pick({ ar: textOf(ar) ?? '', en: textOf(en) ?? '' }, lang);
}

/** The employee, and what belongs to the app itself. */
export function MeScreen() {
  const { t, i18n } = useTranslation();
  const router = useRouter();
  const name = useAuthStore(({ user }) => user?.full_name) ?? '';
  const { gated } = useMe().snapshot;
  return (
    <TabPage>
      <DockScrollView>
        <TitleBar title={t('common.me')} />
        <Card>
          <Row tile="stone" icon="person" title={name} meta={gated ? null : jobTitle(i18n.language)} />
          <Divider />
          <Row tile="blue" icon="globe" title={t('me.language')} end={<LangChip />} />
          <Divider />
          <Row
            tile="blue"
            icon="play"
            title={t('me.app_guide')}
            target={GUIDE_PATH}
            onOpen={(path) => router.push(path)}
          />
        </Card>
        <ViewAsMeEntry />
        <View style={styles.signOut}>
          <SignOut />
        </View>
      </DockScrollView>
    </TabPage>
  );
}

const styles = StyleSheet.create({ signOut: { marginTop: 22 } });
