/*
 * Turns a document's code into the complete text of a web page. HTML and SVG become part of the
 * page's markup, whereas React, JavaScript, Python and diagrams are embedded as JSON in a script
 * that compiles, runs or draws them when the page opens. Nothing runs while a page is built: the
 * scripts in the strings work later, in the page, and find its elements by their ids. So the
 * elements and the libraries that a script needs at once must come before it.
 */
import { darkDiagramColors } from '@/markdown/data/diagrams/darkDiagramColors';
import { diagramSources } from '@/markdown/data/diagrams/fixDiagram';
import { scriptSafeJson } from '@/markdown/data/diagrams/scriptSafeJson';
import { setsOwnColors } from '@/markdown/data/setsOwnColors';
import { libraryScript } from './pageLibraries';
import { isHtmlDocument } from './pagePolicy';
import {
  baseStyles,
  CLIPBOARD_SHIM_PRELUDE,
  CONSOLE_BRIDGE_PRELUDE,
  ERROR_OVERLAY_PRELUDE,
  LETTERHEAD_FIT_PRELUDE,
  STORAGE_SHIM_PRELUDE,
} from './preludes';

/* Builds the HTML pages in which the canvas shows or runs documents. */

/** Code with colours of its own always gets a light background, for which they were chosen. */
const isDarkFor = (code: string, dark: boolean) => dark && !setsOwnColors(code);

/**
 * The base styles come first, so that rules of equal weight in `head` win over them. `body` is
 * inserted as it is, without escaping.
 */
const buildPage = (dark: boolean, head: string, body: string) =>
  `<!DOCTYPE html><html lang="und" dir="auto"><head>${baseStyles(dark)}${head}</head><body>${body}</body></html>`;

// Lets pages use `localStorage` and copy texts, and shows their errors.
const SAFETY_NET = STORAGE_SHIM_PRELUDE + CLIPBOARD_SHIM_PRELUDE + ERROR_OVERLAY_PRELUDE;

/** Results and errors are inserted as text: as HTML, the "<module>" in a traceback would disappear. */
const runner = (code: string, script: string) => `<script>(async (code) => {
const byId = (id) => document.getElementById(id);
const line = (className, text) => Object.assign(document.createElement('div'), { className, textContent: text });
const failure = (error) => line('error', error?.message ?? error);
${script}
})(${scriptSafeJson(code)})</script>`;

const statusColor = (dark: boolean) => (dark ? '#a1a1aa' : '#71717a');

/**
 * Printed text is inserted as text, so only "pre-wrap" keeps its line breaks and indentation.
 */
const outputStyles = (dark: boolean) => `<style>
#__status { padding: 16px; font-size: 14px; color: ${statusColor(dark)}; }
#__output { padding: 16px; font: 14px monospace; white-space: pre-wrap; }
.result { margin-top: 8px; padding-top: 8px; color: ${dark ? '#a78bfa' : '#7c3aed'}; border-top: 1px solid ${dark ? '#27272a' : '#e5e7eb'}; }
.error { color: #ef4444; }
</style>`;

/**
 * The order matters: the storage and the error display must be ready before the scripts in
 * `extraHead` and in the page use them.
 */
export const buildHtmlTemplate = (code: string, dark: boolean, extraHead = '') =>
  buildStaticTemplate(code, dark, SAFETY_NET + extraHead + LETTERHEAD_FIT_PRELUDE);

/**
 * `head` contains the app's own scripts. If the page's security policy would stop them, `wrapHtmlWithCsp` adds them
 * above it instead.
 */
export function buildStaticTemplate(code: string, dark: boolean, head = ''): string {
  // This looks at the code alone, before the base styles are added, because they name colours
  // themselves.
  const isDark = isDarkFor(code, dark);
  // A fragment becomes the body of a new page, but a whole document keeps its own tags. There,
  // `<html lang="de">` becomes `<html lang="de" dir="auto">`, and an existing `dir` stays. In
  // `<!doctype html><header>`, the first two patterns below find nothing, as "head" must be
  // followed by a space or ">", so the styles go after the doctype.
  if (!isHtmlDocument(code)) return buildPage(isDark, head, code);
  // The replacements are functions, because "$&" has a meaning in a replacement string.
  const page = code.replace(/<html\b[^>]*>/i, (tag) =>
    /\sdir\s*=/i.test(tag) ? tag : `${tag.slice(0, -1)} dir="auto">`,
  );
  // The `<head>` tag is optional.
  const start = [/<head(?:\s[^>]*)?>/i, /<html\b[^>]*>/i, /<!doctype[^>]*>/i].find((tag) => tag.test(page));
  // Without any of these tags, this inserts at the beginning.
  return page.replace(start ?? '', (tag) => tag + baseStyles(isDark) + head);
}

const REACT_GLOBALS =
  'useState useEffect useRef useMemo useCallback useReducer useContext useLayoutEffect Fragment createContext forwardRef memo lazy Suspense StrictMode';

