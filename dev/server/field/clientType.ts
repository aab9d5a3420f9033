import type { Client } from '../company/records';

/** The coarser word that lists and visits have for a client's kind. */
export const clientTypeOf = ({ kind }: Client): string =>
  kind === 'doctor' || kind === 'pharmacy' ? kind : kind === 'beauty_center' ? 'clinic' : 'other';
