export const FLIGHT_PALETTES = {
  night: {
    /** The gradient's colours at the top, at 55% and at the bottom. */
    sky: ['#14120F', '#1C1815', '#2A2420'],
    glow: '#E68C5C',
    glowOpacity: 0.16,
    moon: '#F1E9DA',
    moonShade: '#D9CDB9',
    star: '#EAF3ED',
    clouds: ['#2A2521', '#332C27', '#3B332D'],
    shadow: '#000000',
    cloudShadowOpacity: 0.55,
    /** From back to front. */
    hills: ['#3A322B', '#2C2622', '#221E1B'],
    hillShadowOpacity: 0.5,
    planeShadowOpacity: 0.55,
    trail: '#E68C5C',
    stars: true,
  },
} as const;

export type FlightPalette = (typeof FLIGHT_PALETTES)[keyof typeof FLIGHT_PALETTES];
