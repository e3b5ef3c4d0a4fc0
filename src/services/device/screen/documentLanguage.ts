/** Sets the language by which screen readers in browsers choose their voice. Does nothing on phones. */
export function setDocumentLanguage(tag: string) {
  globalThis.document?.documentElement.setAttribute('lang', tag);
}
