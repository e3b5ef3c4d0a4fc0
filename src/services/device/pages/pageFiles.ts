import { asRecord, asText, parseJson } from '@/services/parse';
import { decodeUrlPart } from '@/services/urls';

/**
 * The part of a page's script that handles its links and "Download" buttons. The script around it defines
 * `followLink(event, href)`, `saveFile(file, name)` for a Blob or a `data:` address, and `refuseNewTab(event)`.
 *
 * A page can save files once the user has pressed anything in it, because creating a file may take a while. The page's
 * security policy forbids reading a `blob:` address, so `files` has the content. Many "Download" buttons click a link
 * that isn't in the document, so its events don't reach the window. In an SVG, such as a diagram, a link may have an
 * `xlink:href`.
 *
 * After a middle click, or one with a key such as Ctrl or Alt, the browser would open or save the link's target itself.
 * So the script follows the link before the page can stop the event.
 */
export const LINK_SCRIPT = `
let press;
for (const type of ['click', 'auxclick'])
  addEventListener(type, (event) => {
    try {
      if (event.isTrusted && event.button < 2) press = event;
      if (event.button === 1 || event.ctrlKey || event.metaKey || event.shiftKey || event.altKey) follow(event);
    } finally {
      refuseNewTab(event);
    }
  }, true);
const files = new Map();
const { createObjectURL, revokeObjectURL } = URL;
URL.createObjectURL = (file) => {
  const url = createObjectURL(file);
  files.set(url, file);
  return url;
};
URL.revokeObjectURL = (url) => {
  files.delete(url);
  revokeObjectURL(url);
};
const follow = (event) => {
  const link = event.composedPath().find((node) => node.matches?.('a[*|href], area[href]'));
  if (!link || event.defaultPrevented || link.isContentEditable) return;
  const href = (link.href?.baseVal ?? link.getAttribute('href')).trim();
  const name = link.getAttribute('download');
  if (name === null || !/^(blob|data):/i.test(href)) return followLink(event, href);
  event.preventDefault();
  if (press) saveFile(files.get(href) ?? href, name);
};
addEventListener('click', follow);
for (const name of ['click', 'dispatchEvent']) {
  const original = HTMLAnchorElement.prototype[name];
  HTMLAnchorElement.prototype[name] = function (...args) {
    if (!this.isConnected) this.addEventListener('click', follow, { once: true });
    return original.apply(this, args);
  };
}`;

/**
 * The script with which a page on a phone begins. It sends files to the app, because a phone's web view can't save them.
 * The web view itself follows links.
 */
export const PHONE_FILE_SCRIPT = `<!doctype html><script>{
document.currentScript.remove();
const followLink = () => {};
const refuseNewTab = () => {};
const saveFile = async (file, name) => {
  const savedFile = typeof file === 'string' ? file : await new Promise((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result);
    reader.readAsDataURL(file);
  });
  ReactNativeWebView.postMessage(JSON.stringify({ savedFile, name }));
};
${LINK_SCRIPT}
}</script>`;

export type SavedFile = { name: string; content: { text: string } | { base64: string } };

/** Returns the file that `PHONE_FILE_SCRIPT` has sent, or null for any other message. */
export function readSavedFile(message: string): SavedFile | null {
  if (!message.startsWith('{"savedFile":')) return null;
  const { savedFile, name } = asRecord(parseJson(message));
  const [, base64, data = ''] = /^data:[^,]*?(;base64)?,(.*)$/is.exec(asText(savedFile) ?? '') ?? [];
  const content = decodeUrlPart(data) ?? data;
  return { name: asText(name) || 'download', content: base64 ? { base64: content } : { text: content } };
}
