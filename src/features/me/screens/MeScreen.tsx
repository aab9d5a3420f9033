import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { HrContactSheet } from '@/features/access/HrContactSheet';
import { ViewAsMeEntry } from '@/features/access/ViewAsMeEntry';
import { FoundersMeEntry } from '@/features/founders/FoundersMeEntry';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { MeSection } from '@/ui/looks/me/MeSection';
import { PhotoSheet } from '@/ui/looks/me/PhotoSheet';
import { TitleBar } from '@/ui/page/TitleBar';
import { NoteLine } from '@/ui/status/NoteLine';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { meVM } from '../model/meVM';
import { useBiometricLock } from '../model/useBiometricLock';
import { useMeFacts } from '../model/useMeFacts';
import { useUpdateCheck } from '../model/useUpdateCheck';
import { ProfileHeader } from '../parts/ProfileHeader';
import { SignOut } from '../parts/SignOut';
import { useProfilePhoto } from '../photo/useProfilePhoto';
import { useMeNav } from '../useMeNav';

/** The employee's own corner. */
export function MeScreen() {
  const { snapshot, now, online, inert } = useMe();
  const ctx = useMeCtx(now);
  const { open } = useMeNav();
  const biometric = useBiometricLock(inert);
  const update = useUpdateCheck(inert);
  const photo = useProfilePhoto(snapshot, inert);
  const [hrOpen, setHrOpen] = useState(false);
  const facts = useMeFacts(snapshot, ctx, biometric);
  if (!facts || snapshot.gated) return <TabPage />;

  const { t } = ctx;
  const { state, title, header, sections, version } = meVM(ctx, facts);
  const notices = {
    biometric: biometric.notice && t(biometric.notice),
    check_update: update.notice && t(update.notice),
  };
  return (
    <TabPage>
      <DockScrollView>
        <TitleBar title={title ?? undefined} />
        {state === 'loading' ? (
          <SkeletonCard />
        ) : (
          <ProfileHeader {...header} photos={photo.photos} onPhoto={photo.canEdit ? photo.open : undefined} />
        )}
        {photo.notice && <NoteLine text={t(photo.notice)} />}
        {photo.error && <ErrorLine text={t(photo.error)} />}
        {sections.map((section) => (
          <MeSection
            key={section.key}
            section={section}
            notices={notices}
            onOpen={open}
            onToggle={(_, on) => biometric.set(on)}
            onAction={(action) => (action === 'check_update' ? update.check() : setHrOpen(true))}
          />
        ))}
        <ViewAsMeEntry />
        <FoundersMeEntry />
        <View style={styles.foot}>
          <SignOut ctx={ctx} outbox={snapshot.outbox} online={online} inert={inert} />
          <Text variant="caption" style={styles.version}>
            {version}
          </Text>
        </View>
      </DockScrollView>
      <PhotoSheet
        visible={photo.isOpen}
        title={t('me.photo_title')}
        choices={photo.choices.map((key) => ({ key, label: t(`me.photo_${key}`) }))}
        cancel={t('common.cancel')}
        busy={photo.isBusy ? t('me.photo_busy') : null}
        offline={online ? null : t('me.photo_needs_internet')}
        onPick={photo.pick}
        onClose={photo.close}
      />
      <HrContactSheet
        visible={hrOpen}
        about={{ icon: 'chat', title: t('me.contact_hr'), body: t('me.hr_helps_with') }}
        onClose={() => setHrOpen(false)}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  foot: { gap: 16, marginTop: 26 },
  version: { textAlign: 'center', color: tokens.textColors.tertiary },
});
