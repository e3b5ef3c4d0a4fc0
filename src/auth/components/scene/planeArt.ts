import { layer, softShadow } from './flightArt';

const stops = (...colors: string[]) =>
  colors
    .map((color, index) => `<stop offset="${index / (colors.length - 1)}" stop-color="${color}"/>`)
    .join('');

/** Light from above on paper, each face falling away from it differently. */
const gradients = `<defs>
  <linearGradient id="farWing" gradientUnits="userSpaceOnUse" x1="300" y1="90" x2="420" y2="235">${stops('#FFFCF2', '#ECE7DC')}</linearGradient>
  <linearGradient id="farFold" gradientUnits="userSpaceOnUse" x1="420" y1="130" x2="440" y2="225">${stops('#F3EEE2', '#D1C6B2')}</linearGradient>
  <linearGradient id="channel" gradientUnits="userSpaceOnUse" x1="200" y1="250" x2="600" y2="235">${stops('#D1C6B2', '#998976')}</linearGradient>
  <linearGradient id="keel" gradientUnits="userSpaceOnUse" x1="360" y1="280" x2="380" y2="345">${stops('#9E917D', '#CFC3AE')}</linearGradient>
  <linearGradient id="nearWing" gradientUnits="userSpaceOnUse" x1="100" y1="270" x2="680" y2="290">${stops('#FFFDF3', '#FFFEF6', '#ECE7DC')}</linearGradient>
</defs>`;

/** From the far wing to the near one; every face begins at the nose. */
const faces = `
  <path fill="url(#farWing)" d="M64 270 430 42 575 200Z"/>
  <path fill="url(#farFold)" d="M64 270 514 134 575 200Z"/>
  <path stroke="#FFFEF6" d="M64 270 430 42"/>
  <path stroke="#A89B85" opacity=".5" d="M64 270 514 134"/>
  <path fill="url(#channel)" d="M64 270 575 200 555 353Z"/>
  <path stroke="#FFFCF2" opacity=".7" d="M64 270 575 200"/>
  <path fill="url(#keel)" d="M64 270 618 242 555 353Z"/>
  <path stroke="#FFFCF2" opacity=".45" d="M64 270 555 353 590 290"/>
  <path fill="url(#nearWing)" d="M64 270 618 242 695 299Z"/>
  <path stroke="#A89B85" opacity=".45" d="M64 270 651 266"/>
  <path stroke="#FFFEF6" d="M64 270 618 242 695 299"/>
  <path stroke="#998976" opacity=".6" d="M64 271 695 300"/>`;

const outline = 'M64 270 430 42 575 200 569 245 618 242 695 299 586 294 555 353Z';

/** A folded sheet of paper, its nose to the left. Drawn 2.5 times as large as it flies. */
export const plane = layer(
  { x: 29, y: 108, width: 352, height: 228 },
  `<g transform="translate(45 138) scale(.4)" fill="none" stroke-width="2" stroke-linejoin="round" stroke-linecap="round">
    ${gradients}${softShadow(outline, { blur: 35, drop: 40, opacity: 0.55 })}${faces}
  </g>`,
);
