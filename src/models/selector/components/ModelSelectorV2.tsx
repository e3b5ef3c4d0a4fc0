import type { WaitingAttachment } from '@/models/selector/data/attachmentReadability';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { lazySheet } from '@/ui/lazyPart';

export type ModelSelectorProps = {
  /** The routing id of the current model. */
  selectedModel: string;
  attachments?: readonly WaitingAttachment[];
  /** Called as soon as the user chooses. The sheet then closes. */
  onSelectModel: (model: ModelInfo) => void;
  onClose: () => void;
};

const Sheet = lazySheet(() => import('./ModelSelectorSheet'), 'ModelSelectorSheet');

/** Lets the user choose an exact model. Keep it mounted, so that it remembers the chosen providers. */
export const ModelSelectorV2 = ({ isOpen, ...selector }: ModelSelectorProps & { isOpen: boolean }) => (
  <Sheet visible={isOpen} {...selector} />
);
