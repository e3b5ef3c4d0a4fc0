import type { TextStyle } from 'react-native';
import type { ThemeState } from '@/theme/ThemeProvider';
import { typeset } from '@/ui/controls/typography';

type StyleTable<Name extends string> = Record<Name, TextStyle>;

/** Sets a whole table of styles once, as `Text` would set each of them every time. */
export function surfaceTypography<Name extends string>(
  styles: StyleTable<Name>,
  look: Pick<ThemeState, 'colors' | 'fontFamily' | 'fontScale'>,
): StyleTable<Name> {
  const set = { ...styles };
  for (const name in styles) set[name] = typeset(look, {}, styles[name], true);
  return set;
}
