import { type PropsWithChildren, useLayoutEffect } from 'react';

/** The page and its windows are as high as what one sees of them: nothing lies behind the on-screen keyboard. */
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

/** iPhones lay the keyboard over the page, and push that up until the field is in view. */
function fitPageTo({ height, scale, pageTop }: VisualViewport) {
  const { style } = document.body;
  // Of a page that is pinched larger, one sees less without any keyboard.
  const room = height * scale;
  const wasCovered = style.height !== '';
  const isCovered = document.documentElement.clientHeight - room > 1;
  const isPushed = scale === 1 && pageTop > 0;

  style.height = isCovered ? `${room}px` : '';
  // Windows, which are fixed, keep to the page only where it is transformed.
  style.transform = isCovered ? `translateY(${isPushed ? pageTop : 0}px)` : '';
  if (isPushed) window.scrollTo(0, 0);
  if (isCovered && !wasCovered) document.activeElement?.scrollIntoView({ block: 'nearest' });
}
