/**
 * Describes two paper textures, each a bundled square tile with its size, and the low opacities
 * that keep them faint in the light and dark themes.
 */
export type BackgroundProps = { surface?: 'page' | 'sidebar' };

export type Texture = { size: number; image: number };

/** Tiles without visible seams, created by scripts/assets/paperTextures.ts. */
export const textures: Record<'grain' | 'fiber', Texture> = {
  grain: { size: 192, image: require('../../assets/textures/paper-grain-192.png') },
  fiber: { size: 288, image: require('../../assets/textures/paper-fiber-288.png') },
};

export const textureOpacity = { light: 0.025, dark: 0.018 };
export const FIBER_OPACITY = 0.4;
