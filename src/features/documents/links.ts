/** What has an approval record. */
export type RecordKind = 'leave' | 'claim';

/** A document that the owner has signed. `title` stands above it until it is loaded. */
export const documentPath = (id: string, title: string): string =>
  `/owner/document/${encodeURIComponent(id)}?title=${encodeURIComponent(title)}`;

/** Who approved a request that has no signed document, and when. */
export const approvalRecordPath = (kind: RecordKind, requestId: string): string =>
  `/requests/record/${kind}/${encodeURIComponent(requestId)}`;
