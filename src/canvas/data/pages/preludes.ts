import { CANVAS_MULTILINGUAL_SANS_FONT_STACK, CANVAS_MULTILINGUAL_TEXT_CSS } from './multilingualText';

/* Styles and scripts for the head of a page, before its own code. */

/**
 * The body's styles are in a layer, because Tailwind 4's classes are in layers, too: styles outside of all layers would
 * override them. Those of the `html` element aren't, so that a page with "* { color: inherit }" inherits a colour.
 */
export const baseStyles = (dark: boolean) => {
  const textStyles = `
  color: ${dark ? '#e7e5e4' : '#1c1917'};
  font-family: ${CANVAS_MULTILINGUAL_SANS_FONT_STACK};${CANVAS_MULTILINGUAL_TEXT_CSS}`;
  return `<style>
* { box-sizing: border-box; }
html {${textStyles}
  -webkit-text-size-adjust: 100%;
  text-size-adjust: 100%;
}
/* The background is on the body only, so that a page's own background for its body still fills the screen. */
@layer { body {${textStyles}
  margin: 0;
  background: ${dark ? '#0c0a09' : '#ffffff'};
} }
</style>
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=5">
<meta name="color-scheme" content="${dark ? 'dark' : 'light'}">`;
};

/** Replaces `localStorage`, which pages in the canvas don't have. Its content is lost when the page closes. */
export const STORAGE_SHIM_PRELUDE = `<script>
try {
  localStorage.setItem('__test', '1');
  localStorage.removeItem('__test');
} catch {
  const items = new Map();
  const value = {
    getItem: (key) => items.get(String(key)) ?? null,
    setItem: (key, text) => void items.set(String(key), String(text)),
    removeItem: (key) => void items.delete(String(key)),
    clear: () => items.clear(),
    key: (index) => [...items.keys()][index] ?? null,
    get length() { return items.size; },
  };
  for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { value, configurable: true });
}
</script>`;

/** Makes "Copy" buttons work. In the canvas, Chrome blocks `navigator.clipboard`, and phones don't have it. */
export const CLIPBOARD_SHIM_PRELUDE = `<script>{
const clipboard = navigator.clipboard ?? {};
const original = clipboard.writeText;
clipboard.writeText = async (text) => {
  const copy = (event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
    event.clipboardData?.setData('text/plain', text);
  };
  // Without a selection, Safari copies only if "beforecopy" is prevented.
  const events = ['beforecopy', 'copy'];
  for (const event of events) addEventListener(event, copy, true);
  const isCopied = document.execCommand('copy');
  for (const event of events) removeEventListener(event, copy, true);
  if (!isCopied) await original.call(clipboard, text);
};
Object.defineProperty(navigator, 'clipboard', { value: clipboard, configurable: true });
}</script>`;

/** The script creates the overlay's element, because elements in the HTML would end the head. */
export const ERROR_OVERLAY_PRELUDE = `<style>
#__canvas_error_overlay {
  display: none; position: fixed; top: 0; left: 0; right: 0; z-index: 99999; max-height: 30vh; overflow: auto;
  padding: 8px 12px; font: 13px monospace; color: #ff3333; background: #ff000015; border-bottom: 2px solid #ff3333;
  white-space: pre-wrap; word-break: break-word;
}
#__canvas_error_overlay.visible { display: block; }
</style>
<script>{
const overlay = Object.assign(document.createElement('div'), { id: '__canvas_error_overlay', role: 'alert' });
const showError = (message) => {
  overlay.textContent = message;
  overlay.className = 'visible';
  document.documentElement.append(overlay);
};
window.onerror = (message) => {
  // Browsers report this when a chart adapts to its new size. Nothing is wrong then.
  if (!String(message).startsWith('ResizeObserver loop')) showError(String(message));
};
window.onunhandledrejection = ({ reason }) => showError('Unhandled: ' + (reason?.message ?? reason));
}</script>`;

/**
 * Tells the app how the user has used the page: "none", "entered" (focused it), "filledIn" (changed a field) or
 * "written" (typed text, or many numbers or ticks, so the app asks before it closes the page). "canvas-stored" means
 * that the page has stored its data.
 */
