import { getGreetingGlow, hslToHex } from '@/theme/colors';

/** Ellipses in a picture of 400 by 600. Each one covers those before it. */
const BLOOMS = [
  { x: 140, y: 220, width: 245, height: 195, strength: 0.64 },
  { x: 285, y: 315, width: 230, height: 210, strength: 0.54 },
  { x: 170, y: 260, width: 215, height: 190, strength: 0.2 },
];

/** How the light fades outwards: the distance from the middle, and the strength that is left there. */
const FALL_OFF = [
  [0, 1],
  [0.3, 0.64],
  [0.6, 0.23],
  [0.82, 0.045],
  [1, 0],
] as const;

/** Returns the light of an hour as an SVG file. In the page itself, its gradients' ids might not be unique. */
export function glowPicture(hour: number, primary: string, isDark: boolean) {
  const { a, b, opacity } = getGreetingGlow(hour);
  const colors = [hslToHex(`${a} 64%`), hslToHex(`${b} 60%`), primary];

  const blooms = BLOOMS.map(({ x, y, width, height, strength }, index) => {
    const stops = FALL_OFF.map(
      ([offset, share]) =>
        `<stop offset="${offset}" stop-color="${colors[index]}" stop-opacity="${strength * share}"/>`,
    );
    const gradient = `<radialGradient id="bloom${index}">${stops.join('')}</radialGradient>`;
    const shape = `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="url(#bloom${index})"/>`;
    return `<defs>${gradient}</defs>${shape}`;
  });
  return {
    svg: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 600" preserveAspectRatio="none">${blooms.join('')}</svg>`,
    opacity: opacity * (isDark ? 0.7 : 0.44),
  };
}
