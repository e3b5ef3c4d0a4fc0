import type { BundledScript } from '@/services/device/pages/bundledScripts.types';
import { darkDiagramColors } from './darkDiagramColors';
import { diagramSources } from './fixDiagram';
import { MERMAID_MAX_HEIGHT } from './readMermaidMessage';
import { scriptSafeJson } from './scriptSafeJson';

type Options = {
  isDark: boolean;
  foreground: string;
  /** Set if the background of the reply doesn't suit the drawing. */
  ground?: string;
  /** The library that draws the diagram, or the finished drawing from the cache. */
  libraryOrDrawing: BundledScript | { svg: string };
};

const DEADLINE_MS = 15_000;
/** As a multiple of the frame's width. Wide diagrams scroll. */
const MAX_WIDTH_FACTOR = 2.2;
/** In a narrower Gantt chart, the dates would overlap. */
const MIN_GANTT_WIDTH = 720;
const FONT = 'system-ui, -apple-system, "Segoe UI", Roboto, "Noto Sans", sans-serif';

/**
 * Returns a web page that draws a Mermaid diagram, and reports its height or an error. If the library refuses the first
 * of the `diagramSources`, the page tries the second. The page can't load anything but the library from the network.
 */
export function buildChatMermaidHtml(
  code: string,
  { isDark, foreground, ground = 'transparent', libraryOrDrawing }: Options,
) {
  const url = 'url' in libraryOrDrawing ? libraryOrDrawing.url : '';
  const libraryCode =
    'code' in libraryOrDrawing ? libraryOrDrawing.code.replaceAll('</script', '<\\/script') : '';
  const finishedSvg = 'svg' in libraryOrDrawing ? libraryOrDrawing.svg : null;
  const settings = {
    startOnLoad: false,
    securityLevel: 'strict',
    theme: isDark ? 'dark' : 'neutral',
    themeVariables: isDark ? darkDiagramColors : {},
    fontFamily: FONT,
    gantt: { useWidth: MIN_GANTT_WIDTH },
  };

  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src data:; font-src data:; style-src 'unsafe-inline'; script-src 'unsafe-inline' ${url}">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=4">
<style>
  html, body { margin: 0; padding: 0; background: transparent; color: ${foreground}; font-family: ${FONT}; }
  /* Hidden until the diagram is drawn: if the library can't read it, it first draws an error message. */
  body { display: grid; align-content: center; min-height: 100vh; opacity: 0; }
  #diagram {
    box-sizing: border-box;
    min-width: 0;
    /* The frame has a maximum height, and only this element can scroll. */
    max-height: ${MERMAID_MAX_HEIGHT}px;
    padding: 8px 4px;
    overflow: auto;
    overscroll-behavior-x: contain;
    -webkit-overflow-scrolling: touch;
  }
  #diagram > svg { display: block; height: auto; max-width: none !important; margin: 0 auto; }
</style>
</head>
<body>
<div id="diagram"></div>
<script${url && ` src="${url}"`}>${libraryCode}</script>
<script>
  const send = (message) => window.ReactNativeWebView && ReactNativeWebView.postMessage(JSON.stringify(message));
  const deadline = setTimeout(() => send({ type: 'error' }), ${DEADLINE_MS});
  const container = document.getElementById('diagram');
  // The height of this element and not of the page, which may still be as high as it was in a wider frame.
  const sendSize = (svg) => send({ type: 'size', height: container.offsetHeight, svg });

  // Links in a diagram would otherwise replace it with another page.
  addEventListener('click', (event) => event.preventDefault(), true);

  async function render() {
    mermaid.initialize(${scriptSafeJson(settings)});
    const [first, second] = ${scriptSafeJson(diagramSources(code))};
    const { svg } = await mermaid.render('drawing', first).catch(() => mermaid.render('drawing', second));
    return svg;
  }

  async function draw() {
    const svg = ${scriptSafeJson(finishedSvg)} ?? (await render());
    clearTimeout(deadline);

    container.innerHTML = svg;
    const drawing = container.querySelector('svg');
    const width = drawing.viewBox.baseVal.width || drawing.getBoundingClientRect().width;
    const available = container.clientWidth - 8;
    drawing.removeAttribute('height');
    drawing.style.width = (width > available ? Math.min(width, available * ${MAX_WIDTH_FACTOR}) : width) + 'px';

    document.documentElement.style.background = '${ground}';
    document.body.style.opacity = 1;
    sendSize();
    // By then, the height is final, and the app can cache the drawing.
    setTimeout(() => sendSize(svg), 250);
  }

  draw().catch(() => {
    clearTimeout(deadline);
    send({ type: 'error' });
  });
</script>
</body>
</html>`;
}
