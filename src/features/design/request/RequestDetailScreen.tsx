/*
 * Shows one request in full: its state, deliveries, files, voice note, progress and the end of its
 * conversation. `useRequest` supplies the data and the ways to open files, `detailVM` turns the
 * data into texts and lists, and the components below only draw them. Two pieces of state join the
 * buttons to the sheets: a button sets `sheet`, `ActionSheets` opens it, and what the sheet
 * reports comes back as `message` above the buttons.
 */
import { useState } from 'react';

import { num } from '@/core/format/figures';
import { GhostButton } from '@/ui/button/GhostButton';
import { Quote } from '@/ui/list/Quote';
import { Timeline } from '@/ui/list/Timeline';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { VoiceNotePlayer } from '@/ui/voice/VoiceNotePlayer';
import { VoiceNoteRecorder } from '@/ui/voice/VoiceNoteRecorder';

import { requestVoiceBase } from '../desk/apiPaths';
import { Panel, Titled } from '../desk/Block';
import { DetailPage } from '../desk/DetailPage';
import { Files } from '../desk/Files';
import { hiddenOrGated } from '../desk/hiddenOrGated';
import { linksUntil } from '../desk/signedLinks';
import { useBase } from '../desk/useBase';
import { useParam } from '../desk/useParam';
import { threadPath } from '../links';
import { ActionSheets } from './ActionSheets';
import { ActionButtons, HeadCard, VersionCard } from './DetailCards';
import { type ActionKey, detailVM } from './detailVM';
import { Message } from './Message';
import { useRequest } from './useRequest';

export function RequestDetailScreen({ id }: { readonly id: string }) {
  const base = useBase();
  const { ctx, nav, served, source, viewerId } = base;
  const { t } = ctx;
  // The route can say that a voice note failed to follow its request. The warning gives way as
  // soon as the request does have one.
  const voiceFailed = useParam()('voice') === 'failed';
  // What is not named here is collected in `toast` and spread into `DetailPage`, so a value added
  // to the hook's result lands there as well unless it is picked out. `messages` is cut to its
  // last two below; the button under them opens the whole thread and gives the `count`, if there
  // is any.
  const { read, messages, count, open, openPhoto, urlOf, setToast, ...toast } = useRequest(base, id);
  const [sheet, setSheet] = useState<ActionKey | null>(null);
  // Filled by the sheets and shown as an error banner right above the buttons; null hides it.
  const [message, setMessage] = useState<string | null>(null);
  const detail = read.data;
  // Built anew on each render, so that it follows the connection and how long the file links last.
  // It stays empty until the request is read.
  const vm =
    detail &&
    detailVM(ctx, { detail, until: linksUntil(read), online: read.online, mayCreate: served.create, viewerId });
  const voice = vm?.voice;
  // the buttons stand right under the version that they are about
  const newest = vm?.deliveries.filter(({ no }) => no === vm.deliveries[0]?.no) ?? [];

  // `newest` holds the rows that share the first delivery's number, as a version can have several.
  // Numbers 3, 3, 2, 1 put two cards above the buttons, and `slice(2)` puts the cards of 2 and 1
  // below. This needs the deliveries sorted newest first: otherwise the slice would repeat some
  // cards and lose others.
  return (
    hiddenOrGated(base, read) ?? (
      <DetailPage ctx={ctx} title={t('design.design_request')} onBack={nav.back} read={read} {...toast}>
        {detail && vm && (
          <>
            {voiceFailed && !voice && <Note tone="warning" text={t('design.voice_note_after_failed')} />}
            <HeadCard vm={vm} />
            {vm.deliveries.length > 0 && (
              <Titled title={t('design.deliveries')}>
                {newest.map((version) => (
                  <VersionCard key={version.key} vm={version} onOpen={open} />
                ))}
              </Titled>
            )}
            {message && <ErrorBanner text={message} />}
            {vm.actions && <ActionButtons actions={vm.actions} onSheet={setSheet} onOpen={nav.open} />}
            {vm.onlineOnly && <Note text={vm.onlineOnly} />}
            {vm.deliveries.slice(newest.length).map((version) => (
              <VersionCard key={version.key} vm={version} onOpen={open} />
            ))}
            {vm.ready.length > 0 && (
              <Titled title={t('design.tab_ready')}>
                <Panel>
                  <Files files={vm.ready} onOpen={open} />
                  {vm.caption ? <Quote text={vm.caption} /> : null}
                </Panel>
              </Titled>
            )}
            {vm.files.length > 0 && (
              <Titled title={t('design.attachments')}>
                <Panel>
                  <Files files={vm.files} onOpen={open} />
                </Panel>
              </Titled>
            )}
            {voice && <VoiceNotePlayer key={voice.key} ctx={ctx} resolveUrl={() => urlOf(voice)} />}
            <Titled title={t('design.progress')}>
              <Panel>
                <Timeline events={vm.timeline} />
              </Panel>
            </Titled>
            <Titled title={t('design.conversation')}>
              {messages.slice(-2).map((each) => (
                <Message key={each.key} vm={each} onOpen={openPhoto} />
              ))}
              <GhostButton
                icon="chat"
                label={count > 0 ? t('design.all_count', { total: num(ctx, count) }) : t('design.open_conversation')}
                onPress={() => nav.open(threadPath(id))}
              />
            </Titled>
            <VoiceNoteRecorder
              ctx={ctx}
              base={requestVoiceBase(id)}
              hasVoice={Boolean(voice)}
              editable={vm.voiceEditable}
              act={source.write}
              onChanged={setToast}
            />
            <ActionSheets
              base={base}
              detail={detail}
              open={sheet}
              onClose={() => setSheet(null)}
              onMessage={setMessage}
            />
          </>
        )}
      </DetailPage>
    )
  );
}
