import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { FormField } from '@/ui/form/FormField';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Tile } from '@/ui/list/Tile';
import { Note } from '@/ui/status/Note';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Block, Line, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { isVideoMime, READY_POST_FILES_MAX } from '../desk/fileLimits';
import { FileButton } from '../form/PickedFiles';
import type { MediaSource } from '../form/pickMedia';
import { UploadBar } from '../form/UploadBar';
import { type ReadyFileItem, readyFileLine } from './readyFiles';

const SOURCES = [
  {
    key: 'gallery',
    icon: 'image',
    tone: 'blue',
    label: 'design.ready_src_gallery',
    sub: 'design.ready_src_gallery_sub',
  },
  { key: 'camera', icon: 'camera', tone: 'red', label: 'design.film_a_video', sub: 'design.ready_src_film_sub' },
  { key: 'files', icon: 'doc', tone: 'stone', label: 'design.ready_src_files', sub: 'design.ready_src_files_sub' },
] as const;

interface Props {
  readonly ctx: ViewContext;
  readonly items: readonly ReadyFileItem[];
  readonly many: boolean;
  readonly notice: string | null;
  readonly error?: string;
  readonly onChoose: (source: MediaSource) => void;
  readonly onRetry: (item: ReadyFileItem) => void;
  readonly onRemove: (key: string) => void;
}

export function ReadyFilesField({ ctx, items, many, notice, error, onChoose, onRetry, onRemove }: Props) {
  const { t } = ctx;
  const isUnderWay = items.some(({ state }) => state === 'waiting' || state === 'uploading');
  const done = items.filter(({ uploaded }) => uploaded).length;
  return (
    <FormField
      label={t(many ? 'design.files' : 'design.file')}
      optional={many ? t('design.ready_files_hint', { max: READY_POST_FILES_MAX }) : null}
      error={error}
    >
      <Block gap={8}>
        {items.map((item) => (
          <View key={item.key}>
            <Line>
              <LeaveIcon name={isVideoMime(item.file.mime) ? 'play' : 'image'} color={tokens.textColors.secondary} />
              <Rest>
                <Text variant="label" weight="semibold" numberOfLines={1}>
                  {isolateText(item.file.name)}
                </Text>
                <Caption text={readyFileLine(ctx, item)} ink={item.problem ? 'redInk' : 'secondary'} />
              </Rest>
              {item.state === 'failed' && (
                <FileButton label={t('design.try_again')} name={item.file.name} onPress={() => onRetry(item)} />
              )}
              <FileButton label={t('services.remove')} name={item.file.name} onPress={() => onRemove(item.key)} />
            </Line>
            <UploadBar share={item.state === 'uploading' ? item.progress : null} />
          </View>
        ))}
        {many && (
          <Caption
            text={joined(
              isUnderWay && t('design.uploading_n_of', { done, total: items.length }),
              items.length > 0 && t('design.ready_files_count', { n: items.length, max: READY_POST_FILES_MAX }),
            )}
          />
        )}
        {items.length < READY_POST_FILES_MAX && (
          <View style={styles.tiles}>
            {SOURCES.map(({ key, icon, tone, label, sub }) => (
              <Press
                key={key}
                accessibilityLabel={joinA11y(t(label), t(sub))}
                dim={0.7}
                onPress={() => onChoose(key)}
                style={styles.tile}
              >
                <Tile tone={tone} icon={icon} />
                <Text variant="label" weight="semibold" narrow style={styles.centred}>
                  {t(label)}
                </Text>
                <Text
                  variant="micro"
                  weight="medium"
                  narrow
                  style={[styles.centred, { color: tokens.textColors.secondary }]}
                >
                  {t(sub)}
                </Text>
              </Press>
            ))}
          </View>
        )}
        {notice && <Note text={notice} />}
      </Block>
    </FormField>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 8 },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    padding: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
  },
  centred: { textAlign: 'center' },
});
