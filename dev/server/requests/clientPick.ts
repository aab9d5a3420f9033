import { signedIn } from '../http/route';

const CLIENTS = [
  { client_id: 'c-21', name: 'صيدلية النور', area: 'الكرادة', over_warning: false },
  { client_id: 'c-22', name: 'صيدلية دجلة', area: 'المنصور', over_warning: true },
  { client_id: 'c-23', name: 'د. مها الراوي', area: 'الحارثية', over_warning: false },
  { client_id: 'c-24', name: 'Al Shifa Pharmacy', area: null, over_warning: false },
];

export const isClient = (id: string): boolean => CLIENTS.some(({ client_id: known }) => known === id);

/** The clients of the representatives, for forms that name one. */
export const clientPickRoute = signedIn('GET', '/field/client-pick', ({ query }) => {
  const words = (query.get('q') ?? '').trim().toLowerCase();
  return { body: { items: CLIENTS.filter(({ name }) => name.toLowerCase().includes(words)) } };
});
