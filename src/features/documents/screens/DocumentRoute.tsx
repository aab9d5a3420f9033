import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from 'react-i18next';

import { textOf } from '@/core/feature/parse';

import { loadSignedDocumentPdf } from '../loadDocument';
import { DocumentScreen } from './DocumentScreen';

/** "/owner/document/<id>?title=…" */
export function DocumentRoute() {
  const { t } = useTranslation();
  const params = useLocalSearchParams();
  const id = textOf(params['id']) ?? '';
  const title = textOf(params['title']) || t('owner.signed_document');
  return <DocumentScreen key={id} title={title} load={() => loadSignedDocumentPdf(id)} />;
}
