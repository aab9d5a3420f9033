import { scriptJson } from './html';

interface Renderer {
  /** The texts of the renderer's module and of the one for its worker. */
  readonly lib: string;
  readonly worker: string;
}

/** Nothing is fetched: what the page needs is in it, and a document must not call out either. */
const POLICY =
  "default-src 'none'; script-src 'unsafe-inline' 'wasm-unsafe-eval' blob:; worker-src blob:; " +
  "style-src 'unsafe-inline'; img-src blob: data:; font-src blob: data:";

const STYLE = `
html,body{margin:0;background:transparent}
main{padding:12px 10px;-webkit-tap-highlight-color:transparent}
.page{position:relative;margin:0 auto 12px;background:#fff;border-radius:3px;box-shadow:0 1px 4px rgba(64,44,20,.22)}
canvas{position:absolute;top:0;left:0;width:100%;height:100%}
main:empty::after{content:'';position:fixed;inset:0;margin:auto;width:20px;height:20px;border:2px solid #54555B;
  border-top-color:transparent;border-radius:50%;animation:turn 1s linear infinite}
@keyframes turn{to{transform:rotate(1turn)}}`;

/**
 * Old phones run it too, so it keeps to what browsers knew in 2020. A page is drawn while it is near the screen; far from
 * it its pixels are given back, or a long document would fill a cheap phone's memory.
 */
const SCRIPT = `
const post = (message) => window.ReactNativeWebView.postMessage(JSON.stringify(message));
const fail = (code) => post({ type: 'error', code });
const addressOf = (text) => URL.createObjectURL(new Blob([text], { type: 'text/javascript' }));
const MAX_PIXELS = 4e6;
let pdfjs;
let pdf;
let shown = 0;
const sheets = [];

function bytesOf(base64) {
  const text = atob(base64);
  const bytes = new Uint8Array(text.length);
  for (let i = 0; i < text.length; i++) bytes[i] = text.charCodeAt(i);
  return bytes;
}

async function load(base64) {
  try {
    const data = bytesOf(base64);
    pdf = await pdfjs.getDocument({ data, isEvalSupported: false, useSystemFonts: true }).promise;
  } catch (error) {
    return fail(error && error.name === 'PasswordException' ? 'password' : 'load_failed');
  }
  if (pdf.numPages === 0) return fail('empty');
  try {
    await layOut();
  } catch (error) {
    fail('render_failed');
  }
}

const shape = (box, { width, height }) => {
  box.style.paddingTop = 100 * height / width + '%';
};

async function layOut() {
  const first = (await pdf.getPage(1)).getViewport({ scale: 1 });
  const near = new IntersectionObserver(onNear, { rootMargin: '60% 0px' });
  const main = document.querySelector('main');
  for (let n = 1; n <= pdf.numPages; n++) {
    const box = document.createElement('div');
    box.className = 'page';
    shape(box, first);
    main.append(box);
    sheets.push({ n, box, canvas: null, task: null, drawn: false });
    near.observe(box);
  }
}

function onNear(entries) {
  for (const { target, isIntersecting } of entries) {
    const sheet = sheets.find(({ box }) => box === target);
    if (isIntersecting) draw(sheet).catch(() => fail('render_failed'));
    else clear(sheet);
  }
}

async function draw(sheet) {
  if (sheet.canvas) return;
  const canvas = (sheet.canvas = document.createElement('canvas'));
  const page = await pdf.getPage(sheet.n);
  if (sheet.canvas !== canvas) return;
  const size = page.getViewport({ scale: 1 });
  const { box } = sheet;
  shape(box, size);
  // half as fine again as the screen, for a closer look
  const wanted = box.clientWidth * (window.devicePixelRatio || 1) * 1.5 / size.width;
  const viewport = page.getViewport({ scale: Math.min(wanted, Math.sqrt(MAX_PIXELS / size.width / size.height)) });
  canvas.width = Math.ceil(viewport.width);
  canvas.height = Math.ceil(viewport.height);
  box.append(canvas);
  sheet.task = page.render({ canvasContext: canvas.getContext('2d'), viewport });
  try {
    await sheet.task.promise;
  } catch (error) {
    if (error && error.name === 'RenderingCancelledException') return;
    throw error;
  }
  sheet.drawn = true;
  tellPage();
}

function clear(sheet) {
  if (!sheet.canvas) return;
  if (sheet.task) sheet.task.cancel();
  sheet.canvas.width = sheet.canvas.height = 0;
  sheet.canvas.remove();
  Object.assign(sheet, { canvas: null, task: null, drawn: false });
}

/** The page in the middle of the screen, as soon as it can be read. */
function tellPage() {
  const middle = window.innerHeight / 2;
  const sheet = sheets.find(({ box }) => box.getBoundingClientRect().bottom >= middle) || sheets[sheets.length - 1];
  if (!sheet || !sheet.drawn || sheet.n === shown) return;
  shown = sheet.n;
  post({ type: 'rendered', n: shown, of: sheets.length });
}

let quietUntil = 0;
addEventListener('scroll', () => {
  tellPage();
  if (Date.now() < quietUntil) return;
  quietUntil = Date.now() + 250;
  post({ type: 'scroll' });
}, { passive: true });
addEventListener('click', () => post({ type: 'tap' }));

let taken = false;
function hear({ data }) {
  if (taken || typeof data !== 'string') return;
  const message = JSON.parse(data);
  if (message.type !== 'load') return;
  taken = true;
  load(message.base64);
}
// Android brings it to the document, others to the window
addEventListener('message', hear);
document.addEventListener('message', hear);

// the renderer copies one thing only: a picture that stands on several pages
if (!window.structuredClone) window.structuredClone = ({ bitmap, ...image }) => {
  if (!bitmap) return image;
  const copy = new OffscreenCanvas(bitmap.width, bitmap.height);
  copy.getContext('2d').drawImage(bitmap, 0, 0);
  return { ...image, bitmap: copy.transferToImageBitmap() };
};

import(addressOf(RENDERER.lib)).then((module) => {
  pdfjs = module;
  // made here: the renderer takes an address without an origin for a foreign one, and would work in the page itself
  pdfjs.GlobalWorkerOptions.workerPort = new Worker(addressOf(RENDERER.worker));
  post({ type: 'ready' });
}).catch(() => fail('no_library'));`;

