import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { Quote } from '@/ui/list/Quote';
import { Timeline } from '@/ui/list/Timeline';
import { Avatar } from '@/ui/people/Avatar';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { HistoryEntry } from '../model/approverHistory';
import type { ReviewVM } from '../model/reviewVM';
import { Facts } from './Facts';
import { Files } from './Files';
import { GroupLabel } from './GroupLabel';
import { ReviewBanner } from './ReviewBanner';

interface Props {
  vm: Pick<
    ReviewVM,
    'banner' | 'requester' | 'warning' | 'facts' | 'files' | 'fileError' | 'notes' | 'note' | 'history'
  >;
  historyTitle: string | null;
  onOpenFile?: (fileId: string, label: string) => void;
  /** What other areas know of it; after the requester's words. */
  children?: ReactNode;
}

/** All about one request, above the buttons that decide it. */
export function ReviewBody({ vm, historyTitle, onOpenFile, children }: Props) {
  const { banner, requester, warning, facts, notes, note, history } = vm;
  return (
    <View style={styles.body}>
      {banner && <ReviewBanner banner={banner} />}
      {requester && (
        <Card>
          <View style={styles.card}>
            <Requester {...requester} />
            {warning && <Note {...warning} />}
            <Facts facts={facts} />
            <Files vm={vm} onOpen={onOpenFile} />
            {notes.map((text) => (
              <ReviewNoteLine key={text} text={text} />
            ))}
          </View>
        </Card>
      )}
      {note && (
        <Section title={note.heading}>
          <View style={styles.quote}>
            <Quote text={note.body} />
          </View>
        </Section>
      )}
      {children}
      {history.length > 0 && historyTitle && (
        <Section title={historyTitle}>
          <View style={styles.card}>
            <Timeline events={history.map(eventOf)} />
          </View>
        </Section>
      )}
    </View>
  );
}

const eventOf = ({ title, meta, lines, state, reason }: HistoryEntry) => ({
  title,
  meta: [meta, ...lines].filter(Boolean).join('\n') || null,
  state,
  reason,
});

function Requester({ initials, name, meta, person }: NonNullable<ReviewVM['requester']>) {
  return (
    <View style={styles.requester}>
      <Avatar initials={initials} person={person} size={56} radius={28} />
      <View style={styles.words}>
        <Text variant="heading" style={styles.name}>
          {name}
        </Text>
        {meta ? (
          <Text variant="meta" style={styles.quiet}>
            {meta}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

function ReviewNoteLine({ text }: { text: string }) {
  return (
    <View style={styles.noteLine}>
      <LeaveIcon name="doc" size={18} color={tokens.textColors.secondary} />
      <Text variant="meta" style={styles.noteText}>
        {text}
      </Text>
    </View>
  );
}

function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <View>
      <GroupLabel label={title} />
      <Card>{children}</Card>
    </View>
  );
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  body: { gap: 12 },
  card: { gap: 12, padding: 14 },
  requester: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1, gap: 2 },
  name: { fontSize: 18, color: primary },
  quiet: { color: secondary },
  quote: { paddingHorizontal: 12, paddingTop: 4, paddingBottom: 12 },
  noteLine: { flexDirection: 'row', gap: 8 },
  noteText: { flex: 1, color: secondary },
});
