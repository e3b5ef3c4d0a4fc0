import { useEffect } from 'react';
import { useTheme } from '@/theme/ThemeProvider';

/** The splash and the sign-in screens are dark in every theme. public/index.html starts with the same colour. */
const DARK = '#0c0a09';

/**
 * Gives the browser's own bars the colour of the screen, which is dark if `style` is "light". The last one in the page
 * counts.
 */
export function AppStatusBar({ style }: { style: 'light' | 'dark' }) {
  const { colors, colorMode } = useTheme();
  const color = style === 'light' && colorMode === 'light' ? DARK : colors.background;

  useEffect(() => {
    colorBrowserBars();
    // After an unmount, the bar before this one counts again.
    return colorBrowserBars;
  }, [color]);

  return <div hidden data-bar-color={color} />;
}

function colorBrowserBars() {
  const color = [...document.querySelectorAll<HTMLElement>('[data-bar-color]')].at(-1)?.dataset.barColor;
  if (!color) return;
  // Safari colours its bars like the page, other browsers by the tag.
  document.body.style.backgroundColor = color;
  document.querySelector('[name="theme-color"]')?.setAttribute('content', color);
}
