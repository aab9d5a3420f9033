import { isolate } from '@/core/format/bidi';
import { chatLink } from '@/core/format/phoneLinks';
import type { ViewContext } from '@/core/format/viewContext';

import type { PharmacyRow } from '../data/pharmacyRecords';
import type { ActionsCard } from './pharmacyItem';

const hasDigits = (text: string | null): text is string => /\d/.test(text ?? '');

/** The ways to reach a pharmacy. The directory holds international numbers. */
export function pharmacyActions(
  ctx: ViewContext,
  pharmacy: Pick<PharmacyRow, 'phone' | 'whatsapp'> & Partial<Pick<PharmacyRow, 'location'>>,
): ActionsCard {
  const { t } = ctx;
  const location = pharmacy.location ?? null;
  const phone = hasDigits(pharmacy.phone) ? pharmacy.phone : null;
  const chat = hasDigits(pharmacy.whatsapp) ? pharmacy.whatsapp : phone;
  const missing = phone ? 'field.no_exact_location' : 'field.no_phone_in_directory';
  const why = phone || location ? missing : 'field.the_directory_has_no_phone_number';
  return {
    actions: [
      {
        id: 'call',
        label: t(phone ? 'field.call' : 'field.no_phone'),
        url: phone && `tel:+${phone.replace(/\D/g, '')}`,
      },
      { id: 'whatsapp', label: t(chat ? 'field.whatsapp' : 'field.no_whatsapp'), url: chat && chatLink(chat) },
      {
        id: 'directions',
        label: t(location ? 'field.directions' : 'field.no_location'),
        url: location && `geo:${location.lat},${location.lng}`,
      },
    ],
    phone: phone && isolate(phone),
    why: phone && location ? null : t(why),
  };
}
