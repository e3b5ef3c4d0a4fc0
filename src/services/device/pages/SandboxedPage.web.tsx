import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { safeBlobUrl } from '../files/browserFiles';
import { deleteDownload, saveToDisk } from '../files/downloads.web';
import { randomUuid } from '../system/randomUuid';
import { createFloodGuard } from './floodGuard';
import { LINK_SCRIPT } from './pageFiles';
import type { SandboxedPageProps } from './SandboxedPage.types';

type Report = { type: 'message' | 'load' | 'leave' | 'focus'; text?: unknown };

/** A link that the page wants to open, or a file to save: a Blob or a `data:` address. */
type Wish = { link?: unknown; file?: unknown; name?: unknown };

/**
 * After a middle click, or one with a key such as Ctrl, the browser would open a link itself, and its address may contain
 * what the user has typed. A harmful page could hide the link from `follow`, or set its address later. So the browser does
 * nothing after such a click, except in form controls. This relies only on the browser's own functions.
 */
const REFUSE_NEW_TABS = `
const [prevent, targetOf] = ['preventDefault', 'target'].map((name) => original(Event, name));
const matches = original(Element, 'matches');
const [button, ...keys] =
  ['button', 'ctrlKey', 'metaKey', 'shiftKey', 'altKey'].map((name) => original(MouseEvent, name));
const refuseNewTab = (event) => {
  const opensTab = button(event) === 1 || keys[0](event) || keys[1](event) || keys[2](event) || keys[3](event);
  if (opensTab && !matches(targetOf(event), 'input, label, summary')) prevent(event);
};`;

/**
 * The script with which each page begins. It gives the page the same `ReactNativeWebView` as on phones, and has two
 * ways to the app:
 * - `send` uses a message port. If the frame goes to another site, that site has neither the port nor the key.
 * - `postToApp` hands over the port, and later links to open and files to save. Only this way does WebKit pass on the
 * user's press, which the app needs to open a tab.
 *
 * Both are bound, so that the page can't get hold of the port. The script follows links such as "#end": `replace`
 * scrolls there again at each press, and adds no step to the browser's back button. Chromium doesn't run the code of
 * links such as "javascript:show(2)" in a sandboxed frame, so the script does. Without "refuse-drops", a script of
 * public/index.html, a dropped file would replace the page.
 *
 * The page can open a link only while a press is being handled: after that, the event's phase is 0. A press on a form's
 * button is over when the form's "submit" event follows, so that one counts as well.
 */
const createBridge = (key: string, ownScript = '') => `<!doctype html><script>{
const key = '${key}';
const { port1: app, port2 } = new MessageChannel();
const postToApp = top.postMessage.bind(top);
postToApp({ key }, '*', [port2]);
document.currentScript.remove();
const send = app.postMessage.bind(app);
const report = (type, text) => send({ type, text });
window.ReactNativeWebView = { postMessage: (text) => report('message', String(text)) };
app.onmessage = ({ data }) => {
  const [name, ...values] = JSON.parse(data);
  if (typeof window[name] === 'function') window[name](...values);
};
addEventListener('load', () => report('load'));
addEventListener('pagehide', ({ persisted }) => persisted || report('leave'));
const original = ({ prototype }, name) => {
  const { value, get } = Object.getOwnPropertyDescriptor(prototype, name);
  return Function.prototype.call.bind(value ?? get);
};
const phaseOf = original(Event, 'eventPhase');
let submission;
addEventListener('submit', (event) => { submission = event; }, true);
// A page's policy forbids its forms to send anything. If they tried, an error would replace the page in its frame.
const closesDialog = (form, button) =>
  /^dialog$/i.test(button?.getAttribute('formmethod') ?? form.getAttribute('method'));
addEventListener('submit', (event) => {
  if (!closesDialog(event.target, event.submitter)) event.preventDefault();
});
const { submit } = HTMLFormElement.prototype;
HTMLFormElement.prototype.submit = function () { if (closesDialog(this)) submit.call(this); };
const isPressHandled = () =>
  phaseOf(press) || (submission && phaseOf(submission) && submission.timeStamp - press.timeStamp < 1000);
const openLink = (link) => {
  if (press?.isTrusted && isPressHandled()) postToApp({ key, link }, '*');
  return null;
};
window.open = (url) => openLink(String(url));
// The links that were followed within the page. The browser has no step for them, so the page's own "Back" needs these.
// Only a step that a script has added with \`pushState\` has a state: the browser goes back from there.
const steps = [];
const goBack = history.back.bind(history);
history.back = () => {
  if (location.hash === steps.at(-1)?.to && history.state === null) goTo(steps.pop().from || '#');
  else goBack();
};
const goTo = (hash) => location.replace('about:srcdoc' + hash);
const followLink = (event, href) => {
  event.preventDefault();
  if (/^javascript:/i.test(href)) eval?.(href.slice(11).replace(/(?:%[0-9a-f]{2})+/gi, decodeURIComponent));
  else if (href.startsWith('#')) {
    const from = location.hash;
    goTo(href);
    if (location.hash !== from) steps.push({ from, to: location.hash });
  } else openLink(href);
};
const saveFile = (file, name) => postToApp({ key, file, name }, '*');
${REFUSE_NEW_TABS}
${LINK_SCRIPT}
${document.getElementById('refuse-drops')?.textContent}
${ownScript}
}</script>`;

