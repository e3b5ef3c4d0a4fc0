import type { TextStyle } from 'react-native';
import { useTheme } from './ThemeProvider';
import type { FontFamilySet } from './typefaces';

type StyleTable<Name extends string> = Record<Name, TextStyle>;

/** The given styles in the user's font and size. `styles` must keep its identity: define it outside the component. */
export function useSurfaceTypography<Name extends string>(styles: StyleTable<Name>): StyleTable<Name> {
  const { fontScale, fontFamily } = useTheme();
  return surfaceTypography(styles, fontScale, fontFamily);
}

/** A font face has its weight built in, so the weight only chooses the face. */
const faceByWeight: Record<string, 'medium' | 'semiBold' | 'bold' | undefined> = {
  500: 'medium',
  600: 'semiBold',
  700: 'bold',
  800: 'bold',
  bold: 'bold',
};

export function surfaceTypography<Name extends string>(
  styles: StyleTable<Name>,
  fontScale: number,
  faces: FontFamilySet,
): StyleTable<Name> {
  const scaled = { ...styles };
  for (const name in styles) {
    const { fontWeight = 'normal', ...style } = styles[name];
    if (typeof style.fontSize === 'number') {
      style.fontFamily ??= faces[faceByWeight[fontWeight] ?? 'regular'];
      style.fontSize *= fontScale;
    }
    if (typeof style.lineHeight === 'number') style.lineHeight *= fontScale;
    scaled[name] = style;
  }
  return scaled;
}
