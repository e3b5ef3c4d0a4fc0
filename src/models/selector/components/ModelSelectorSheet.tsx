/*
 * Hosts the selector in a sheet and switches between two pages, the model list and the details of
 * one model. The state lives here, above both pages, so a search survives a look at the details.
 * Whether state.detailed is set decides which page shows.
 */
import { useCopy } from '@/i18n/useCopy';
import { useModels } from '@/models/data/modelsFromInit';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { useTheme } from '@/theme/ThemeProvider';
import { SheetDragArea } from '@/ui/sheet/dragArea/SheetDragArea';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { ModelDetailSheet } from './ModelDetailSheet';
import { ModelListPage } from './ModelListPage';
import type { ModelSelectorProps } from './ModelSelectorV2';
import { useSelectorState } from './useSelectorState';

/**
 * One shared array keeps the same identity across renders, where a new literal would look like a
 * change each time.
 */
const NONE: never[] = [];

export function ModelSelectorSheet(props: ModelSelectorProps & { visible: boolean }) {
  const { visible, selectedModel, attachments = NONE, onSelectModel, onClose } = props;
  const { colors } = useTheme();
  const copy = useCopy(getModelSelectorCopy);
  const models: ModelInfo[] = useModels().data ?? NONE;
  const [state, change] = useSelectorState(visible, models, selectedModel);
  // Uses the newest version from the catalogue, so that the model's star is up to date.
  const detailed = models.find(({ id }) => id === state.detailed?.id) ?? state.detailed;
  // Clears only the detailed model, so the list returns with its filters as they were.
  const showList = () => change({ detailed: null });

  // Going back is offered only on the details page, where it leads to the list. Dragging is off
  // while a menu is open.
  return (
    <SheetFrame
      visible={visible}
      label={copy.selector.title}
      avoidKeyboard
      height={0.93}
      dismissDistance={120}
      backdropColor="transparent"
      style={{ backgroundColor: colors.background, boxShadow: '0 -4px 24px rgba(0, 0, 0, 0.14)' }}
      onBack={detailed ? showList : undefined}
      onClose={onClose}
    >
      <SheetDragArea enabled={!state.menu}>
        {detailed ? (
          <ModelDetailSheet
            model={detailed}
            isSelected={detailed.openrouter_id === selectedModel}
            onBack={showList}
            onSelect={onSelectModel}
          />
        ) : (
          <ModelListPage
            state={state}
            onChange={change}
            selectedModel={selectedModel}
            attachments={attachments}
            onSelect={onSelectModel}
          />
        )}
      </SheetDragArea>
    </SheetFrame>
  );
}
