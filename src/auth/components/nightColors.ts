/** The sign-in screens always show a night sky, whatever the theme is. */
export const nightColors = {
  background: '#191715',
  ink: '#F6F0E7',
  quietInk: 'rgba(246, 240, 231, 0.66)',
  faintInk: 'rgba(246, 240, 231, 0.5)',
  accent: '#E68C5C',
  logo: '#EAF3ED',
  /** For text and icons on bright buttons. */
  darkInk: '#20150D',
  card: 'rgba(35, 30, 27, 0.95)',
  raised: 'rgba(255, 245, 232, 0.07)',
  sunken: 'rgba(0, 0, 0, 0.26)',
  line: 'rgba(255, 240, 222, 0.12)',
  error: '#FFB9A3',
  errorSurface: 'rgba(214, 84, 52, 0.16)',
} as const;
