import { CARDEVA, GASTERA } from '../people';
import { type Pair, words } from './course';

const topic = ([ar, en]: Pair, brand: string | null = null) => ({ label: words([ar, en]), brand });

/** What questions are about, and the brand whose knowledge they measure. */
export const TOPICS = new Map([
  ['side_effects', topic(['الأعراض الجانبية', 'Side effects'])],
  ['storage', topic(['الخزن', 'Storage'])],
  ['reporting', topic(['التبليغ', 'Reporting'])],
  ['cardeva_dose', topic(['جرعات كارديفا', 'Cardeva doses'], CARDEVA.id)],
  ['cardeva_patients', topic(['مرضى كارديفا', 'Cardeva patients'], CARDEVA.id)],
  ['gastera_dose', topic(['جرعات غاستيرا', 'Gastera doses'], GASTERA.id)],
  ['objections', topic(['الاعتراضات', 'Objections'])],
  ['campaigns', topic(['الحملات', 'Campaigns'])],
]);
