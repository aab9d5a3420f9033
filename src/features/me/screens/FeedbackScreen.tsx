import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

import { useInView } from '@/core/feature/useInView';
import { formatPercent } from '@/core/format/numbers';
import { installedRuntimeVersion } from '@/platform/updates/installedRuntimeVersion';
import { PulseCta } from '@/ui/button/PulseCta';
import { FieldError } from '@/ui/form/FieldError';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { TextArea } from '@/ui/form/TextArea';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { Choice } from '../feedback/Choice';
import { type FeedbackDesk, feedbackDeskOf } from '../feedback/feedbackDesk';
import { BODY_MAX, canFilm, canSend, countMedia, MAX_IMAGES, MAX_VIDEOS } from '../feedback/feedbackRules';
import { MediaStrip } from '../feedback/MediaStrip';
import { MineCard } from '../feedback/MineCard';
import { SmallButton } from '../feedback/SmallButton';
import { SettingsPage } from '../parts/SettingsPage';

/** An idea or a problem, for the people who make the app. */
export function FeedbackScreen() {
  const { snapshot } = useMe({ isShown: false });
  return snapshot.gated ? null : <Page desk={feedbackDeskOf(snapshot.owner)} />;
}

function Page({ desk }: { desk: FeedbackDesk }) {
  const { now, inert } = useMe({ isShown: false });
  const ctx = useMeCtx(now);
  const { draft, progress, notice, sent, mine } = useStore(desk.store);
  const { kind, body, media } = draft;
  const isBusy = progress !== null;
  const isSeen = useInView() && !inert;
  useEffect(() => (isSeen ? desk.open() : undefined), [desk, isSeen]);

  const { t } = ctx;
  const { images, videos } = countMedia(media);
  const isTooLong = Array.from(body.trim()).length > BODY_MAX;
  const choices = [
    { value: 'idea', icon: 'sun', tone: 'blue' },
    { value: 'problem', icon: 'alert', tone: 'red' },
  ] as const;
  const isFull = { images: images >= MAX_IMAGES, videos: videos >= MAX_VIDEOS };
  const pickers = [
    {
      icon: 'image' as const,
      label: t('feedback.add_screenshots'),
      disabled: isBusy || isFull.images,
      onPress: () => void desk.addImages(),
    },
    {
      icon: 'play' as const,
      label: t('feedback.add_video'),
      disabled: isBusy || isFull.videos,
      onPress: () => void desk.addVideo('library'),
    },
    canFilm(installedRuntimeVersion()) && {
      icon: 'camera' as const,
      label: t('feedback.film'),
      disabled: isBusy || isFull.videos,
      onPress: () => void desk.addVideo('camera'),
    },
  ].filter((picker) => picker !== false);
  return (
    <SettingsPage title={t('feedback.title')}>
      <View style={styles.form}>
        {sent && <Note tone="success" text={t('feedback.sent')} />}
        <View accessibilityRole="radiogroup" accessibilityLabel={t('feedback.kind_label')} style={styles.choices}>
          {choices.map(({ value, ...look }) => (
            <Choice
              key={value}
              {...look}
              title={t(`feedback.${value}`)}
              description={t(`feedback.${value}_desc`)}
              on={kind === value}
              onPress={() => desk.edit({ kind: value })}
            />
          ))}
        </View>
        <View>
          <FieldLabel label={t('feedback.body_label')} />
          <TextArea
            label={t('feedback.body_label')}
            placeholder={t('feedback.body_hint')}
            value={body}
            // the input counts otherwise than people do, and an emoji as two
            maxLength={2 * BODY_MAX}
            invalid={isTooLong}
            onChange={(text) => desk.edit({ body: text })}
          />
          <FieldError text={isTooLong ? t('feedback.body_too_long', { max: BODY_MAX }) : null} />
        </View>
        <View>
          <FieldLabel label={t('feedback.media_label')} optional={t('feedback.media_hint')} />
          <View style={styles.pickers}>
            {pickers.map((picker) => (
              <SmallButton key={picker.icon} {...picker} />
            ))}
          </View>
          {media.length > 0 && <MediaStrip media={media} disabled={isBusy} onRemove={desk.remove} />}
        </View>
        {notice && <ErrorBanner text={notice} />}
        {isBusy && media.length > 0 && (
          <Note text={t('feedback.sending', { percent: formatPercent(100 * progress, ctx.lang) })} />
        )}
        <PulseCta
          label={t('feedback.send')}
          busy={isBusy}
          disabled={!canSend(body, kind)}
          onPress={() => void (inert || desk.send())}
        />
      </View>
      {mine && mine.length > 0 && (
        <>
          <SectionTitle title={t('feedback.mine')} />
          <View style={styles.mine}>
            {mine.map((item) => (
              <MineCard key={item.id} item={item} ctx={ctx} />
            ))}
          </View>
        </>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  form: { gap: 18, marginTop: 10 },
  choices: { flexDirection: 'row', gap: 12 },
  pickers: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  mine: { gap: 12 },
});
