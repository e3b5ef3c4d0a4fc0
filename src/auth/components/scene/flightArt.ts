import type { FlightPalette } from './flightPalettes';

/**
 * Draws the sign-in screen's background as SVG images: a paper plane in the night sky. A frame is the position and size
 * of one image.
 */
export type Frame = { x: number; y: number; width: number; height: number };

export const SCENE = { x: 0, y: 0, width: 390, height: 480 };

export const layer = ({ x, y, width, height }: Frame, ...shapes: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${x} ${y} ${width} ${height}">${shapes.join('')}</svg>`;

const SHADOW_STEPS = [0, 0.2, 0.4, 0.6, 0.8, 1];

/** Draws a soft shadow from ever wider outlines. A blur filter is much slower on phones. */
export function softShadow(
  outline: string,
  { blur, drop, opacity, color }: { blur: number; drop: number; opacity: number; color: string },
) {
  // Where all outlines overlap, they add up to `opacity`.
  const stepOpacity = 1 - (1 - opacity) ** (1 / SHADOW_STEPS.length);
  const steps = SHADOW_STEPS.map(
    (step) => `<path d="${outline}" stroke-width="${2 * blur * step}" opacity="${stepOpacity.toFixed(2)}"/>`,
  );
  return `<g transform="translate(0 ${drop})" fill="${color}" stroke="${color}" stroke-linejoin="round">${steps.join('')}</g>`;
}

/** Each star: x, y, radius and opacity. */
const STARS = `
129.1 57.1 .7 .3, 29.7 159.1 .7 .31, 164.4 82.8 1.8 .53, 8.1 14.5 .9 .6, 379.4 287.6 .7 .35, 229.8 64.9 .9 .73,
257.7 126.5 1.4 .78, 35.8 286.5 .7 .34, 376.7 19.7 .9 .26, 351.2 217.6 1.1 .28, 83.8 247.3 .7 .61, 62.4 16.3 1.1 .64,
318.5 194.4 .7 .4, 63.9 166.7 .9 .4, 301.5 68.2 1.4 .57, 221.2 94.2 .7 .63, 156.4 139.9 .7 .29, 227.6 125.3 .9 .39,
175.9 22.4 1.1 .36, 52.9 232 1.1 .57, 354.2 53.4 .9 .44, 242.6 173.7 .7 .34, 237.3 14.5 .7 .6, 292.6 98.8 .9 .5,
8.5 95.8 .7 .7, 111.2 140.6 1.1 .72, 275.8 277.8 .7 .35, 192.1 88.7 1.4 .54, 195.2 255.6 .9 .53, 338.1 107.2 .9 .61,
134.6 18.5 .7 .55, 246.8 256.4 1.8 .41, 261 28.4 1.4 .44, 123.9 178 .7 .63, 175 280.9 .7 .51, 233.8 202.8 1.1 .28,
169.1 223.3 1.1 .33, 44.2 47.1 .7 .59, 292.5 141.3 .7 .43, 76.1 47.3 .7 .52, 325.3 26.8 1.8 .34, 104 23.8 1.1 .48,
181.6 121.8 1.8 .71, 113.1 211.9 1.1 .51, 40.4 188.8 1.1 .28, 334.8 71.6 1.8 .57`;

const stars = STARS.split(',').map((star) => {
  const [x, y, r, opacity] = star.trim().split(' ');
  return `<circle cx="${x}" cy="${y}" r="${r}" opacity="${opacity}"/>`;
});

export const sky = (palette: FlightPalette) =>
  layer(
    SCENE,
    `<defs>
    <linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">
      <stop offset="0" stop-color="${palette.sky[0]}"/><stop offset=".55" stop-color="${palette.sky[1]}"/><stop offset="1" stop-color="${palette.sky[2]}"/>
    </linearGradient>
    <radialGradient id="glow" cx=".22" cy=".18" r=".55">
      <stop offset="0" stop-color="${palette.glow}" stop-opacity="${palette.glowOpacity}"/><stop offset="1" stop-color="${palette.glow}" stop-opacity="0"/>
    </radialGradient>
    <radialGradient id="horizon" cx=".5" cy="1" r=".8">
      <stop offset="0" stop-color="${palette.glow}" stop-opacity=".12"/><stop offset="1" stop-color="${palette.glow}" stop-opacity="0"/>
    </radialGradient>
    <radialGradient id="halo">
      <stop offset=".6" stop-color="${palette.shadow}" stop-opacity="${palette.cloudShadowOpacity}"/><stop offset="1" stop-color="${palette.shadow}" stop-opacity="0"/>
    </radialGradient>
    <clipPath id="moon"><circle cx="82" cy="96" r="29"/></clipPath>
  </defs>`,
    ...['sky', 'glow', 'horizon'].map((fill) => `<rect width="390" height="480" fill="url(#${fill})"/>`),
    palette.stars ? `<g fill="${palette.star}">${stars.join('')}</g>` : '',
    '<circle cx="82" cy="100" r="40" fill="url(#halo)"/>',
    `<circle cx="82" cy="96" r="29" fill="${palette.moon}"/>`,
    `<g fill="${palette.moonShade}">
    <circle cx="92" cy="88" r="29" opacity=".5" clip-path="url(#moon)"/>
    <circle cx="70" cy="104" r="5" opacity=".45"/><circle cx="90" cy="112" r="3" opacity=".4"/>
  </g>`,
  );

/** Five circles on a flat base, centred on 0 0. One unit is the cloud's `size`. */
const CLOUD = [
  'M-1.7 .05a.55 .55 0 1 1 1.1 0a.55 .55 0 1 1-1.1 0Z',
  'M-1.33-.28a.78 .78 0 1 1 1.56 0a.78 .78 0 1 1-1.56 0Z',
  'M-.8-.42a.95 .95 0 1 1 1.9 0a.95 .95 0 1 1-1.9 0Z',
  'M.13-.2a.72 .72 0 1 1 1.44 0a.72 .72 0 1 1-1.44 0Z',
  'M.85 .1a.5 .5 0 1 1 1 0a.5 .5 0 1 1-1 0Z',
  'M-1.4-.1H1.4a.3 .3 0 0 1 .3 .3v.05a.3 .3 0 0 1-.3 .3H-1.4a.3 .3 0 0 1-.3-.3V.2a.3 .3 0 0 1 .3-.3Z',
].join('');

export type Cloud = { x: number; y: number; size: number; color: 0 | 1 | 2 };

export const cloudFrame = ({ x, y, size }: Cloud): Frame => ({
  x: x - 1.75 * size - 24,
  y: y - 1.4 * size - 24,
  width: 3.5 * size + 48,
  height: 2 * size + 48,
});

export function cloud(shape: Cloud, { clouds, shadow, cloudShadowOpacity }: FlightPalette) {
  const { x, y, size, color } = shape;
  return layer(
    cloudFrame(shape),
    `<g transform="translate(${x} ${y}) scale(${size})">
      ${softShadow(CLOUD, { blur: 6 / size, drop: 6 / size, opacity: cloudShadowOpacity, color: shadow })}
      <path d="${CLOUD}" fill="${clouds[color]}"/>
    </g>`,
  );
}

export const trail = (palette: FlightPalette) =>
  layer(
    SCENE,
    `<path d="M297 230C355 262 415 192 505 252S470 212 530 242" fill="none" stroke="${palette.trail}" opacity=".55" stroke-width="2.2" stroke-linecap="round" stroke-dasharray=".01 9"/>`,
  );

/** The y coordinates of each hill's outline, from left to right. */
const HILLS = [
  [312.8, 289.5, 298.7, 339.5, 351.6, 327.1, 301.5, 293.8],
  [342.2, 365.2, 386.1, 389.1, 357.2, 344.9, 357.7, 388.4],
  [424.6, 426.1, 410, 393.4, 398.2, 414.6, 433.7, 421.4],
];

function hillOutline(levels: number[]) {
  // The outline extends 40 units beyond both sides of the scene: 470 units for 7 curves.
  const distance = 470 / 7;
  const curves = levels.slice(1).map((level, index) => {
    const x = -40 + distance * (index + 1);
    const middle = x - distance / 2;
    return `C${middle} ${levels[index]} ${middle} ${level} ${x} ${level}`;
  });
  return `M-40 ${levels[0]}${curves.join('')}V520H-40Z`;
}

export const hills = (palette: FlightPalette) =>
  layer(
    SCENE,
    ...HILLS.map((levels, index) => {
      const d = hillOutline(levels);
      // A soft dark rim separates the hills.
      const rim = (rise: number, share: number) =>
        `<path d="${d}" fill="${palette.shadow}" opacity="${palette.hillShadowOpacity * share}" transform="translate(0 -${rise})"/>`;
      return `${rim(8, 0.12)}${rim(3, 0.18)}<path d="${d}" fill="${palette.hills[index]}"/>`;
    }),
  );
