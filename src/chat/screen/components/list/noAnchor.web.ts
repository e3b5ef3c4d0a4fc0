import type { ViewStyle } from 'react-native';

/** When a list grows above the screen, the browser holds another view in place than this one. */
export const noAnchor: ViewStyle & { overflowAnchor: string } = { overflowAnchor: 'none' };
