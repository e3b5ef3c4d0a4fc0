/** The consent screen is dark in every theme. Only its accents take the theme's primary colour. */
export const consentColors = {
  background: '#0C0A09',
  ink: '#FAFAFA',
  label: '#D6D3D1',
  subtitle: '#A8A29E',
  detail: '#78716C',
  decline: '#57534E',
  card: 'rgba(255, 255, 255, 0.04)',
  border: 'rgba(255, 255, 255, 0.07)',
  line: 'rgba(255, 255, 255, 0.05)',
} as const;