/**
 * While the page isn't in use, keeps it from taking the focus from a user who is typing:
 * - A script calls `focus()` → the page asks the app → if the user isn't typing, the app calls `__takeFocus`.
 * - Dialogs, labels and form validation also move the focus, so `whileInert` makes their target inert during the call.
 */
const ASK_FOR_FOCUS = `
let takeFocus;
const isInUse = () => document.hasFocus() || navigator.userActivation?.isActive;
const askBefore = (owner, name) => {
  const original = owner[name];
  owner[name] = function (...args) {
    if (isInUse()) return original.apply(this, args);
    takeFocus = () => original.apply(this, args);
    report('focus');
  };
};
for (const { prototype } of [HTMLElement, SVGElement]) askBefore(prototype, 'focus');
for (const { prototype } of [HTMLInputElement, HTMLTextAreaElement]) askBefore(prototype, 'select');
askBefore(window, 'focus');
const whileInert = ({ prototype }, ...names) => {
  for (const name of names) {
    const original = prototype[name];
    if (original) prototype[name] = function (...args) {
      const target = this.control ?? this.form ?? this;
      const { inert } = target;
      target.inert ||= !isInUse();
      try {
        return original.apply(this, args);
      } finally {
        target.inert = inert;
      }
    };
  }
};
whileInert(HTMLDialogElement, 'show', 'showModal');
whileInert(HTMLElement, 'showPopover', 'togglePopover', 'click');
whileInert(HTMLFormElement, 'reportValidity', 'requestSubmit');
for (const field of [HTMLInputElement, HTMLTextAreaElement, HTMLSelectElement]) whileInert(field, 'reportValidity');
window.__takeFocus = () => takeFocus?.();`;

/**
 * Without this, a script's "#contact" or "login.html" would mean an address of the app, which would replace the page.
 * Now the first scrolls, and the second fails, as on phones.
 */
const OWN_ADDRESS = '<base href="about:srcdoc">';

/** An iframe counts as well, because it may contain an editor. */
const isWriting = () =>
  document.activeElement?.matches('input, textarea, iframe, [contenteditable="true"]') ?? false;

/** How long a page that reloads may take until its script runs again. */
const RECONNECT_MS = 3000;

/** Never add "allow-same-origin", which would let the page access the session. */
const ALLOWANCES = {
  widget: 'allow-scripts',
  document: 'allow-scripts allow-forms allow-modals allow-pointer-lock',
  editor: 'allow-scripts',
};

/** Without the stars, Firefox and WebKit deny these to a sandboxed page, because it has no origin. */
const DEVICE_RIGHTS = 'autoplay *; fullscreen *';

/**
 * Puts a page into a second frame, within the app's own empty one. A page's own policy doesn't keep it from going to another
 * address, which may contain private words. The policy of the document around it does. If that refused `mailto:`, a
 * contact form would replace its page by an error. Firefox loads some pictures before it has read the page's own policy, so
 * this one also has their sources.
 *
 * The outer frame has no `srcdoc`: WebKit leaves such a frame empty within two others, and a page may contain one itself, as
 * the preview of an HTML editor does.
 */
