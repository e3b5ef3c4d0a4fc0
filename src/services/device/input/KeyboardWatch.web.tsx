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
 * When the keyboard opens, Safari on an iPhone scrolls the page up until the focused field is visible. This makes the
 * page shorter instead.
 */
function fitPageTo({ height, scale, pageTop }: VisualViewport) {
  const { style } = document.body;
  // The height without zoom: a page that is zoomed in shows less, even without a keyboard.
  const visibleHeight = height * scale;
  const wasCovered = style.height !== '';
  const isCovered = document.documentElement.clientHeight - visibleHeight > 1;
  const isPushed = scale === 1 && pageTop > 0;

  style.height = isCovered ? `${visibleHeight}px` : '';
  // Modals have a fixed position. The transform keeps them within the body.
  style.transform = isCovered ? `translateY(${isPushed ? pageTop : 0}px)` : '';
  if (isPushed) window.scrollTo(0, 0);
  if (isCovered && !wasCovered) document.activeElement?.scrollIntoView({ block: 'nearest' });
}
