/*
 * Opens a signed document from the route's id, remounting DocumentScreen when the id changes.
 */
import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { useT } from '@/core/lang/useT';

import { loadSignedDocumentPdf } from '../data/loadDocument';
import { DocumentScreen } from './DocumentScreen';

/** "/owner/document/<id>?title=…" */
export function DocumentRoute() {
  const t = useT();
  const params = useLocalSearchParams();
  const id = textOf(params['id']) ?? '';
  // With || an empty title falls back to the general one too, which ?? would let through.
  const title = textOf(params['title']) || t('owner.signed_document');
  return <DocumentScreen key={id} title={title} load={() => loadSignedDocumentPdf(id)} />;
}
