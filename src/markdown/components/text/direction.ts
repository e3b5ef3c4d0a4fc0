import { createContext, use } from 'react';
import type { TextDirection } from '@/markdown/data/textDirection';

/** The direction of the block around a text. Undefined if platforms find it themselves, by the first letter. */
export const DirectionContext = createContext<TextDirection | undefined>(undefined);

const styles = {
  ltr: { writingDirection: 'ltr', textAlign: 'left' },
  rtl: { writingDirection: 'rtl', textAlign: 'right' },
} as const;

export const useIsRightToLeft = () => use(DirectionContext) === 'rtl';

export function useDirectionStyle() {
  const direction = use(DirectionContext);
  return direction && styles[direction];
}
