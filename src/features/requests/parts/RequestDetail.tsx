import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { DocumentButton } from '@/features/documents/DocumentButton';
import { GhostButton } from '@/ui/button/GhostButton';
import { Card } from '@/ui/list/Card';
import { Quote } from '@/ui/list/Quote';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Timeline, type TimelineEvent } from '@/ui/list/Timeline';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RequestDetailVM } from '../model/requestViews';
import { BonusSummary } from './BonusSummary';
import { FactRows } from './FactRows';

interface Props {
  vm: RequestDetailVM;
  /** Stands above everything. */
  hero?: ReactNode;
  /** Of an activity; below the details. */
  photos?: ReactNode;
  /** Why the last withdrawal was not stored. */
  withdrawFailure: string | null;
  onWithdraw: () => void;
  onEdit: () => void;
  onDiscard: () => void;
  /** A file that was sent along, or the signed copy. */
  onViewSignedCopy: (fileId: string, title: string) => void;
  onOpenRecord: (kind: 'leave' | 'claim') => void;
}

/** One request: what became of it, what it says, and what can still be done. */
export function RequestDetail({ vm, hero, photos, ...on }: Props) {
  const { problem, problemReason, parkedLine, timeline, routeNotes, note, bonus, decisions } = vm;
  return (
    <View>
      {hero}
      <View style={styles.notices}>
        {problem && <Note tone="danger" title={problem} text={problemReason} />}
        {vm.withdrawLine && <Note text={vm.withdrawLine} />}
        {vm.cancelConflict && <Note tone="warning" text={vm.cancelConflict} />}
        {parkedLine && <Caption text={parkedLine} />}
      </View>
      <Steps title={vm.progressTitle} events={timeline} />
      {routeNotes.map((text) => (
        <Caption key={text} text={text} />
      ))}
      {note && (
        <View style={styles.note}>
          <Caption text={note.label} />
          <Quote text={note.text} />
        </View>
      )}
      {bonus && (
        <View style={styles.note}>
          <BonusSummary vm={bonus} />
        </View>
      )}
      <Details details={vm.details} onOpen={on.onViewSignedCopy} />
      <Steps title={decisions?.title ?? null} events={decisions?.events ?? []} />
      {photos}
      <Actions vm={vm} {...on} />
    </View>
  );
}

function Caption({ text }: { text: string }) {
  return (
    <Text variant="caption" style={styles.caption}>
      {text}
    </Text>
  );
}

function Steps({ title, events }: { title: string | null; events: readonly TimelineEvent[] }) {
  if (events.length === 0) return null;
  return (
    <>
      {title && <SectionTitle title={title} />}
      <Card>
        <View style={styles.steps}>
          <Timeline events={events} />
        </View>
      </Card>
    </>
  );
}

function Details({ details, onOpen }: Pick<RequestDetailVM, 'details'> & { onOpen: Props['onViewSignedCopy'] }) {
  if (!details) return null;
  const { title, rows, files } = details;
  return (
    <>
      <SectionTitle title={title} />
      {rows.length > 0 && (
        <Card>
          <FactRows rows={rows} divided />
        </Card>
      )}
      <View style={rows.length > 0 ? styles.actions : styles.files}>
        {files.map(({ label, fileId }) => (
          <GhostButton key={fileId} icon="clip" label={label} onPress={() => onOpen(fileId, label)} />
        ))}
      </View>
    </>
  );
}

type ActionProps = Omit<Props, 'hero' | 'photos'>;

function Actions({ vm, withdrawFailure, ...on }: ActionProps) {
  const { signedCopy, signedDocument, approvalRecord, edit, withdraw, discard } = vm;
  return (
    <View style={styles.actions}>
      {signedCopy && (
        <GhostButton
          icon="doc"
          label={signedCopy.label}
          onPress={() => on.onViewSignedCopy(signedCopy.fileId, signedCopy.label)}
        />
      )}
      {signedDocument && <DocumentButton {...signedDocument} />}
      {approvalRecord && (
        <GhostButton icon="doc" label={approvalRecord.label} onPress={() => on.onOpenRecord(approvalRecord.kind)} />
      )}
      {edit && <GhostButton icon="pencil" label={edit.label} onPress={on.onEdit} />}
      {withdraw && withdrawFailure && <ErrorBanner text={withdrawFailure} />}
      {withdraw && (
        <View>
          <GhostButton danger label={withdraw.label} onPress={on.onWithdraw} />
          {withdraw.hint && (
            <Text variant="caption" style={styles.hint}>
              {withdraw.hint}
            </Text>
          )}
        </View>
      )}
      {discard && <GhostButton danger icon="trash" label={discard.label} onPress={on.onDiscard} />}
    </View>
  );
}

const { secondary } = tokens.textColors;
const styles = StyleSheet.create({
  notices: { gap: 10, marginTop: 14 },
  caption: { color: secondary, marginTop: 8, marginHorizontal: 6 },
  note: { marginTop: 14 },
  steps: { paddingVertical: 16, paddingHorizontal: 14 },
  actions: { gap: 10, marginTop: 12 },
  files: { gap: 10 },
  hint: { color: secondary, textAlign: 'center', marginTop: 8 },
});
