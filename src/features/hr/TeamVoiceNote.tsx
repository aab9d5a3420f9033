import { StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { VoiceNotePlayer } from '@/ui/voice/VoiceNotePlayer';

import { fetchVoiceUrl } from './team-report/report';

/** What the manager has said about a team request. */
export const TeamVoiceNote = ({ ctx, requestId }: { ctx: ViewContext; requestId: string }) => (
  <View style={styles.note}>
    <Text variant="label" style={styles.label}>
      {tx(ctx, 'team_request.voice_note')}
    </Text>
    <VoiceNotePlayer key={requestId} ctx={ctx} resolveUrl={() => fetchVoiceUrl(requestId)} />
  </View>
);

const styles = StyleSheet.create({
  note: { gap: 6 },
  label: { marginHorizontal: 6, color: tokens.textColors.secondary },
});
