import type { HarnessPreset } from '@/models/data/harnessPresets';
import { lazyPart, lazySheet } from '@/ui/lazyPart';

export type AIModeListProps = {
  selectionType: 'mode' | 'exact_model';
  selectedMode?: string | null;
  selectedModel?: string | null;
  isAutoMode: boolean;
  armedPresetId?: string | null;
  /** Null disarms. */
  onArmPreset: (preset: HarnessPreset | null) => void;
  onSelectAuto: () => void;
  /** Opens the model selector. It is called once the sheet has gone. */
  onAdvancedPress: () => void;
  onClose: () => void;
};

const List = lazyPart(() => import('./AIModeList'), 'AIModeList');
const Sheet = lazySheet(() => import('./AIModeList'), 'AIModeSheet');

/**
 * Auto, the chat's exact model, and the presets for the next message. Without `isOpen` it is only the list,
 * for a page of another sheet; with it, a sheet of its own.
 */
export const AIModeSelectorSheet = ({ isOpen, ...list }: AIModeListProps & { isOpen?: boolean }) =>
  isOpen === undefined ? <List {...list} /> : <Sheet visible={isOpen} {...list} />;
