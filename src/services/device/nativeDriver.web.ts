/**
 * A constant false: browsers have no native driver for animations.
 */
export const hasNativeDriver = false;
