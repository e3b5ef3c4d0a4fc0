import type { SheetFrameProps } from '@/ui/sheet/SheetFrame';

/** For a sheet in which the user searches for something to add to a folder. */
export const PICKER_SHEET = {
  avoidKeyboard: true,
  height: 0.78,
  backdropColor: 'rgba(0, 0, 0, 0.5)',
  dismissDistance: 120,
} satisfies Partial<SheetFrameProps>;
