/** Tells the browser, which then draws scroll bars and form controls to match. */
export function overrideColorScheme(scheme: 'light' | 'dark' | 'system') {
  document.documentElement.style.colorScheme = scheme === 'system' ? 'light dark' : scheme;
}
