/** In a browser, screen readers choose their voice by it. Phones have no document. */
export function setDocumentLanguage(tag: string) {
  globalThis.document?.documentElement.setAttribute('lang', tag);
}
