/*
 * Shows a recipe's prompt as selectable monospace text in a bottom sheet titled with the recipe's
 * name. The parent owns the open state: the sheet only reports through onClose.
 */
import { StyleSheet } from 'react-native';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

type RecipePromptSheetProps = { name: string; prompt: string; isOpen: boolean; onClose: () => void };

export function RecipePromptSheet({ name, prompt, isOpen, onClose }: RecipePromptSheetProps) {
  const { colors } = useTheme();
  // The base sizes go through this hook before use. In the style array below, later entries win,
  // so the theme's colour is applied last.
  const type = useSurfaceTypography(typography);
  return (
    <BottomSheet visible={isOpen} onClose={onClose} title={name}>
      <DynamicText selectable style={[styles.prompt, type.prompt, { color: colors.foreground }]}>
        {prompt}
      </DynamicText>
    </BottomSheet>
  );
}

const typography = { prompt: { fontSize: 13.5, lineHeight: 21, fontFamily: 'monospace' } };

const styles = StyleSheet.create({ prompt: { paddingHorizontal: 12, paddingBottom: 12 } });
