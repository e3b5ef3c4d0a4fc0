import type { Node } from '@tiptap/pm/model';
import type { NodeView } from '@tiptap/pm/view';
import { darkDiagramColors } from '@/markdown/data/diagrams/darkDiagramColors';
import { diagramSources } from '@/markdown/data/diagrams/fixDiagram';
import { setsOwnColors } from '@/markdown/data/setsOwnColors';
import { VERBATIM } from './extensions';

const REDRAW_PAUSE_MS = 400;

/** `drawMath` and `drawDiagram` return SVG markup, or null if the source can't be drawn. */
export type Drawers = {
  drawMath: (tex: string) => Promise<string | null>;
  drawDiagram: (source: string) => Promise<string | null>;
  copy: { renderingDiagram: string; diagramError: string };
};

/** Shows an editable block of code, with its diagram or formula below it. */
export function codeBlockView(first: Node, { drawMath, drawDiagram, copy }: Drawers): NodeView {
  const dom = Object.assign(document.createElement('div'), { className: 'block' });
  const contentDOM = dom
    .appendChild(document.createElement('pre'))
    .appendChild(document.createElement('code'));
  const drawing = Object.assign(document.createElement('div'), {
    className: 'drawing',
    contentEditable: 'false',
  });
  dom.append(drawing);
  let current = first;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function draw() {
    const node = current;
    const source = node.textContent.trim();
    const isDiagram = /^(?:mermaid|mmd)$/i.test(node.attrs.language ?? '') && source !== '';
    // The editor shows a formula such as "$$x^2$$" as a `VERBATIM` block.
    const isMath = node.attrs.language === VERBATIM && /^(?:\$\$|\\\[)/.test(source);
    if (isDiagram && !drawing.firstChild) drawing.textContent = copy.renderingDiagram;
    const svg = await (isDiagram ? drawDiagram(source) : isMath ? drawMath(source.slice(2, -2)) : null);
    if (node !== current) return;
    drawing.classList.toggle('light', isDiagram && setsOwnColors(source));
    if (svg) drawing.innerHTML = svg;
    else drawing.textContent = isDiagram ? copy.diagramError : '';
  }
  draw();

  return {
    dom,
    contentDOM,
    update(node) {
      if (node.type !== first.type) return false;
      if (node === current) return true;
      current = node;
      clearTimeout(timer);
      timer = setTimeout(draw, REDRAW_PAUSE_MS);
      return true;
    },
    ignoreMutation: ({ target }) => drawing.contains(target),
    destroy: () => clearTimeout(timer),
  };
}

type Mermaid = {
  initialize: (settings: object) => void;
  render: (id: string, source: string) => Promise<{ svg: string }>;
};

let library: Promise<Mermaid | undefined> | undefined;
let diagramCount = 0;

/** Most documents have no diagram, so the library is only loaded for the first one. */
export async function drawDiagram(source: string): Promise<string | null> {
  library ??= new Promise((resolve) => {
    const { diagramLibrary: src, diagramIntegrity: integrity } = document.body.dataset;
    const done = () => resolve((window as { mermaid?: Mermaid }).mermaid);
    const script = { src, integrity, crossOrigin: 'anonymous', onload: done, onerror: done };
    document.head.append(Object.assign(document.createElement('script'), script));
  });
  const mermaid = await library;
  const id = `diagram-${diagramCount++}`;
  const isDark = document.documentElement.style.colorScheme === 'dark' && !setsOwnColors(source);
  const look = isDark ? { theme: 'dark', themeVariables: darkDiagramColors } : { theme: 'neutral' };
  mermaid?.initialize({ startOnLoad: false, securityLevel: 'strict', ...look });
  // The diagram as it was written, and with its mistakes corrected.
  const [first, second] = diagramSources(source);
  const drawn = await mermaid
    ?.render(id, first)
    .catch(() => mermaid.render(id, second))
    .catch(() => null);
  // After a failure, the library leaves an error picture in the page.
  document.getElementById(`d${id}`)?.remove();
  return drawn?.svg ?? null;
}
