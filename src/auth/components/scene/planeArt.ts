import { type Frame, layer, softShadow } from './flightArt';
import type { FlightPalette } from './flightPalettes';

/** The gradient of each face of the plane: from x1 y1 to x2 y2, then its colours. */
const PLANE_GRADIENTS = {
  farWing: '300 90 420 235 #FFFCF2 #ECE7DC',
  farWall: '420 130 440 225 #ECE7DC #D1C6B2',
  tail: '200 250 600 235 #D1C6B2 #998976',
  keel: '360 280 380 345 #9E917D #D1C6B2',
  leftWing: '120 260 590 195 #FFFDF3 #ECE7DC',
  channel: '200 255 600 228 #D1C6B2 #A89B85 #998976',
  smallFold: '530 295 570 345 #ECE7DC #D1C6B2',
  nearWing: '100 270 660 255 #FFFDF3 #FFFEF6 #ECE7DC',
  fold: '380 268 376 290 #FFFCF2 #ECE7DC',
  foldLight: '100 270 660 270 #FFFEF6 #FFFCF2',
  edge: '64 270 695 299 #ECE7DC #D1C6B2 #A89B85',
};

const gradients = Object.entries(PLANE_GRADIENTS).map(([id, gradient]) => {
  const [x1, y1, x2, y2, ...tones] = gradient.split(' ');
  const stops = tones.map(
    (tone, index) => `<stop offset="${index / (tones.length - 1)}" stop-color="${tone}"/>`,
  );
  return `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stops.join('')}</linearGradient>`;
});

/** Drawn from the far wing to the near one. The nose is at 64 270. */
const PLANE_PATHS = `
  <path fill="url(#farWing)" d="M64 270 430 42 575 200Z"/>
  <path fill="url(#farWall)" d="M64 270 514 134 575 200Z"/>
  <path stroke="#FFFEF6" d="M64 270 430 42"/>
  <path stroke="#FFFCF2" opacity=".7" d="M64 270 514 134"/>

  <path fill="url(#tail)" d="M64 270 575 200 555 353Z"/>
  <path fill="url(#keel)" d="M64 270 618 242 555 353Z"/>
  <path stroke="#998976" opacity=".5" d="M575 200 569 245"/>
  <path stroke="#FFFCF2" opacity=".45" d="M64 270 555 353"/>

  <path fill="url(#leftWing)" d="M64 270 562 180 592 212Z"/>
  <path fill="url(#channel)" d="M64 270 592 212 584 245Z"/>
  <path stroke="#FFFEF6" d="M64 270 562 180"/>
  <path stroke="#A89B85" stroke-width="1" opacity=".6" d="M64 270 592 212"/>

  <path fill="url(#smallFold)" d="M555 353 590 291 528 290Z"/>
  <path stroke="#998976" opacity=".5" d="M528 290 555 353"/>
  <path fill="#B9A67F" d="M555 353 528 290 519 347Z" opacity=".55"/>
  <path stroke="#FFFCF2" opacity=".6" d="M555 353 590 291"/>

  <path fill="url(#nearWing)" d="M64 270 618 242 695 299Z"/>
  <path stroke="#FFFEF6" d="M64 270 618 242 695 299"/>

  <path fill="url(#fold)" d="M64 270 651 266 695 299Z"/>
  <path fill="url(#foldLight)" opacity=".8" d="M64 270 651 266 666 278Z"/>
  <path stroke="#FFFEF6" stroke-width="3" d="M64 270 651 266"/>
  <path stroke="#FFFDF3" stroke-width="1" opacity=".7" d="M64 270 666 278"/>

  <path stroke="url(#edge)" d="M64 270 695 299"/>
  <path stroke="#998976" stroke-width="3" opacity=".32" d="M110 275 586 297"/>

  <path fill="#DDD0B7" d="M64 270 84 258 88 274Z"/>
  <path stroke="#FFFEF6" stroke-linecap="round" d="M65 269 84 258"/>`;

const outline = 'M64 270 430 42 562 180 592 212 584 244 618 242 695 299 588 294 555 353Z';

/** The plane's position and size in the scene, with room for its shadow. */
export const PLANE: Frame = { x: 29, y: 108, width: 352, height: 228 };

/** The paper plane, with its nose to the left. Its paths are drawn 2.5 times as large. */
export const plane = ({ shadow, planeShadowOpacity }: FlightPalette) =>
  layer(
    PLANE,
    `<defs>${gradients.join('')}</defs>`,
    `<g transform="translate(45 138) scale(.4)" fill="none" stroke-width="2" stroke-linejoin="round">
      ${softShadow(outline, { blur: 35, drop: 40, opacity: planeShadowOpacity, color: shadow })}${PLANE_PATHS}
    </g>`,
  );
