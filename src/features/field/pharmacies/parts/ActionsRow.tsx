/*
 * Draws the ways to contact a pharmacy as a row of equal buttons. ActionsRow puts the phone number
 * and the reason for what is missing beneath them, while ActionButtons gives the bare buttons to
 * callers that lay out their own row. Whether an action has a url decides everything about its
 * button: ink, background, press and spoken label. A press hands the whole action to openAction.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { NoteBox } from '@/ui/read/cells/NoteBox';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ActionsCard, PharmacyAction } from '../model/pharmacyItem';
import { look } from './look';
import { openAction } from './openAction';

/**
 * Keyed by action id, so a new id in PharmacyAction needs an icon here before ActionButton can
 * look it up.
 */
const ICONS = { call: 'phone', whatsapp: 'chat', directions: 'arrow' } as const;

/** The buttons alone. One that is off says why. */
export const ActionButtons = ({ actions, why }: Pick<ActionsCard, 'actions' | 'why'>) =>
  actions.map((action) => <ActionButton key={action.id} action={action} why={why} />);

function ActionButton({ action, why }: { action: PharmacyAction; why: string | null }) {
  const { id, label, url } = action;
  const ink = url ? textColors.primary : textColors.secondary;
  return (
    <Press
      accessibilityLabel={url ? label : joinA11y(label, why)}
      disabled={!url}
      dim={0.7}
      onPress={() => openAction(action)}
      style={url ? styles.button : styles.off}
    >
      <LeaveIcon name={ICONS[id]} size={20} color={ink} />
      <Text variant="caption" weight="semibold" numberOfLines={1} narrow style={{ color: ink }}>
        {label}
      </Text>
    </Press>
  );
}

/** Ways to reach a pharmacy, with its number and what the directory lacks. */
export const ActionsRow = ({ actions, phone, why }: ActionsCard) => (
  <View style={styles.block}>
    <View style={styles.row}>
      <ActionButtons actions={actions} why={why} />
    </View>
    {phone && (
      <Text variant="meta" style={look.soft}>
        {phone}
      </Text>
    )}
    {why && <NoteBox icon="info" text={why} />}
  </View>
);

/**
 * The components above read these constants only when they render, after the module has run to its
 * end, so standing below them is fine.
 */
const { textColors, surfaces, flatShadow } = tokens;
/**
 * Shared by both looks of a button. The off style spreads it and then sets boxShadow to undefined,
 * which drops the shadow the spread brought in.
 */
const button = {
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  gap: 4,
  minHeight: 60,
  padding: 8,
  borderRadius: 16,
  backgroundColor: surfaces.card,
  boxShadow: flatShadow.hair,
} as const;
const styles = StyleSheet.create({
  block: { gap: 10 },
  row: { flexDirection: 'row', gap: 8 },
  button,
  off: { ...button, backgroundColor: surfaces.sunken, boxShadow: undefined },
});
