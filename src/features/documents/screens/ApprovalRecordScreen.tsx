/*
 * Turns the route's parameters into a DocumentScreen that loads the approval record.
 */
import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { useT } from '@/core/lang/useT';

import { loadApprovalRecordPdf } from '../data/loadDocument';
import { DocumentScreen } from './DocumentScreen';

/** "/requests/record/<kind>/<id>" */
export function ApprovalRecordScreen() {
  const t = useT();
  const params = useLocalSearchParams();
  // Anything but 'leave', even a missing kind, counts as a claim.
  const kind = params['kind'] === 'leave' ? 'leave' : 'claim';
  const id = textOf(params['id']) ?? '';
  const title = t('services.approval_record_title');
  // DocumentScreen loads on mount only, so the key remounts it for another record.
  return <DocumentScreen key={`${kind}:${id}`} title={title} load={() => loadApprovalRecordPdf(kind, id)} />;
}
