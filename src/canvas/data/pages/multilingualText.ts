/**
 * Builds one font-family value and a block of declarations for text that may mix scripts. The
 * lists are joined in the order in which they stand here, and a browser takes, for each character,
 * the first family that it has with a glyph for it. Moving a key can therefore change the font of
 * a whole script, and `sans-serif` has to stay last.
 */
const FAMILIES = {
  system: ['system-ui', '-apple-system', 'BlinkMacSystemFont', 'SF Pro Text'],
  devanagari: ['Noto Sans Devanagari', 'Kohinoor Devanagari', 'Devanagari Sangam MN', 'Nirmala UI', 'Mangal'],
  bengali: ['Noto Sans Bengali', 'Kohinoor Bangla', 'Bangla Sangam MN', 'Vrinda'],
  tamil: ['Noto Sans Tamil', 'Tamil Sangam MN', 'InaiMathi', 'Latha'],
  telugu: ['Noto Sans Telugu', 'Telugu Sangam MN', 'Kohinoor Telugu', 'Gautami'],
  kannada: ['Noto Sans Kannada', 'Kannada Sangam MN', 'Kohinoor Kannada', 'Tunga'],
  malayalam: ['Noto Sans Malayalam', 'Malayalam Sangam MN', 'Kohinoor Malayalam', 'Kartika'],
  gujarati: ['Noto Sans Gujarati', 'Gujarati Sangam MN', 'Kohinoor Gujarati', 'Shruti'],
  gurmukhi: ['Noto Sans Gurmukhi', 'Gurmukhi MN', 'Gurmukhi Sangam MN', 'Raavi'],
  arabic: ['SF Arabic', 'Noto Sans Arabic', 'Noto Naskh Arabic', 'Geeza Pro'],
  hebrew: ['Noto Sans Hebrew', 'Arial Hebrew'],
  thai: ['Noto Sans Thai', 'Thonburi', 'Leelawadee UI'],
  appleChineseAndJapanese: ['PingFang SC', 'Hiragino Sans GB', 'Hiragino Kaku Gothic ProN'],
  windowsChineseAndJapanese: ['Yu Gothic', 'Meiryo', 'Microsoft YaHei'],
  otherChineseAndJapanese: ['Noto Sans SC', 'Noto Sans CJK SC', 'Noto Sans JP'],
  korean: ['Apple SD Gothic Neo', 'Malgun Gothic', 'Noto Sans KR'],
  anyScript: ['Segoe UI', 'Arial Unicode MS', 'Arial', 'sans-serif'],
};

/**
 * In quotes, a keyword such as `sans-serif` would only name a font. The names must match those
 * above exactly: `Arial` stays bare, `Noto Sans Thai` gets quotes.
 */
const WITHOUT_QUOTES = ['system-ui', '-apple-system', 'BlinkMacSystemFont', 'Arial', 'sans-serif'];

/** For pages in any script. Each device uses the fonts that it has. */
export const CANVAS_MULTILINGUAL_SANS_FONT_STACK = Object.values(FAMILIES)
  .flat()
  .map((family) => (WITHOUT_QUOTES.includes(family) ? family : `"${family}"`))
  .join(', ');

/**
 * Has no selector, so it belongs inside a rule. `anywhere` breaks a word only where it would
 * overflow.
 */
export const CANVAS_MULTILINGUAL_TEXT_CSS = `
  font-kerning: normal;
  font-variant-ligatures: common-ligatures contextual;
  text-rendering: optimizeLegibility;
  word-break: normal;
  overflow-wrap: anywhere;`;
