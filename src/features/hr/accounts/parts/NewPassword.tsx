import { StyleSheet, View } from 'react-native';

import { openLink } from '@/platform/links/openLink';
import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/looks/glass/Card';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

import { credentialsLink, type Occasion } from '../model/credentialsMessage';
import { AdminFrame, AdminScroll } from './AdminFrame';
import { Say } from './Say';

interface Props {
  occasion: Occasion;
  person: { readonly full_name: string; readonly username: string };
  phone: string | null;
  /** Null when the answer came without one. */
  password: string | null;
  onDone: () => void;
}

const TEXTS = {
  reset: {
    title: 'Password reset',
    head: 'New temporary password',
    note: '⚠ Shown only once. Their old password no longer works.',
  },
  created: { title: 'User created', head: 'Temporary password', note: '⚠ Shown only once.' },
} as const;

/** The only place that ever shows the password: it goes with the screen. */
export function NewPassword({ occasion, person, phone, password, onDone }: Props) {
  const { title, head, note } = TEXTS[occasion];
  return (
    <AdminFrame title={title} onBack={onDone}>
      <AdminScroll>
        <Card className="flex-row items-center gap-3">
          <View className="h-11 w-11 items-center justify-center rounded-full bg-amber-100">
            <GlassIcon name="key-outline" size={20} color={GX.tint.amber.fg} />
          </View>
          <View style={styles.words}>
            <Say variant="body" weight="semibold">
              {person.full_name}
            </Say>
            <Say variant="caption" style={styles.muted}>{`@${person.username}`}</Say>
          </View>
        </Card>
        <Card className="gap-2">
          <Say variant="caption" weight="semibold" style={styles.muted}>
            {head}
          </Say>
          {password ? (
            <Say selectable style={styles.password}>
              {password}
            </Say>
          ) : (
            <Say role="alert">The password did not arrive. Open the user and reset it.</Say>
          )}
          {password && <Say variant="caption">{note}</Say>}
        </Card>
        <Press
          accessibilityLabel="Send via WhatsApp"
          dim={0.8}
          onPress={() => void openLink(credentialsLink(occasion, person, phone))}
          style={styles.share}
        >
          <GlassIcon name="logo-whatsapp" size={18} color="#FFFFFF" />
          <Say weight="semibold" style={styles.shareLabel}>
            Send via WhatsApp
          </Say>
        </Press>
        <GlassCta dark label="Done" onPress={onDone} />
      </AdminScroll>
    </AdminFrame>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1 },
  muted: { color: GX.label2 },
  password: { fontFamily: 'monospace', fontSize: 22, lineHeight: 32 },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 54,
    borderRadius: GX.r.cta,
    backgroundColor: GX.tint.green.fg,
  },
  shareLabel: { color: '#FFFFFF' },
});
