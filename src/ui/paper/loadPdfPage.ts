import { packaged as phoneFiles } from '@/platform/packaged/packaged';
import type { Packaged } from '@/platform/packaged/port';
import { LOCKED_PAGE } from '@/platform/web-view/lockedPage';
import type { PageProps } from '@/platform/web-view/port';

import { buildPdfPage } from './buildPdfPage';

export function createLoadPage(packaged: Pick<Packaged, 'text'>): () => Promise<string> {
  let page: Promise<string> | null = null;

  async function build(): Promise<string> {
    const [lib, worker] = await Promise.all([packaged.text('pdf-renderer'), packaged.text('pdf-worker')]);
    return buildPdfPage({ lib, worker });
  }
  return () =>
    (page ??= build().catch((error: unknown) => {
      page = null; // the next viewer tries again
      throw error;
    }));
}

/** The viewer's page, built once for all documents. */
export const loadPage = createLoadPage(phoneFiles);

/** The page stays where it is, whatever a document links to. */
export const hardenedWebViewProps = ({ html }: { html: string }): Omit<PageProps, 'ref'> => ({
  ...LOCKED_PAGE,
  source: { html, baseUrl: 'about:blank' },
  onShouldStartLoadWithRequest: ({ url }) => url === 'about:blank',
});
