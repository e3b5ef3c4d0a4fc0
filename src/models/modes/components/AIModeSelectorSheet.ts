import { lazyPanel } from '@/ui/lazyPanel';

/** Auto, the chat's exact model, and the presets for the next message. It is a page, and stands in a `SheetFrame`. */
export const AIModeSelectorSheet = lazyPanel(() => import('./AIModeList'), 'AIModeList');