/** Shows the default export, or else `App`, the only exported component, or the last one that the code declares. */
export function buildReactTemplate(code: string, dark: boolean, extraHead = ''): string {
  // The script uses the globals of all three libraries. Code that declares `Card` and then `App`,
  // without exports, shows `App`; with `Card` and then `List`, it shows `List`. If there is no
  // component, the page waits a second, in case the code draws something itself, and then shows a
  // message.
  const libraries = libraryScript('react') + libraryScript('reactDom') + libraryScript('babel');
  const script = `
try {
  const options = { presets: ['react', 'typescript'], plugins: ['transform-modules-commonjs'], filename: 'artifact.tsx' };
  const compiled = Babel.transform(code, options).code;
  const module = { exports: {} };
  const require = (name) => {
    if (name === 'react') return React;
    if (name === 'react-dom' || name === 'react-dom/client') return ReactDOM;
    throw new Error('Module not found: ' + name);
  };
  for (const name of '${REACT_GLOBALS}'.split(' ')) window[name] = React[name];
  // For "function App", this adds "App: typeof App !== "undefined" && App" to the end of the code.
  const declared = [...code.matchAll(/^(?:function|const|class) +([A-Z]\\w*)/gm)].map(
    ([, name]) => name + ': typeof ' + name + ' !== "undefined" && ' + name,
  );
  // In a block of its own, the code may declare the names above itself.
  const body = '{' + compiled + '\\n;module.declared = {' + declared + '};\\n}';
  const nodeCount = document.body.childNodes.length;
  new Function('module', 'exports', 'require', 'React', 'ReactDOM', body)(module, module.exports, require, React, ReactDOM);

  const isComponent = (value) => typeof value === 'function' || Boolean(value?.$$typeof);
  const exported = Object.keys(module.exports).filter((name) => /^[A-Z]/.test(name) && isComponent(module.exports[name]));
  const component = [module.exports.default, module.exports.App, module.exports, module.declared.App].find(isComponent)
    ?? (exported.length === 1 ? module.exports[exported[0]] : Object.values(module.declared).findLast(isComponent));
  const draw = () => component
    ? ReactDOM.createRoot(byId('root')).render(React.createElement(component))
    : byId('root').append(failure('This code exports no component to show.'));
  const hasDrawn = () => byId('root').hasChildNodes() || document.body.childNodes.length > nodeCount;
  // The code may render itself, which takes React a moment. Rendering it again would run its effects twice.
  if (component && !/createRoot\\s*\\(|ReactDOM\\.render\\s*\\(/.test(code)) draw();
  else setTimeout(() => hasDrawn() || draw(), 1000);
} catch (error) {
  const shown = failure(error);
  shown.style.cssText = 'color: #ff3333; padding: 16px; font: 13px monospace; white-space: pre-wrap';
  byId('root').replaceChildren(shown);
}`;
  // The error display comes before the libraries, so that it also reports errors thrown while they
  // start.
  const head = SAFETY_NET + CONSOLE_BRIDGE_PRELUDE + extraHead + libraries;
  // The runner starts as soon as the browser reads it, so `root` must already exist.
  return buildPage(isDarkFor(code, dark), head, `<div id="root" dir="auto"></div>${runner(code, script)}`);
}

/**
 * First tries the code as the body of a plain function: `return 1 + 1` shows "→ 2". Code that
 * can't be parsed this way, such as an `import`, is compiled by Babel and run in an async
 * function. Parsing doesn't run anything, so an error during the run never starts the code a
 * second time. If Babel can't be loaded, the page shows the first syntax error.
 */
export function buildJsTemplate(code: string, dark: boolean, extraHead = ''): string {
  const isDark = isDarkFor(code, dark);
  const script = `
// TypeScript, modules and code with "await" have to be compiled first.
const compile = async (syntaxError) => {
  const [library] = document.createRange().createContextualFragment(${scriptSafeJson(libraryScript('babel'))}).children;
  await new Promise((resolve, reject) => {
    library.onload = resolve;
    library.onerror = () => reject(syntaxError);
    document.head.append(library);
  });
  const options = { presets: ['typescript'], plugins: ['transform-modules-commonjs'], filename: 'artifact.ts', parserOpts: { allowReturnOutsideFunction: true } };
  const compiled = Babel.transform(code, options).code;
  const require = (name) => {
    throw new Error('Module not found: ' + name);
  };
  const AsyncFunction = compile.constructor;
  return () => new AsyncFunction('exports', 'require', compiled)({}, require);
};
const parse = () => {
  try {
    return new Function(code);
  } catch (syntaxError) {
    return compile(syntaxError);
  }
};
try {
  const run = await parse();
  const result = await run();
  const text = typeof result === 'object' ? JSON.stringify(result, null, 2) : String(result);
  if (result !== undefined) byId('__output').append(line('result', '→ ' + text));
} catch (error) {
  byId('__output').append(failure(error));
}`;
  // Babel isn't in this head, because plain JavaScript doesn't need it. The script above adds it
  // on demand through `createContextualFragment`, as a script element inserted by `innerHTML`
  // wouldn't run.
  const head = SAFETY_NET + CONSOLE_BRIDGE_PRELUDE + extraHead + outputStyles(isDark);
  return buildPage(isDark, head, `<div id="__output"></div>${runner(code, script)}`);
}

