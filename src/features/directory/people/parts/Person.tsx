/*
 * Lays out a colleague's page: picture, name, title and team on top, then the ways to reach them.
 * Each contact is drawn twice from the same entry, once as a button that opens it and once as a
 * row that shows and copies it. Nothing is opened or copied here; both taps go to the caller with
 * the contact.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Avatar } from '@/ui/people/Avatar';
import { StateCard } from '@/ui/status/StateCard';
import { TextPill } from '@/ui/status/TextPill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { FLAT_PILL } from '@/ui/theme/tones';

import type { Contact, PersonVM } from '../model/personVM';

/**
 * photo is the picture from the offline library, or null; the Avatar gets it ahead of vm.photoUrl.
 * The callbacks pass the whole contact because the caller also needs the message to show
 * afterwards.
 */
interface Props {
  vm: PersonVM;
  photo: string | null;
  onOpen: (contact: Contact) => void;
  onCopy: (contact: Contact) => void;
}

/**
 * noContact is null exactly when there is at least one contact, so the page shows either the card
 * or the buttons and rows. With a phone number and an email address there are two buttons, two
 * rows and one divider, since the divider is skipped before the first row.
 */
export function Person({ vm, photo, onOpen, onCopy }: Props) {
  return (
    <>
      <View style={styles.who}>
        <Avatar
          uris={[photo, vm.photoUrl]}
          person={vm.avatar}
          initials={vm.initials}
          size={96}
          radius={32}
          a11y={vm.photoA11y}
        />
        <Text variant="title" accessibilityRole="header" style={styles.name}>
          {vm.name}
        </Text>
        {vm.title && (
          <Text variant="body" style={styles.job}>
            {vm.title}
          </Text>
        )}
        {vm.team && <TextPill text={vm.team} {...FLAT_PILL.stone} style={styles.team} />}
      </View>
      {vm.noContact ? (
        <StateCard icon="phone" {...vm.noContact} />
      ) : (
        <>
          <View style={styles.actions}>
            {vm.contacts.map((contact) => (
              <Press
                key={contact.kind}
                accessibilityLabel={contact.buttonA11y}
                dim={0.7}
                onPress={() => onOpen(contact)}
                style={styles.action}
              >
                <PulseIcon name={contact.icon} size={22} color={blueInk} />
                <Text variant="label" weight="semibold" narrow style={styles.actionText}>
                  {contact.button}
                </Text>
              </Press>
            ))}
          </View>
          <SectionTitle title={vm.contactTitle} />
          <PulseCard>
            {vm.contacts.map((contact, at) => (
              <Fragment key={contact.kind}>
                {at > 0 && <Divider inset={16} />}
                <ContactRow contact={contact} onCopy={() => onCopy(contact)} />
              </Fragment>
            ))}
          </PulseCard>
          <Text variant="caption" style={styles.note}>
            {vm.note}
          </Text>
        </>
      )}
    </>
  );
}

/**
 * The label and the value form one accessible element, read out as rowA11y. The copy button stays
 * outside it, as it could not be reached on its own from within. isolateNumber touches only the
 * text on screen; copying takes contact.value as it is.
 */
const ContactRow = ({ contact, onCopy }: { contact: Contact; onCopy: () => void }) => (
  <View style={styles.row}>
    <View accessible accessibilityLabel={contact.rowA11y} style={styles.words}>
      <Text variant="caption" style={styles.label}>
        {contact.label}
      </Text>
      <Text variant="label" weight="semibold" style={styles.value}>
        {isolateNumber(contact.value)}
      </Text>
    </View>
    <RoundIcon icon="copy" accessibilityLabel={contact.copy} onPress={onCopy} />
  </View>
);

/**
 * Has to stand above the styles, which read these colours as the module loads. The components
 * further up read them only when they are drawn.
 */
const { primary, secondary, blueInk } = tokens.textColors;

/**
 * flex: 1 in action shares the width evenly among one, two or three buttons, and in words it
 * pushes the copy button to the end of the row. Paddings use start and end, so they follow the
 * reading direction.
 */
const styles = StyleSheet.create({
  who: { alignItems: 'center', gap: 4, paddingBottom: 20 },
  name: { color: primary, textAlign: 'center', marginTop: 8 },
  job: { color: secondary, textAlign: 'center' },
  team: { alignSelf: 'center', marginTop: 4 },
  actions: { flexDirection: 'row', gap: 10 },
  action: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 12,
    borderRadius: 18,
    backgroundColor: tokens.tone.trust.bg,
  },
  actionText: { color: blueInk },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10, paddingStart: 16, paddingEnd: 10 },
  words: { flex: 1 },
  label: { color: secondary },
  value: { color: primary },
  note: { color: secondary, paddingTop: 12, textAlign: 'center' },
});