const AT = `for (const { prototype } of [Array, String, Object.getPrototypeOf(Int8Array)]) {
  const value = function (n) { return this[n < 0 ? this.length + n : n]; };
  if (!prototype.at) Object.defineProperty(prototype, 'at', { value, configurable: true, writable: true });
}
`;

/**
 * Some phones' web view is never brought up to date. One from before the autumn of 2021 knows neither `at` nor a class's
 * static block, and each of the renderer's modules has such a block.
 */
function forOldViews(module: string): string {
  const start = module.indexOf('static{');
  if (start < 0) return AT + module;
  const block = start + 'static'.length;
  let end = block;
  let depth = 0;
  do {
    if (module[end] === '{') depth += 1;
    if (module[end] === '}') depth -= 1;
    end += 1;
  } while (depth > 0 && end < module.length);
  return `${AT}${module.slice(0, block)} _=(()=>${module.slice(block, end)})();${module.slice(end)}`;
}

/** A page without an origin, as this one, starts no module as a worker. Its export, the last words, is all that makes it one. */
const classicScript = (module: string): string => `'use strict';${module.replace(/export\s*\{[^{}]*\};?\s*$/, '')}`;

/** The page that draws PDFs. It speaks the messages of `pdfMessages`. */
export const buildPdfPage = ({ lib, worker }: Renderer): string => `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=5">
<style>${STYLE}</style>
</head>
<body>
<main></main>
<script>const RENDERER = ${scriptJson({ lib: forOldViews(lib), worker: classicScript(forOldViews(worker)) })};${SCRIPT}</script>
</body>
</html>`;
