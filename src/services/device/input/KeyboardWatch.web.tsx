import { type PropsWithChildren, useLayoutEffect } from 'react';

/** Keeps the page and its modals as high as the visible area, so that the on-screen keyboard covers nothing. */
export function KeyboardWatch({ children }: PropsWithChildren) {
  useLayoutEffect(() => {
    const view = window.visualViewport;
    if (!view) return;
    const fit = () => fitPageTo(view);
    view.addEventListener('resize', fit);
    view.addEventListener('scroll', fit);
    return () => {
      view.removeEventListener('resize', fit);
      view.removeEventListener('scroll', fit);
    };
  }, []);
  return children;
}

/**
 * When the keyboard opens, Safari on an iPhone scrolls the page up to the focused field. This scrolls it back and makes
 * it shorter instead.
 */
function fitPageTo({ height, scale, pageTop }: VisualViewport) {
  const { style } = document.body;
  // The height without zoom, as a zoomed page shows less.
  const visibleHeight = height * scale;
  const hadKeyboard = style.height !== '';
  const hasKeyboard = document.documentElement.clientHeight - visibleHeight > 1;
  // While zoomed in, the user may have scrolled the page.
  const isScrolledBySafari = scale === 1 && pageTop > 0;

  style.height = hasKeyboard ? `${visibleHeight}px` : '';
  // Any transform, even by 0 pixels, keeps fixed modals within the body. `pageTop` puts the body where the user sees it
  // until `scrollTo` takes effect.
  style.transform = hasKeyboard ? `translateY(${isScrolledBySafari ? pageTop : 0}px)` : '';
  if (isScrolledBySafari) window.scrollTo(0, 0);
  if (hasKeyboard && !hadKeyboard) document.activeElement?.scrollIntoView({ block: 'nearest' });
}
