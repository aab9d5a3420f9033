import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Note } from '@/ui/status/Note';
import { Pill } from '@/ui/status/Pill';

import type { Platform } from '../../data/platforms';
import { ButtonRow } from '../../kit/ButtonRow';
import { look } from '../../kit/look';
import { PlatformMarks } from '../../kit/PlatformMark';
import { Thumb } from '../../kit/Thumb';
import type { DetailView } from '../model/detailVM';

interface Props {
  vm: DetailView;
  busy: string | null;
  /** Publishing takes longer than the screen waits. */
  isSlow: boolean;
  onRefresh: () => void;
  /** Without a platform: post now. */
  onPublish: (platform?: Platform) => void;
  onEdit: () => void;
  onDelete: () => void;
}

/** How a post stands, and what can be done with it. */
export function PostHead({ vm, busy, isSlow, onRefresh, onPublish, onEdit, onDelete }: Props) {
  const t = useT();
  const disabled = busy !== null;
  return (
    <>
      <View style={look.wrap}>
        {vm.status && <Pill pill={vm.status} />}
        <PlatformMarks marks={vm.chips} />
      </View>
      <View style={look.wrap}>
        {vm.media.map(({ key, ...thumb }) => (
          <Thumb key={key} size={vm.media.length > 1 ? 90 : 140} {...thumb} />
        ))}
      </View>
      {vm.publishing && <Note tone="warning" text={t(isSlow ? 'social.still_publishing' : 'social.publishing_note')} />}
      {vm.publishing && isSlow && <GhostButton icon="refresh" label={t('social.check_again')} onPress={onRefresh} />}
      {vm.failures.map(({ platform, title, message, retry }) => (
        <View key={platform} style={look.stack}>
          <Note tone="danger" title={title} text={[message, t('social.no_auto_retry')].filter(Boolean).join('\n')} />
          {retry && (
            <PulseCta
              decides
              icon="refresh"
              label={retry}
              busy={busy === platform}
              onPress={() => onPublish(platform)}
            />
          )}
        </View>
      ))}
      {vm.actions.postNow && (
        <PulseCta
          decides
          icon="send"
          label={t('social.post_now')}
          busy={busy === 'publish'}
          onPress={() => onPublish()}
        />
      )}
      <ButtonRow>
        {vm.actions.edit && <GhostButton label={t('common.edit')} disabled={disabled} onPress={onEdit} />}
        {vm.actions.delete && <GhostButton danger label={t('social.delete')} disabled={disabled} onPress={onDelete} />}
      </ButtonRow>
    </>
  );
}
