/*
 * Builds everything the page of one colleague shows, with texts already in the reader's language.
 * The contacts come from one table that pairs each kind with its link, icon and text keys, so the
 * buttons, the rows and the messages after a tap all draw on the same entry.
 */
import { initials, pick, run } from '@/core/format/names';
import { chatLink } from '@/core/format/phoneLinks';
import type { ViewContext } from '@/core/format/viewContext';

import type { DirectoryPerson } from '../../colleagues';

/** Left as they are, these signs would let an address add recipients or a text to the mail. */
const mailHref = (address: string): string => `mailto:${address.replace(/[%?&#]/g, encodeURIComponent)}`;

const NUMBER = { copy: 'card.copy_number', copied: 'card.number_copied' } as const;

/**
 * The order here is the order on the page. Each kind must also be a field of DirectoryPerson,
 * because personVM reads the value with person[kind].
 */
const CONTACTS = [
  {
    kind: 'phone',
    icon: 'phone',
    // Needs no escaping: parsing lets through only a plus and 8 to 15 digits.
    href: (number: string) => `tel:${number}`,
    button: 'card.call',
    buttonA11y: 'card.call_work_phone_a11y',
    label: 'card.work_phone',
    noApp: 'card.cant_call_on_this_phone',
    ...NUMBER,
  },
  {
    kind: 'whatsapp',
    icon: 'chat',
    href: (number: string) => chatLink(number),
    button: 'card.whatsapp',
    buttonA11y: 'card.whatsapp_name_a11y',
    label: 'card.whatsapp',
    noApp: null,
    ...NUMBER,
  },
  {
    kind: 'email',
    icon: 'mail',
    href: mailHref,
    button: 'card.email',
    buttonA11y: 'card.email_name_a11y',
    label: 'card.work_email',
    noApp: 'card.no_email_app',
    copy: 'card.copy_email_address',
    copied: 'card.email_address_copied',
  },
] as const;

export function personVM({ t, lang }: ViewContext, person: DirectoryPerson) {
  const name = pick(person.name, lang);
  // An empty array makes flatMap skip a kind without a value. Somebody with only an email address
  // gets one contact, and somebody with none gets the noContact texts instead.
  const contacts = CONTACTS.flatMap(({ kind, icon, href, ...keys }) => {
    const value = person[kind];
    if (!value) return [];
    const label = t(keys.label);
    return {
      kind,
      icon,
      label,
      value,
      href: href(value),
      button: t(keys.button),
      buttonA11y: t(keys.buttonA11y, { name }),
      rowA11y: t('card.contact_row_a11y', { label, value }),
      copy: t(keys.copy),
      copied: t(keys.copied),
      noApp: keys.noApp && t(keys.noApp),
    };
  });
  return {
    name: run(person.name, lang),
    initials: initials(person.name, lang),
    photoUrl: person.photoUrl,
    avatar: { id: person.id, photo_v: person.photoV },
    photoA11y: t('card.photo_of_name_a11y', { name }),
    title: pick(person.jobTitle, lang) || null,
    team: pick(person.team, lang) || null,
    contacts,
    contactTitle: t('card.work_contact'),
    note: t('card.work_contacts_only_never_personal'),
    noContact:
      contacts.length > 0 ? null : { title: t('card.no_work_contact_yet'), body: t('card.no_work_contact_on_file') },
  };
}

/**
 * Both types are derived from the function, so a field added to its result reaches the parts
 * without a second declaration.
 */
export type PersonVM = ReturnType<typeof personVM>;
export type Contact = PersonVM['contacts'][number];
