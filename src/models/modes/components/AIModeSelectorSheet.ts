import { lazyPanel } from '@/ui/lazyPanel';

/** Lists Auto, the chat's exact model, and the presets for the next message. Place it in a `SheetFrame`. */
export const AIModeSelectorSheet = lazyPanel(() => import('./AIModeList'), 'AIModeList');
