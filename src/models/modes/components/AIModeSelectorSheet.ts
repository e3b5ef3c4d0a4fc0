import { lazyPart } from '@/ui/lazyPart';

/** Auto, the chat's exact model, and the presets for the next message. It is a page, and stands in a `SheetFrame`. */
export const AIModeSelectorSheet = lazyPart(() => import('./AIModeList'), 'AIModeList');
