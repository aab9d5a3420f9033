import { pathOf, withQuery } from '@/core/net/paths';

/** What has an approval record. */
export type RecordKind = 'leave' | 'claim';

/** A document that the owner has signed. `title` stands above it until it is loaded. */
export const documentPath = (id: string, title: string): string => withQuery(pathOf('/owner/document', id), { title });

/** Who approved a request that has no signed document, and when. */
export const approvalRecordPath = (kind: RecordKind, requestId: string): string =>
  pathOf('/requests/record', kind, requestId);

/** Where the signer keeps the signature that papers carry. */
export const SIGNATURE_PATH = '/owner/signature';
