import { foldDigits } from '@/core/session/sign-in/signInInput';

const LOCAL_NUMBER = /^0\d*$/;
const GROUPS = /^(\d{4})(?=\d)(\d{3}(?=\d))?/;

/** A phone number to read: 0770 100 0103. Numbers written in another way stay as they are. */
export function groupPhoneDisplay(text: string): string {
  const folded = foldDigits(text);
  if (!LOCAL_NUMBER.test(folded)) return folded;
  return folded.replace(GROUPS, (_, first: string, second?: string) => (second ? `${first} ${second} ` : `${first} `));
}

/** The groups would jump about under the fingers. */
export const phoneFieldValue = (text: string, editing: boolean): string =>
  editing ? foldDigits(text) : groupPhoneDisplay(text);
