import type { SheetFrameProps } from '@/ui/sheet/SheetFrame';

/** A sheet in which something is searched for and put into a folder. */
export const PICKER_SHEET = {
  avoidKeyboard: true,
  height: 0.78,
  backdropColor: 'rgba(0, 0, 0, 0.5)',
  dismissDistance: 120,
} satisfies Partial<SheetFrameProps>;
