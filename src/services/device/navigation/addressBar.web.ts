/**
 * Swaps the current entry's address without navigating; passing `history.state` on keeps the
 * entry's `place`.
 */
export function showAddress(href: string) {
  history.replaceState(history.state, '', href);
}
