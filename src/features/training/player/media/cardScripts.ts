import { isRecord } from '@/core/feature/parse';
import { parseJson } from '@/core/storage/vault';

import type { CardPage } from '../model/cardPage';

export type PageMessage = { readonly type: 'card_done' } | { readonly type: 'swipe'; readonly dx: number };

const MAX_MESSAGE = 2000;

/** What the page says to the app; null for anything that it has no say in. */
export function parsePageMessage(data: unknown): PageMessage | null {
  if (typeof data !== 'string' || data.length > MAX_MESSAGE) return null;
  const message = parseJson(data);
  if (!isRecord(message)) return null;
  const { type, dx } = message;
  if (type === 'card_done') return { type };
  return type === 'swipe' && typeof dx === 'number' && Number.isFinite(dx) ? { type, dx } : null;
}

/** Pictures and styles of the page's own storage, and nothing else. */
export const allowNavigation = (url: string, origin: string): boolean =>
  url === 'about:blank' || url.startsWith(`${origin}/storage/v1/object/public/brand-assets/`);

const langScript = (lang: string): string => `window.__CARD_LANG = ${JSON.stringify(lang)}; true;`;

/** A card's swipes end in the page, which passes them on. Where it has gestures of its own ("touch-action") it keeps them. */
const SWIPE_BRIDGE = `(function () {
  var start = null;
  function isFree(element) {
    for (; element && element.nodeType === 1; element = element.parentElement)
      if (getComputedStyle(element).touchAction === 'none') return false;
    return true;
  }
  var options = { capture: true, passive: true };
  document.addEventListener('touchstart', function (event) {
    var touch = event.touches[0];
    start = event.touches.length === 1 && isFree(event.target) ? { x: touch.clientX, y: touch.clientY } : null;
  }, options);
  document.addEventListener('touchend', function (event) {
    var from = start, touch = event.changedTouches[0];
    start = null;
    if (!from || !touch) return;
    var dx = touch.clientX - from.x, dy = touch.clientY - from.y;
    if (Math.abs(dx) > 60 && Math.abs(dx) > 1.5 * Math.abs(dy) && window.ReactNativeWebView)
      window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'swipe', dx: dx }));
  }, options);
})(); true;`;

const NO_SELECT = `(function () {
  var fields = 'input, textarea, [contenteditable]:not([contenteditable="false"])';
  var style = document.createElement('style');
  style.textContent =
    '*, *::before, *::after { -webkit-user-select: none !important; user-select: none !important;' +
    ' -webkit-touch-callout: none !important; -webkit-tap-highlight-color: transparent !important }' +
    ' input, textarea, [contenteditable]:not([contenteditable="false"]), [contenteditable]:not([contenteditable="false"]) *' +
    ' { -webkit-user-select: text !important; user-select: text !important }';
  (document.head || document.documentElement).appendChild(style);
  document.addEventListener('selectstart', function (event) {
    var element = event.target.nodeType === 3 ? event.target.parentElement : event.target;
    if (!element || !element.closest || !element.closest(fields)) event.preventDefault();
  }, true);
})(); true;`;

const HEAD = /<head(?:\s[^>]*)?>/i;
const BEFORE_HEAD = /^\s*(?:<!doctype[^>]*>)?\s*(?:<html(?:\s[^>]*)?>)?/i;

/** The page's text with our scripts before its own. A browser's frame knows no base address, so that is written too. */
export function withCardScripts(html: string, { base, lang }: Pick<CardPage, 'base' | 'lang'>): string {
  const scripts = [langScript(lang), SWIPE_BRIDGE, NO_SELECT].map((script) => `<script>${script}</script>`).join('');
  const ours = `<base href="${base}">${scripts}`;
  // by functions: in a replacement text "$&" would mean something
  if (HEAD.test(html)) return html.replace(HEAD, (head) => head + ours);
  return html.replace(BEFORE_HEAD, (start) => `${start}<head>${ours}</head>`);
}
