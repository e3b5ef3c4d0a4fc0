/*
 * Runs `surfaceTypography` on four styles with a scale of 1.1.
 */
import { fontFamilies } from './typefaces';
import { surfaceTypography } from './useSurfaceTypography';

test('a weight becomes a face, and sizes follow the user’s choice', () => {
  const styles = {
    title: { fontSize: 14, fontWeight: '700', lineHeight: 20 },
    heavy: { fontSize: 10, fontWeight: '900' },
    quote: { fontSize: 16, fontFamily: 'SourceSerif4-Italic' },
    row: { fontWeight: '600', padding: 8 },
  } as const;

  // 900 has no face of its own and falls back to the regular one, the quote keeps its own family,
  // and the row, lacking a font size, only loses its weight.
  expect(surfaceTypography(styles, 1.1, fontFamilies.modern)).toEqual({
    title: { fontSize: 14 * 1.1, fontFamily: 'DMSans-Bold', lineHeight: 20 * 1.1 },
    heavy: { fontSize: 10 * 1.1, fontFamily: 'DMSans-Regular' },
    quote: { fontSize: 16 * 1.1, fontFamily: 'SourceSerif4-Italic' },
    row: { padding: 8 },
  });
});
