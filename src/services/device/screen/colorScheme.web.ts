/** Tells the browser, which then draws scroll bars, form controls and its own bars to match. */
export function overrideColorScheme(scheme: 'light' | 'dark' | 'system', ground: string) {
  document.documentElement.style.colorScheme = scheme === 'system' ? 'light dark' : scheme;
  // Safari's bars take the colour of the page, and others' that of the tag.
  document.body.style.backgroundColor = ground;
  document.querySelector('[name="theme-color"]')?.setAttribute('content', ground);
}
