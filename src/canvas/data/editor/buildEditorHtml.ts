/*
 * Builds the page in which a document is edited, as a single string. STYLES goes into the head,
 * with its column width and list gap taken from shared modules. The body first runs the bundled
 * script, either inline or from its URL, and then a short check that this script has set
 * `window.__canvasEditorBridge`. If it hasn't, the check posts a message of type "error", on which
 * the bridge's `receive` calls `onFatalError` without waiting for the timeout.
 */
import { LIST_ITEM_GAP } from '@/markdown/data/blockGap';
import type { BundledScript } from '@/services/device/pages/bundledScripts.types';
import { centredColumn } from '@/ui/centredColumn';
import { CANVAS_MULTILINGUAL_SANS_FONT_STACK } from '../pages/multilingualText';
import { libraryUrl, PAGE_LIBRARIES } from '../pages/pageLibraries';

/**
 * The page sets the variables of the colours. A `.block` is a block of code, or of markdown that the editor can't
 * format, and its `.drawing` a diagram or formula. `.verbatim` is such markdown within a line.
 */
const STYLES = `
* { box-sizing: border-box; }
body { margin: 0; background: var(--background); color: var(--foreground); font: 16px/24px ${CANVAS_MULTILINGUAL_SANS_FONT_STACK}; -webkit-text-size-adjust: 100%; }
.tiptap { min-height: 100vh; padding: 16px max(16px, 50% - ${centredColumn.maxWidth / 2 - 16}px) 48px; outline: none; caret-color: var(--primary); overflow-wrap: anywhere; }
.tiptap > :first-child { margin-top: 0; }
.tiptap > p:only-child:has(> .ProseMirror-trailingBreak:only-child)::before { content: var(--placeholder); float: inline-start; height: 0; color: var(--mutedForeground); }
/* Only for whole blocks: in a list or a table, each line would get a direction of its own. */
.tiptap > * { unicode-bidi: plaintext; }
p, ul, ol, blockquote, .block, .tableWrapper { margin: 0 0 12px; }
h1 { margin: 24px 0 8px; font-size: 28px; line-height: 36px; }
h2 { margin: 20px 0 6px; font-size: 22px; line-height: 30px; }
h3, h4, h5, h6 { margin: 16px 0 4px; font-size: 18px; line-height: 26px; font-weight: 600; }
h4, h5, h6 { font-size: 16px; }
a { color: var(--primary); }
ul, ol { padding-inline-start: 24px; }
li p, li ul, li ol, li blockquote, li .block, li .tableWrapper { margin: 0 0 ${LIST_ITEM_GAP}px; }
/* Up to the window's edge: after a click beside an item, Chromium would put the cursor at its start. */
li > p, li > div > p { margin-inline-end: min(0px, ${centredColumn.maxWidth / 2}px - 50vw); padding-inline-end: max(0px, 50vw - ${centredColumn.maxWidth / 2}px); }
li::marker { color: var(--primary); }
ul[data-type='taskList'] { padding: 0; list-style: none; }
ul[data-type='taskList'] > li { display: flex; gap: 8px; }
ul[data-type='taskList'] > li > div { flex: 1; min-width: 0; }
ul[data-type='taskList'] > li:last-child > div > :last-child { margin-bottom: 0; }
input[type='checkbox'] { width: 18px; height: 18px; margin: 3px 0 0; accent-color: var(--primary); }
blockquote { padding: 4px 12px; border-inline-start: 3px solid var(--primary); border-radius: 4px; background: var(--muted); }
blockquote > :last-child, td > p, th > p { margin: 0; }
code, .verbatim { font: 14px/20px ui-monospace, Menlo, monospace; }
:not(pre) > code { padding: 2px 4px; border-radius: 4px; background: var(--muted); }
.verbatim { color: var(--primary); }
.block { border: 1px solid var(--border); border-radius: 8px; overflow: hidden; }
.block pre { margin: 0; padding: 12px; background: var(--muted); direction: ltr; }
.drawing { padding: 12px; overflow-x: auto; overscroll-behavior-x: contain; font-size: 14px; text-align: center; }
.drawing:empty { display: none; }
/* For a diagram with colours of its own. */
.drawing.light { background: #fff; }
.drawing svg { max-width: 100%; font-size: 18px; }
.tableWrapper { overflow-x: auto; overscroll-behavior-x: contain; }
table { min-width: 100% !important; border-collapse: collapse; overflow-wrap: normal; }
td, th { min-width: 72px; padding: 6px 10px; border: 1px solid var(--border); text-align: start; vertical-align: top; }
th, .selectedCell { background: var(--muted); }
hr { margin: 20px 0; border: 0; border-top: 1px solid var(--border); }
img { max-width: 100%; border-radius: 8px; }
.ProseMirror-selectednode { outline: 2px solid var(--primary); }`;

/**
 * The script is bundled from `src/canvas/editorPage`. The pictures of the document and its diagrams only load from
 * `pictureSources`.
 */
export function buildEditorHtml(script: BundledScript, pictureSources = '*'): string {
  // Whichever of `url` and `code` the script lacks becomes an empty string. With a URL, the script
  // element gets a `src` and no content; with code, the `src` attribute is left out altogether. In
  // a JavaScript string, "\x3C" still means "<", so the replacement below changes what the HTML
  // parser sees but not the string's value.
  const url = 'url' in script ? script.url : '';
  // "</script" would end the script, even within a string.
  const code = 'code' in script ? script.code.replace(/<(\/script|!--)/gi, '\\x3C$1') : '';
  // This URL is used twice and has to be the same in both places: `script-src` allows it, and
  // `data-diagram-library` tells the page's script where the library is. The integrity hash beside
  // it belongs to the same entry of PAGE_LIBRARIES.
  const diagrams = libraryUrl('mermaid');
  // `default-src 'none'` blocks every kind of resource without a directive of its own, such as
  // fonts. The styles, the check and a script passed as code are part of the page, so they need
  // 'unsafe-inline'. `data:` and `blob:` are listed for pictures because "*" doesn't cover these
  // schemes. `connect-src` has nothing else, so a fetch from the page can't reach the network. The
  // check has to stay below the bundled script: the two run in document order, and any earlier the
  // bridge would always seem to be missing.
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src ${pictureSources} data: blob:; connect-src data: blob:; style-src 'unsafe-inline'; script-src 'unsafe-inline' ${url} ${diagrams}">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>${STYLES}</style>
</head>
<body data-diagram-library="${diagrams}" data-diagram-integrity="${PAGE_LIBRARIES.mermaid.integrity}">
<script${url && ` src="${url}"`}>${code}</script>
<script>if (!window.__canvasEditorBridge) ReactNativeWebView.postMessage('{"type":"error","message":"no script"}')</script>
</body>
</html>`;
}
