import type { TextStyle } from 'react-native';
import type { ThemeState } from '@/theme/ThemeProvider';
import { typeset } from '@/ui/controls/typography';

type StyleTable<Name extends string> = Record<Name, TextStyle>;

/** Applies the user's font settings to a table of styles at once, so that `Text` needn't do it at each render. */
export function surfaceTypography<Name extends string>(
  styles: StyleTable<Name>,
  look: Pick<ThemeState, 'colors' | 'fontFamily' | 'fontScale'>,
): StyleTable<Name> {
  const set = { ...styles };
  for (const name in styles) set[name] = typeset(look, {}, styles[name], true);
  return set;
}
