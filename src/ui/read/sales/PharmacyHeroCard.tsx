/*
 * Draws how a pharmacy stands from a finished PharmacyPage: a heading with a status chip, the time
 * since the last order, the usual rhythm, then either contact buttons or a line in their place.
 * Pressing a button hands the whole Contact back through onContact; the card itself opens nothing.
 * The button styles are built once, when the module loads, and ContactButton picks one by kind.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import type { PaceTone } from '@/ui/chart/chartColors';
import { StatusChip } from '@/ui/chart/StatusChip';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { HeroHead } from './HeroHead';

export interface PharmacyPage {
  readonly status: { readonly label: string; readonly tone: PaceTone } | null;
  /** How long ago the last order was. */
  readonly days: string | null;
  /**
   * Turns the days red; without days it has no effect.
   */
  readonly late: boolean;
  /** How often it usually orders. */
  readonly rhythm: string | null;
  readonly contacts: readonly Contact[];
  /** In place of the contacts. */
  readonly noPhone: string | null;
}

export interface Contact {
  readonly kind: 'phone' | 'whatsapp';
  readonly label: string;
  /**
   * Also the React key of the button, so it must be unique among the contacts.
   */
  readonly href: string;
}

interface Props {
  vm: PharmacyPage;
  lastOrderLabel: string | null;
  onContact: (contact: Contact) => void;
}

/** Whether a pharmacy still orders, and how to reach it. */
export function PharmacyHeroCard({ vm, lastOrderLabel, onContact }: Props) {
  const { status, days, late, rhythm, contacts, noPhone } = vm;
  // Texts are tested with a ternary, because an empty string let through by && would land in a
  // View outside a Text, which React Native rejects. The length is compared with 0 for the same
  // reason. An object or null, such as status, may use &&.
  return (
    <PulseCard style={styles.card}>
      <HeroHead title={lastOrderLabel}>{status && <StatusChip {...status} />}</HeroHead>
      {days ? (
        <Figure size={24} color={late ? textColors.redInk : textColors.primary}>
          {days}
        </Figure>
      ) : null}
      {rhythm ? (
        <Text variant="meta" style={styles.quiet}>
          {rhythm}
        </Text>
      ) : null}
      {contacts.length > 0 && (
        <View style={styles.contacts}>
          {contacts.map((contact) => (
            <ContactButton key={contact.href} contact={contact} onPress={() => onContact(contact)} />
          ))}
        </View>
      )}
      {contacts.length === 0 && noPhone ? (
        <Text variant="meta" style={styles.quiet}>
          {noPhone}
        </Text>
      ) : null}
    </PulseCard>
  );
}

function ContactButton({ contact: { kind, label }, onPress }: { contact: Contact; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress} style={buttonStyle[kind]}>
      <LeaveIcon name={kind === 'phone' ? 'phone' : 'chat'} size={18} color={textColors.onFill} />
      <Text variant="label" numberOfLines={1} style={styles.contact}>
        {label}
      </Text>
    </Pressable>
  );
}

const { textColors, surfaces } = tokens;
/**
 * With flex: 1, two buttons share the line equally; the radius of 24 is half the least height of
 * 48, so the ends are round.
 */
const button = {
  flex: 1,
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 8,
  minHeight: 48,
  paddingHorizontal: 12,
  borderRadius: 24,
} as const;
const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  quiet: { color: textColors.secondary },
  contacts: { flexDirection: 'row', gap: 10, marginTop: 6 },
  phone: { ...button, backgroundColor: surfaces.trust },
  whatsapp: { ...button, backgroundColor: surfaces.success },
  contact: { flexShrink: 1, color: textColors.onFill },
});
const buttonStyle = { phone: pressDim(0.7, styles.phone), whatsapp: pressDim(0.7, styles.whatsapp) };
