/*
 * Shows one request as the studio sees it, from the facts and a wanted revision down to the
 * versions already delivered. The answer of the read is turned into a view once per render, and
 * the sections draw from that view, leaving out those that are empty. Opening, saving and
 * resolving files goes through `useFileActions`, which is given the same toast that the voice
 * recorder reports to. The stage's buttons are left to `StudioActions`, which can ask for a new
 * read after a refusal.
 */
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { GhostButton } from '@/ui/button/GhostButton';
import { SourceSheet } from '@/ui/pick/SourceSheet';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { VoiceNotePlayer } from '@/ui/voice/VoiceNotePlayer';
import { VoiceNoteRecorder } from '@/ui/voice/VoiceNoteRecorder';

import { studioRequestRead, studioVoiceBase } from '../desk/apiPaths';
import { Line, Panel, Titled } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { DetailPage } from '../desk/DetailPage';
import { Facts } from '../desk/Facts';
import { Files } from '../desk/Files';
import { hiddenOrGated } from '../desk/hiddenOrGated';
import { useDesignRead, useStudioBase } from '../desk/useBase';
import { StudioActions } from './StudioActions';
import { parseStudioDetail } from './studioAnswers';
import { studioDetailVM } from './studioDetailVM';
import { useFileActions } from './useFileActions';

export function StudioRequestScreen({ id }: { readonly id: string }) {
  // The base goes whole to the read, the file actions and the buttons, so they work with the same
  // source and context.
  const base = useStudioBase();
  const { ctx, nav, source } = base;
  const { t } = ctx;
  // Its `refresh` is handed to the buttons as `onRefused`: when a write is refused as invalid, the
  // page reads the request again and the stage on screen can catch up.
  const read = useDesignRead(base, studioRequestRead(id), parseStudioDetail);
  // One toast for the whole page: a later text replaces the one on show, and null means none.
  const [toast, setToast] = useState<string | null>(null);
  // Keeps one identity across renders, so a toast that is on show is not given a new callback each
  // time the page draws.
  const onToastDone = useCallback(() => setToast(null), []);
  // One set of actions for the revision's files, the request's files and those of each version.
  // While `busy` the button for saving all is disabled, and its label gives way to `progress` when
  // there is one.
  const actions = useFileActions(base, id, setToast);
  // Without data there is no view, and the page draws its frame with nothing inside. `fresh` and
  // `online` go in as well, since the view depends on how current the answer is and not only on
  // what it says.
  const vm = read.data && studioDetailVM(ctx, read.data, { fresh: read.fetched, online: read.online });
  // Its key is also the key of the player, so another recording mounts a new player instead of
  // feeding a new address to the one that held the old. The address is asked for through a
  // function and not stored in the view. The recorder only learns whether a note exists.
  const voice = vm?.voice;
  // Used for the revision, the description and the message of each version. The text is isolated
  // because people write it in either direction, and its direction must not disturb what stands
  // around it. A null body draws nothing.
  const paragraph = (body: string | null) => body && <Text variant="body">{isolateText(body)}</Text>;

  // A hidden or gated page takes the place of everything below. The check stands after all hooks,
  // because React needs the same hooks in the same order at each render.
  return (
    hiddenOrGated(base, read) ?? (
      <DetailPage
        ctx={ctx}
        title={t('design.design_request')}
        onBack={nav.back}
        read={read}
        toast={toast}
        onToastDone={onToastDone}
      >
        {vm && (
          <>
            <Panel>
              <View>
                <Text variant="heading" accessibilityRole="header">
                  {vm.title}
                </Text>
                <Caption text={vm.from} />
              </View>
              <Line wrap gap={6}>
                {vm.pills.map((pill) => (
                  <Pill key={pill.label} pill={pill} />
                ))}
              </Line>
              <Caption text={vm.statusLine} />
              <Facts facts={vm.facts} />
            </Panel>
            {vm.revision && (
              <Panel>
                <Caption text={vm.revision.title} ink="warningInk" />
                {paragraph(vm.revision.body)}
                <Files files={vm.revision.files} onOpen={actions.press} />
              </Panel>
            )}
            <StudioActions base={base} id={id} vm={vm} onRefused={read.refresh} />
            {(vm.description || vm.fields.length > 0) && (
              <Titled title={t('design.description')}>
                <Panel>
                  {paragraph(vm.description)}
                  <Facts facts={vm.fields} />
                </Panel>
              </Titled>
            )}
            {voice && <VoiceNotePlayer key={voice.key} ctx={ctx} resolveUrl={() => actions.url(voice)} />}
            {vm.files.length > 0 && (
              <Titled title={vm.filesTitle}>
                <Panel>
                  <Files files={vm.files} onOpen={actions.press} />
                </Panel>
              </Titled>
            )}
            {vm.versions.length > 0 && (
              <Titled title={t('design.deliveries')}>
                {vm.versions.map((version) => (
                  <Panel key={version.key} gap={4}>
                    <Text variant="label" weight="semibold">
                      {version.title}
                    </Text>
                    <Caption text={version.meta} />
                    {paragraph(version.message)}
                    <Files files={version.files} onOpen={actions.press} />
                  </Panel>
                ))}
              </Titled>
            )}
            {vm.maySaveAll && (
              <GhostButton
                icon="down"
                label={actions.progress ?? t('design.save_all_files')}
                disabled={actions.busy}
                onPress={actions.saveAll}
              />
            )}
            <VoiceNoteRecorder
              ctx={ctx}
              base={studioVoiceBase(id)}
              hasVoice={Boolean(voice)}
              editable={vm.voiceEditable}
              act={source.write}
              onChanged={setToast}
            />
            <SourceSheet {...actions.sheet} />
          </>
        )}
      </DetailPage>
    )
  );
}
