/*
 * Watches the document from its start and replaces each text that is added or changed, as a
 * translating browser does.
 */
import type { Page } from '@playwright/test';

/** Simulates a browser that translates all pages from the next one on: it moves each text into new `font` elements. */
export const translatePages = (page: Page) =>
  page.addInitScript(() => {
    function move(text: Text) {
      const parent = text.parentElement;
      // Text already inside a `font` is skipped. Each move adds nodes that the observer reports
      // again, so without this the wrapping would never end.
      if (
        !text.data.trim() ||
        !parent ||
        parent.closest('script, style, title, textarea, [translate="no"], font')
      )
        return;
      const wrapper = document.createElement('font');
      // The original node leaves the page, so code that still holds it, as React does, then
      // updates text that nobody sees.
      text.replaceWith(wrapper);
      wrapper.appendChild(document.createElement('font')).textContent = text.data;
    }
    function translate(node: Node) {
      if (node instanceof Text) return move(node);
      const texts = document.createTreeWalker(node, NodeFilter.SHOW_TEXT);
      // Collects all texts before moving any, as replacing the walker's current node would cut its
      // walk short.
      const found: Text[] = [];
      while (texts.nextNode()) found.push(texts.currentNode as Text);
      found.forEach(move);
    }
    new MutationObserver((changes) => {
      for (const { type, target, addedNodes } of changes)
        for (const node of type === 'characterData' ? [target] : addedNodes) translate(node);
    }).observe(document, { childList: true, characterData: true, subtree: true });
  });
