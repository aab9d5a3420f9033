import { clock } from '@/platform/clock/clock';

const LOAD_TIMEOUT_MS = 15_000;
/** The longest page that is drawn, in characters. */
const MAX_PAGE_LENGTH = 600_000;

/** For as long as the app runs, by address: each language has its own. */
const pages = new Map<string, string>();

/** The text of a card's page, without any token. Fails when it does not come in good time, or is no page. */
export async function fetchCardHtml(
  url: string,
  fetcher: (url: string, request: RequestInit) => Promise<Response> = fetch,
  timeoutMs = LOAD_TIMEOUT_MS,
): Promise<string> {
  const known = pages.get(url);
  if (known !== undefined) return known;
  const abort = new AbortController();
  const cancel = clock.after(timeoutMs, () => abort.abort());
  try {
    const answer = await fetcher(url, { headers: { accept: 'text/html,text/plain,*/*' }, signal: abort.signal });
    if (!answer.ok) throw new Error(`card page ${answer.status}`);
    const html = await answer.text();
    if (!html || html.length > MAX_PAGE_LENGTH) throw new Error('card page size');
    pages.set(url, html);
    return html;
  } finally {
    cancel();
  }
}
