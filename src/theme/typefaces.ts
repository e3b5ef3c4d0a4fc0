/** The fonts of one font style, by the names under which they are registered. */
export type FontFamilySet = {
  regular: string;
  medium: string;
  semiBold: string;
  bold: string;
  serif: string;
  serifItalic: string;
};

const serifs = { serif: 'CormorantGaramond-Medium', serifItalic: 'CormorantGaramond-LightItalic' };

export const fontFamilies = {
  modern: {
    regular: 'DMSans-Regular',
    medium: 'DMSans-Medium',
    semiBold: 'DMSans-SemiBold',
    bold: 'DMSans-Bold',
    ...serifs,
  },
  classic: {
    regular: 'Inter-Regular',
    medium: 'Inter-Medium',
    semiBold: 'Inter-SemiBold',
    bold: 'Inter-Bold',
    ...serifs,
  },
  rounded: {
    regular: 'PlusJakartaSans-Regular',
    medium: 'PlusJakartaSans-Medium',
    semiBold: 'PlusJakartaSans-SemiBold',
    bold: 'PlusJakartaSans-Bold',
    ...serifs,
  },
} satisfies Record<string, FontFamilySet>;

export type FontStyle = keyof typeof fontFamilies;

/** The fonts for long texts, in every font style. */
export const readingFonts = {
  regular: 'SourceSerif4-Regular',
  semiBold: 'SourceSerif4-SemiBold',
  italic: 'SourceSerif4-Italic',
};

/** The factor by which each font size multiplies the app's text sizes. */
export const fontSizes = { compact: 0.9, default: 1, large: 1.1 };

export type FontSize = keyof typeof fontSizes;

export const appFonts = [
  ...new Set([...Object.values(fontFamilies).flatMap(Object.values<string>), ...Object.values(readingFonts)]),
];
