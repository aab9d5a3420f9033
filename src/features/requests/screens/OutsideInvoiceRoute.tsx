import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { InvoiceScreen } from './InvoiceScreen';

/** "/requests/outside-invoice?edit=<row>" opens an invoice that is still on the phone. */
export function OutsideInvoiceRoute() {
  const edit = textOf(useLocalSearchParams()['edit']);
  return <InvoiceScreen key={edit} edit={edit} />;
}
