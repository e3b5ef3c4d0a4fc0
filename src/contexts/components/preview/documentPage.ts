/*
 * Builds a complete HTML page around a document's markup, with the theme's colours and sizes
 * written into its style sheet. Sides are given as start and end, so quotes and table cells follow
 * `direction`.
 */
import type { ThemeColors } from '@/theme/colors';

/**
 * `textScale` multiplies the base size of 16px: 1.5 gives 24px. Table text is relative to that, at
 * 0.9em or 21.6px.
 */
type Look = { colors: ThemeColors; colorMode: string; direction: string; textScale: number };

/** Returns a page with a document's HTML, in the app's colours. */
export const documentPage = (
  body: string,
  { colors, colorMode, direction, textScale }: Look,
) => `<!doctype html>
<html dir="${direction}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  html { overscroll-behavior-x: contain; color-scheme: ${colorMode}; background: ${colors.background}; color: ${colors.foreground}; }
  body { margin: 0; padding: 20px; font: ${16 * textScale}px/1.6 system-ui, sans-serif; overflow-wrap: anywhere; -webkit-text-size-adjust: none; }
  h1, h2, h3 { line-height: 1.3; }
  a { color: ${colors.primary}; }
  img { max-width: 100%; }
  table { min-width: 100%; border-collapse: collapse; font-size: 0.9em; overflow-wrap: normal; }
  th, td { border: 1px solid ${colors.border}; padding: 8px; text-align: start; vertical-align: top; }
  th, pre { background: ${colors.inputSurface}; }
  pre { padding: 12px; overflow: auto; }
  blockquote { margin-inline: 0; padding-inline-start: 12px; border-inline-start: 2px solid ${colors.primary}; color: ${colors.mutedForeground}; }
</style>
<body>${body}</body>
</html>`;
