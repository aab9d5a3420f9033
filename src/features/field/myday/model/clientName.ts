/*
 * Gives a client's display name in a language, or a dash without one.
 */
import { clientDisplayName } from '../../kit/clientWords';

interface Named {
  readonly name: string | null;
  readonly arabic_name: string | null;
}

export const clientName = (client: Named, lang: string): string => clientDisplayName(client, lang) || '—';
