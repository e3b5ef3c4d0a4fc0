/**
 * Collects the app's fonts for browsers: `npx tsx scripts/assets/webFonts.ts`. Each font is split by character ranges,
 * so that a page downloads only those that it shows.
 */
import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const target = path.join(__dirname, '../../public/fonts');

/** The character ranges by their names in the package, and what each adds to the name of its file. */
const pieces = { latin: '', 'latin-ext': '-extended' };

/**
 * Fonts of the device, which show the text until the web font has loaded, and characters that it lacks. `metrics`
 * (width, and height above and below the baseline, in per cent) scale them to the web font's size, so that the layout
 * doesn't shift.
 */
const standIns = {
  sans: ['Arial', 'Liberation Sans', 'Roboto'],
  sansBold: ['Arial Bold', 'Liberation Sans Bold', 'Roboto Bold'],
  serif: ['Times New Roman', 'Liberation Serif', 'Noto Serif'],
  serifBold: ['Times New Roman Bold', 'Liberation Serif Bold', 'Noto Serif Bold'],
  serifItalic: ['Times New Roman Italic', 'Liberation Serif Italic', 'Noto Serif Italic'],
};

/**
 * For other scripts, browsers choose a font by themselves. For bold text in these scripts, some take a regular font and
 * thicken it, although the device has a bold one.
 */
const boldScripts = {
  'U+0900-097F,U+1CD0-1CFF,U+A8E0-A8FF': [
    'Noto Sans Devanagari',
    'Nirmala UI',
    'Kohinoor Devanagari',
    'Mangal',
  ],
  'U+0980-09FF': ['Noto Sans Bengali', 'Nirmala UI', 'Kohinoor Bangla', 'Vrinda'],
};

type Face = [name: string, weightAndStyle: string, standIn: keyof typeof standIns, ...metrics: number[]];

const sansFaces = (name: string, ascent: number, descent: number, width: number, bold: number): Face[] => [
  [`${name}-Regular`, '400-normal', 'sans', width, ascent, descent],
  [`${name}-Medium`, '500-normal', 'sans', width, ascent, descent],
  [`${name}-SemiBold`, '600-normal', 'sansBold', bold, ascent, descent],
  [`${name}-Bold`, '700-normal', 'sansBold', bold, ascent, descent],
];

const families: Record<string, Face[]> = {
  'dm-sans': sansFaces('DMSans', 99.2, 31, 104, 102),
  inter: sansFaces('Inter', 96.9, 24.1, 107, 102),
  'plus-jakarta-sans': sansFaces('PlusJakartaSans', 103.8, 22.2, 104, 101),
  'cormorant-garamond': [
    ['CormorantGaramond-Medium', '500-normal', 'serif', 97, 92.4, 28.7],
    ['CormorantGaramond-LightItalic', '300-italic', 'serifItalic', 87, 92.4, 28.7],
  ],
  'source-serif-4': [
    ['SourceSerif4-Regular', '400-normal', 'serif', 118, 103.6, 33.5],
    ['SourceSerif4-SemiBold', '600-normal', 'serifBold', 112, 103.6, 33.5],
    ['SourceSerif4-Italic', '400-italic', 'serifItalic', 108, 103.6, 33.5],
  ],
};

function unpack(name: string) {
  const folder = mkdtempSync(path.join(tmpdir(), 'fonts-'));
  execFileSync('npm', ['pack', '--silent', `@fontsource/${name}`], { cwd: folder });
  execFileSync('sh', ['-c', 'tar xzf *.tgz'], { cwd: folder });
  return path.join(folder, 'package');
}

const percent = (value: number) => `${Math.round(value)}%`;
const rules: string[] = [];
const copyrights: string[] = [];
let license = '';

for (const [family, faces] of Object.entries(families)) {
  const source = unpack(family);
  const ranges: Record<string, string> = JSON.parse(readFileSync(path.join(source, 'unicode.json'), 'utf8'));
  const licenseFile = path.join(__dirname, '../../node_modules/@expo-google-fonts', family, 'LICENSE_FONT');
  const [copyright = '', ...terms] = readFileSync(licenseFile, 'utf8').split('\n');
  copyrights.push(copyright);
  license = terms.join('\n');

  for (const [name, weightAndStyle, standIn, width = 100, ascent = 0, descent = 0] of faces) {
    const locals = standIns[standIn].map((font) => `local("${font}")`).join(',');
    const height = `ascent-override:${percent((ascent / width) * 100)};descent-override:${percent((descent / width) * 100)}`;
    rules.push(
      `@font-face{font-family:${name};src:${locals};size-adjust:${width}%;${height};line-gap-override:0%}`,
    );
    for (const [piece, suffix] of Object.entries(pieces)) {
      const file = `${name}${suffix}.woff2`;
      copyFileSync(
        path.join(source, 'files', `${family}-${piece}-${weightAndStyle}.woff2`),
        path.join(target, file),
      );
      rules.push(
        `@font-face{font-family:${name};src:url(${file});font-display:swap;unicode-range:${ranges[piece]}}`,
      );
    }
    if (!standIn.endsWith('Bold')) continue;
    for (const [range, fonts] of Object.entries(boldScripts)) {
      const bold = fonts.map((font) => `local("${font} Bold")`).join(',');
      rules.push(`@font-face{font-family:${name};src:${bold};unicode-range:${range}}`);
    }
  }
}

// Each font accepts all weights, or browsers would thicken "DMSans-Bold" in bold text: see src/theme/fontOf.web.ts.
const css = rules.join('\n').replaceAll('@font-face{', '@font-face{font-weight:100 900;');
writeFileSync(path.join(target, 'fonts.css'), `${css}\n`);
execFileSync('npx', ['biome', 'format', '--write', path.join(target, 'fonts.css')]);
writeFileSync(path.join(target, 'OFL.txt'), `${copyrights.join('\n')}\n${license}`);
