import type { WaitingAttachment } from '@/models/selector/data/attachmentReadability';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { lazySheet } from '@/ui/lazyPart';

export type ModelSelectorProps = {
  /** The routing id of the model in use. */
  selectedModel: string;
  attachments?: readonly WaitingAttachment[];
  /** Called at the choice; the sheet then leaves. */
  onSelectModel: (model: ModelInfo) => void;
  onClose: () => void;
};

const Sheet = lazySheet(() => import('./ModelSelectorSheet'), 'ModelSelectorSheet');

/** Where the user picks one exact model. Keep it mounted: it remembers its category and its filter. */
export const ModelSelectorV2 = ({ isOpen, ...selector }: ModelSelectorProps & { isOpen: boolean }) => (
  <Sheet visible={isOpen} {...selector} />
);