export const USE_PRELUDE = `<script>{
const TEXTS = ['text', 'textarea', 'email', 'tel', 'url'];
const written = new Map();
// Fields with numbers, dates and ticks. Up to four, as in a calculator, may be lost without a question.
const figures = new Set();
let isFilledIn = false;
let before;
const look = (event) => {
  if (event?.type === 'canvas-stored') {
    written.clear();
    figures.clear();
  }
  if (event?.isTrusted && event.type.endsWith('input')) {
    isFilledIn = true;
    const [field] = event.composedPath();
    const text = field.value ?? field.textContent;
    if (event.type === 'input' && (field.isContentEditable || TEXTS.includes(field.type))) written.set(field, text);
    else if (['number', 'date', 'time', 'checkbox'].includes(field.type)) figures[text ? 'add' : 'delete'](field);
    // Empty before an input: a script has moved the text, for example into a list. A new key keeps it as written.
    else if (!text) written.set(Symbol(), written.get(field));
  }
  // The focus alone isn't enough, as a script may have taken it.
  const isEntered = document.hasFocus() && navigator.userActivation?.hasBeenActive !== false;
  const isWritten = [...figures].filter((field) => field.isConnected).length > 4 || [...written.values()].some(Boolean);
  const pageUse = isWritten ? 'written' : isFilledIn ? 'filledIn' : isEntered ? 'entered' : 'none';
  if (pageUse === before) return;
  before = pageUse;
  window.ReactNativeWebView.postMessage(JSON.stringify({ source: 'canvas-use', pageUse }));
};
for (const event of ['beforeinput', 'input', 'keydown', 'click', 'focus', 'blur', 'canvas-stored']) addEventListener(event, look, true);
look();
}</script>`;

export const CONSOLE_BRIDGE_PRELUDE = `<script>
for (const level of ['log', 'warn', 'error']) {
  const write = console[level].bind(console);
  console[level] = (...values) => {
    try {
      const message = values.map((value) => (typeof value === 'object' ? JSON.stringify(value, null, 2) : String(value))).join(' ');
      window.ReactNativeWebView.postMessage(JSON.stringify({ source: 'canvas-console', level, message }));
    } catch {}
    write(...values);
  };
}
</script>`;

/** Shrinks the sheets of a paged document to the width of a narrow screen, but not in print. */
export const PAPER_FIT_PRELUDE = `<style>
@media screen { [data-document-page] { zoom: var(--paper-fit, 1); } }
</style>
<script>{
const fitPaper = () => {
  for (const sheet of document.querySelectorAll('[data-document-page]')) {
    sheet.style.removeProperty('--paper-fit');
    sheet.style.setProperty('--paper-fit', Math.min(1, document.documentElement.clientWidth / sheet.offsetWidth));
  }
};
for (const event of ['load', 'resize']) addEventListener(event, fitPaper);
}</script>`;

/**
 * Letters consist of sheets with the class "page", as wide as paper. This scales them to the available width, and
 * leaves other paged documents to `PAPER_FIT_PRELUDE`.
 */
export const LETTERHEAD_FIT_PRELUDE = `<style id="__canvas-letterhead-fit">
:root:has(.page) { color-scheme: light; }
.__lh-fit, .__lh-fit body { overflow-x: hidden; }
.__lh-fit body { margin: 0 !important; padding: 0 !important; display: block !important; }
.__lh-fit .page { margin-left: 0 !important; margin-right: 0 !important; }
@media print {
  .__lh-fit .page { transform: none !important; margin-bottom: 0 !important; }
  .__lh-fit, .__lh-fit body { overflow-x: visible; }
}
</style>
<script>{
const root = document.documentElement;
const roomFor = ({ parentElement: parent }, viewport) => {
  if (!parent || parent === root) return viewport;
  const { paddingLeft, paddingRight } = getComputedStyle(parent);
  const room = parent.clientWidth - (parseFloat(paddingLeft) || 0) - (parseFloat(paddingRight) || 0);
  return room > 0 ? Math.min(room, viewport) : viewport;
};
const fitPages = () => {
  const pages = document.querySelectorAll('.page');
  if (pages.length === 0 || document.querySelector('[data-document-page]')) return;
  root.style.colorScheme = 'light';
  // This class removes the margins. It is needed for measuring, and stays only if a sheet is scaled.
  root.classList.add('__lh-fit');
  const viewport = root.clientWidth || document.body.clientWidth;
  let isAnyFitted = false;
  for (const page of pages) {
    const room = roomFor(page, viewport);
    if (!room || !page.offsetWidth) continue;
    // On a computer, a letter keeps its size.
    const scale = Math.min(1, room / page.offsetWidth);
    const isFitted = Math.abs(scale - 1) > 0.005;
    page.style.transform = isFitted ? 'scale(' + scale + ')' : '';
    page.style.transformOrigin = isFitted ? 'top left' : '';
    page.style.marginBottom = isFitted ? -page.offsetHeight * (1 - scale) + 'px' : '';
    isAnyFitted ||= isFitted;
  }
  root.classList.toggle('__lh-fit', isAnyFitted);
};
const schedule = () => requestAnimationFrame(fitPages);
addEventListener('load', () => {
  schedule();
  setTimeout(schedule, 250);
});
addEventListener('resize', schedule);
document.fonts?.ready.then(schedule, () => {});
if (document.readyState !== 'loading') schedule();
}</script>${PAPER_FIT_PRELUDE}`;
