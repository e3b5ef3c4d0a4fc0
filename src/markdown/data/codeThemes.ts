/*
 * Provides the colours and font styles of highlighted code for each app theme, in dark and light
 * mode. Each palette of eight colours goes through one function, which spreads them over the
 * highlighter's class names. This happens once, when the module is loaded, so later lookups return
 * the same shared objects, and a change to one would show wherever it is used.
 */
import type { ThemeName } from '@/theme/colors';

/** The styles of highlighted code, by the highlighter's class names. */
export type CodeTheme = Record<string, CodeStyle | undefined>;
type CodeStyle = { color?: string; fontStyle?: 'italic'; fontWeight?: 'bold' };

/**
 * A palette must set all eight roles, or it doesn't compile.
 */
type Colors = Record<
  'comment' | 'keyword' | 'string' | 'number' | 'name' | 'type' | 'tag' | 'constant',
  string
>;

/**
 * Several classes share one colour: with the stock dark palette, "hljs-string" and "hljs-addition"
 * both get "#98c379". Classes that aren't listed have no entry, so a lookup can give `undefined`.
 */
function codeTheme({ comment, keyword, string, number, name, type, tag, constant }: Colors): CodeTheme {
  const colors: Record<string, string> = {
    'hljs-comment': comment,
    'hljs-quote': comment,
    'hljs-keyword': keyword,
    'hljs-doctag': keyword,
    'hljs-formula': keyword,
    'hljs-string': string,
    'hljs-regexp': string,
    'hljs-addition': string,
    'hljs-attribute': string,
    'hljs-number': number,
    'hljs-attr': number,
    'hljs-variable': number,
    'hljs-template-variable': number,
    'hljs-selector-class': number,
    'hljs-selector-attr': number,
    'hljs-selector-pseudo': number,
    'hljs-title': name,
    'hljs-symbol': name,
    'hljs-bullet': name,
    'hljs-link': name,
    'hljs-meta': name,
    'hljs-selector-id': name,
    'hljs-built_in': type,
    'hljs-type': type,
    // The highlighter uses this class together with "hljs-title" for the names of classes.
    class_: type,
    'hljs-section': tag,
    'hljs-name': tag,
    'hljs-selector-tag': tag,
    'hljs-deletion': tag,
    'hljs-subst': tag,
    'hljs-literal': constant,
  };
  const theme: CodeTheme = {
    'hljs-strong': { fontWeight: 'bold' },
    'hljs-emphasis': { fontStyle: 'italic' },
  };
  // This replaces whole entries, so a class that is also in the object above would lose its font
  // style.
  for (const [part, color] of Object.entries(colors)) theme[part] = { color };
  // This has to follow the loop above, which would otherwise overwrite the italics. The spread
  // keeps the colour that the loop has set.
  for (const part of ['hljs-comment', 'hljs-quote']) theme[part] = { ...theme[part], fontStyle: 'italic' };
  return theme;
}

const stockDarkCodeTheme = codeTheme({
  comment: '#8b919c',
  keyword: '#c678dd',
  string: '#98c379',
  number: '#d19a66',
  name: '#61aeee',
  type: '#e6c07b',
  tag: '#e57c84',
  constant: '#56b6c2',
});
const stockLightCodeTheme = codeTheme({
  comment: '#70727a',
  keyword: '#a626a4',
  string: '#3c7d3b',
  number: '#8a5d00',
  name: '#2f62d0',
  type: '#946200',
  tag: '#c0392d',
  constant: '#00708f',
});
const graphiteDarkCodeTheme = codeTheme({
  comment: '#868e99',
  keyword: '#93b4e4',
  string: '#a5c9a1',
  number: '#d7b98e',
  name: '#9fcbf3',
  type: '#bcc6dc',
  tag: '#e39a97',
  constant: '#83c5ca',
});
const graphiteLightCodeTheme = codeTheme({
  comment: '#6b7280',
  keyword: '#3f5f8a',
  string: '#3a6c45',
  number: '#85571b',
  name: '#2b5d9b',
  type: '#565b88',
  tag: '#a5423c',
  constant: '#1d6f74',
});
const midnightDarkCodeTheme = codeTheme({
  comment: '#7f92ac',
  keyword: '#8eb0ec',
  string: '#9ccfa8',
  number: '#e0b483',
  name: '#7cc7ec',
  type: '#c5b4ee',
  tag: '#ee9a9a',
  constant: '#76d0c4',
});
const midnightLightCodeTheme = codeTheme({
  comment: '#5f6f85',
  keyword: '#2d4f95',
  string: '#2f6f4a',
  number: '#8a5410',
  name: '#13659a',
  type: '#5d46a3',
  tag: '#a83a44',
  constant: '#0f6e68',
});
const emberDarkCodeTheme = codeTheme({
  comment: '#9d9086',
  keyword: '#ee9a6e',
  string: '#b5c689',
  number: '#e3b568',
  name: '#f0c597',
  type: '#dcabc6',
  tag: '#ea8f85',
  constant: '#8fc6b6',
});

/**
 * The key type makes a new theme name fail to compile until it has both modes. Themes may share an
 * entry: "ember" and "gold" look the same in both modes, and their light mode is also that of
 * "sage".
 */
const themes: Record<ThemeName, { dark: CodeTheme; light: CodeTheme }> = {
  graphite: { dark: graphiteDarkCodeTheme, light: graphiteLightCodeTheme },
  midnight: { dark: midnightDarkCodeTheme, light: midnightLightCodeTheme },
  sage: { dark: stockDarkCodeTheme, light: stockLightCodeTheme },
  ember: { dark: emberDarkCodeTheme, light: stockLightCodeTheme },
  gold: { dark: emberDarkCodeTheme, light: stockLightCodeTheme },
};

export const getCodeTheme = (themeName: ThemeName, colorMode: 'light' | 'dark') =>
  themes[themeName][colorMode];