function startPage(frame: HTMLIFrameElement, page: string, title = '') {
  const outer = frame.contentDocument;
  if (!outer || outer.body.childElementCount > 0) return;
  const pictureSources = /img-src [^;"]+/.exec(page)?.[0] ?? '';
  outer.head.innerHTML = `<meta http-equiv="Content-Security-Policy" content="frame-src about: mailto: tel: sms:; ${pictureSources}">
    <style>body { margin: 0; } iframe { position: fixed; width: 100%; height: 100%; border: none; }</style>`;
  outer.body.innerHTML = `<iframe sandbox="${ALLOWANCES.document}" allow="${DEVICE_RIGHTS}"></iframe>`;
  Object.assign(outer.body.children[0] ?? {}, { title, srcdoc: page });
}

async function saveFile(file: unknown, name: string) {
  const uri = file instanceof Blob ? await safeBlobUrl(file) : String(file);
  // Other addresses might belong to files of the app.
  if (!(file instanceof Blob) && !/^data:/i.test(uri)) return;
  saveToDisk({ uri, name });
  deleteDownload({ uri });
}

/** Shows a page in an iframe without access to the app. */
export function SandboxedPage(props: SandboxedPageProps) {
  const { connect, html, kind = 'widget', onMessage, onLoad, onLink, onFailure, title, style } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const pagePort = useRef<MessagePort>(undefined);
  const leaveTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [key] = useState(randomUuid);

  useEffect(() => {
    connect?.((...call) => pagePort.current?.postMessage(JSON.stringify(call)));
    return () => connect?.(null);
  }, [connect]);

  const receive = useEffectEvent(({ type, text }: Report) => {
    // A page that reloads connects again. If it doesn't, it has gone to another address.
    if (type === 'leave')
      leaveTimer.current = setTimeout(() => onFailure?.('The page has left its frame'), RECONNECT_MS);
    if (type === 'load') onLoad?.();
    if (type === 'message') onMessage?.(String(text));
    if (type === 'focus' && !isWriting()) pagePort.current?.postMessage('["__takeFocus"]');
  });
  const follow = useEffectEvent(({ link, file, name }: Wish) => {
    if (typeof link === 'string' && /^https?:\/\//i.test(link)) onLink?.(link);
    if (file) void saveFile(file, String(name));
  });
  // A layout effect listens before the page sends its port, which it does only once.
  useLayoutEffect(() => {
    const onPageMessage = ({ source, data, ports: [port] }: MessageEvent) => {
      const outer = frame.current?.contentWindow;
      if (data?.key !== key || source !== (kind === 'document' ? outer?.[0] : outer)) return;
      // The first message contains the port, and each later one a link or a file.
      if (!port) return follow(data);
      clearTimeout(leaveTimer.current);
      pagePort.current?.close();
      pagePort.current = port;
      const exceedsLimit = createFloodGuard();
      port.onmessage = (event) => {
        if (exceedsLimit()) port.close();
        else receive(event.data);
      };
    };
    window.addEventListener('message', onPageMessage);
    return () => {
      window.removeEventListener('message', onPageMessage);
      clearTimeout(leaveTimer.current);
      pagePort.current?.close();
    };
  }, [key, kind]);

  const isDocument = kind === 'document';
  const page = isDocument ? createBridge(key, ASK_FOR_FOCUS) + OWN_ADDRESS + html : createBridge(key) + html;

  const start = () => {
    if (isDocument && frame.current) startPage(frame.current, page, title);
  };
  const startNow = useEffectEvent(start);
  // Older versions of Firefox replace the empty document before its `load` event, so the page then starts again.
  useLayoutEffect(() => startNow(), [html]);

  return (
    <View style={style}>
      <iframe
        // A changed `srcDoc` would add a step to the browser's back button.
        key={html}
        ref={frame}
        title={title}
        sandbox={isDocument ? undefined : ALLOWANCES[kind]}
        allow={isDocument ? DEVICE_RIGHTS : undefined}
        {...(isDocument ? { onLoad: start } : { srcDoc: page })}
        style={{ border: 'none', width: '100%', height: '100%', colorScheme: 'normal' }}
      />
    </View>
  );
}
