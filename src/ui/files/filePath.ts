import { pathOf, withQuery } from '@/core/net/paths';

/** Where a file of the server is opened. */
export const filePath = (id: string, title?: string): string =>
  withQuery(pathOf('/file', id), { title: title || null });