export function buildPythonTemplate(code: string, dark: boolean): string {
  // This is a plain text search: `import numpy as np` gives `['numpy']`, and so does a comment
  // with that word. The packages have to be loaded before the code that imports them runs.
  const packages = ['numpy', 'pandas', 'matplotlib', 'scipy', 'sympy'].filter((name) => code.includes(name));
  const script = `
const [status, output, packages] = [byId('__status'), byId('__output'), ${JSON.stringify(packages)}];
try {
  status.textContent = 'Initializing Pyodide...';
  const python = await loadPyodide();
  if (packages.length > 0) {
    status.textContent = 'Installing packages: ' + packages.join(', ') + '...';
    await python.loadPackage(packages);
  }
  const buffers = python.runPython('import io, sys\\nsys.stdout, sys.stderr = io.StringIO(), io.StringIO()\\n[sys.stdout, sys.stderr]');
  status.textContent = 'Running...';
  await python.runPythonAsync(code).catch((error) => {
    // With the standard error redirected, the traceback goes there instead of into the error.
    throw error.message || buffers.get(1).getvalue();
  });
  const [printed, warned] = [0, 1].map((index) => buffers.get(index).getvalue());
  // Charts are drawn in a canvas below.
  const hasOutput = warned || document.querySelector('canvas');
  output.textContent = printed || (hasOutput ? '' : '(no output)');
  if (warned) output.append(failure(warned));
} catch (error) {
  output.replaceChildren(failure(error));
}
status.hidden = true;`;
  const elements = '<div id="__status">Loading Python runtime...</div><div id="__output"></div>';
  // The library follows the status text, so the text can be seen during the download. The runner
  // comes last, since it calls `loadPyodide` at once.
  return buildPage(
    dark,
    SAFETY_NET + outputStyles(dark),
    elements + libraryScript('pyodide') + runner(code, script),
  );
}

/** A diagram can't run scripts or load anything. */
export function buildMermaidTemplate(code: string, dark: boolean): string {
  // One decision serves the page, the status text and the diagram's theme, so they always match.
  // The policy below must be in the head, as browsers ignore such a tag elsewhere. In the script,
  // "dmermaid-svg" is "d" plus the id given to `render`, so both must change together. If neither
  // version of the source can be drawn, the error of the second is shown.
  const isDark = isDarkFor(code, dark);
  const head = `<meta http-equiv="Content-Security-Policy" content="img-src data:; media-src 'none'">
<style>
body { display: flex; justify-content: center; align-items: flex-start; min-height: 100vh; padding: 16px; }
#__mermaid { max-width: 100%; overflow: auto; }
#__mermaid:has(svg) { flex: 1; text-align: center; }
#__status { font-size: 14px; color: ${statusColor(isDark)}; }
.error { padding: 16px; font: 13px monospace; color: #ef4444; white-space: pre-wrap; }
</style>`;
  const script = `
const show = (content) => {
  byId('__status').hidden = true;
  byId('__mermaid').replaceChildren(content);
};
const deadline = setTimeout(() => show(failure('Diagram render timed out (15s)')), 15000);
try {
  mermaid.initialize({ startOnLoad: false, theme: '${isDark ? 'dark' : 'default'}', themeVariables: ${JSON.stringify(isDark ? darkDiagramColors : {})}, securityLevel: 'strict' });
  const [source, alternative] = ${scriptSafeJson(diagramSources(code))};
  const draw = (text) => mermaid.render('mermaid-svg', text);
  const { svg } = await draw(source).catch(() => draw(alternative));
  show('');
  byId('__mermaid').innerHTML = svg;
} catch (error) {
  // After a failure, the library leaves an error picture in the page.
  byId('dmermaid-svg')?.remove();
  show(failure(error));
}
clearTimeout(deadline);`;
  const elements = '<div id="__status">Rendering diagram...</div><div id="__mermaid"></div>';
  return buildPage(isDark, head, elements + libraryScript('mermaid') + runner(code, script));
}

/**
 * The drawing is part of the page itself, so `currentColor` is the body's text colour: in dark
 * mode, `<svg><path d="M0 0h9v9" /></svg>` is filled with #e7e5e4. A shape with a `fill` of its
 * own keeps it.
 */
export function buildSvgTemplate(code: string, dark: boolean): string {
  // These body rules are outside of the layer in `baseStyles`, so they win over it.
  const styles = `<style>
body { display: flex; justify-content: center; align-items: center; min-height: 100vh; padding: 16px; }
svg { max-width: 100%; height: auto; }
/* Shapes without a colour would be black. */
svg:not([fill]) { fill: currentColor; }
</style>`;
  return buildPage(isDarkFor(code, dark), styles, code);
}
