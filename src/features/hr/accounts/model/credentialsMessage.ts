import { chatLink, phoneLinks } from '@/core/format/phoneLinks';

interface Person {
  readonly full_name: string;
  readonly username: string;
}

const NEWS = {
  reset: 'Your Tarvo password has been reset.',
  created: 'Your Tarvo account is ready.',
} as const;
export type Occasion = keyof typeof NEWS;

/** The password is passed on in person. */
const credentialsMessage = (occasion: Occasion, { full_name: name, username }: Person): string =>
  [
    `Hi ${name},`,
    '',
    NEWS[occasion],
    `Username: ${username}`,
    '',
    'Open the app and change your password on first login.',
  ].join('\n');

/** To the typed number, or for the administrator to pick a chat when its country cannot be told. */
export const credentialsLink = (occasion: Occasion, person: Person, phone: string | null): string =>
  chatLink(phoneLinks(phone).e164, credentialsMessage(occasion, person));
