/*
 * Puts the prompt into a bottom sheet as selectable, monospaced text under the recipe's name and
 * icon. It keeps no state: the caller holds `isOpen` and has to clear it in `onClose`, or the
 * sheet stays up.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { Text } from '@/ui/controls/Text';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

type RecipePromptSheetProps = {
  name: string;
  icon: ReactNode;
  prompt: string;
  /**
   * The cards render the sheet even while it is closed, so this flag alone shows and hides it.
   */
  isOpen: boolean;
  onClose: () => void;
};

/** Shows the whole prompt behind a recipe's card. */
export function RecipePromptSheet({ name, icon, prompt, isOpen, onClose }: RecipePromptSheetProps) {
  const { text } = useCopy(getChatSecondaryCopy);
  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      title={name}
      titleLines={1}
      icon={icon}
      height={1}
      closeLabel={text('recipe.closePrompt')}
    >
      <Text selectable size={13.5} lineHeight={21} weight="mono" style={styles.prompt}>
        {prompt}
      </Text>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ prompt: { paddingHorizontal: 12, paddingBottom: 12 } });
