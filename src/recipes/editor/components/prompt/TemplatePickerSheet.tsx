/*
 * Shows the template grid in a bottom sheet and hands the chosen template to the parent after a
 * short delay. The outer component only sets up the sheet; TemplateChoices, rendered inside it,
 * owns the marked card and the timing. A press gives haptic feedback and marks the card at once,
 * then a timer reports the template and closes the sheet.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import type { RecipeTemplate } from '@/recipes/editor/data/templates';
import { haptics } from '@/services/device/system/haptics';
import { Divider } from '@/ui/Divider';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { TemplateGrid } from './TemplateGrid';

/** Long enough to see which card was pressed. */
const PICK_DELAY_MS = 150;

type Props = { isOpen: boolean; onClose: () => void; onSelectTemplate: (template: RecipeTemplate) => void };

export function TemplatePickerSheet({ isOpen, onClose, onSelectTemplate }: Props) {
  const { recipe, canvas } = useCopy(getIosSecondarySurfacesCopy);
  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      height={1}
      title={recipe.chooseTemplate}
      description={recipe.templateSubtitle}
      closeLabel={canvas.cancel}
      header={<Divider />}
      contentStyle={styles.content}
    >
      <TemplateChoices onSelectTemplate={onSelectTemplate} />
    </BottomSheet>
  );
}

/**
 * Kept apart from TemplatePickerSheet so that useSheetActions is called beneath the BottomSheet
 * that it has to close.
 */
function TemplateChoices({ onSelectTemplate }: Pick<Props, 'onSelectTemplate'>) {
  const { close } = useSheetActions();
  const [pickedId, setPickedId] = useState<string | null>(null);

  function pick(template: RecipeTemplate) {
    haptics.mediumImpact();
    setPickedId(template.id);
    // The delay lets the marked card be painted before the sheet goes. The template is reported
    // before the sheet closes, and the mark is cleared last so that it does not linger if this
    // component stays mounted.
    setTimeout(() => {
      onSelectTemplate(template);
      close();
      setPickedId(null);
    }, PICK_DELAY_MS);
  }
  return <TemplateGrid pickedId={pickedId} onPress={pick} />;
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 20, paddingVertical: 8 } });
