/*
 * Shows a recipe message as a card that unfolds from a short preview to the full list of values,
 * and opens the prompt in a sheet. The parent owns `isExpanded` and changes it in
 * `onToggleExpand`, whereas the sheet's state is kept here. The resize animation and the chevron
 * are exported, and the card of a recipe that is still to be sent uses them too, so both unfold
 * alike.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { RecipeTile } from '@/recipes/components/RecipeTile';
import { resolveRecipeColor } from '@/recipes/data/recipeColors';
import type { RecipeMessageMetadata } from '@/recipes/data/recipeMessageMetadata';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { SHEET_ENTER_SPRING } from '@/ui/sheet/motion';
import { RecipePromptSheet } from './RecipePromptSheet';
import { RecipePreview, RecipeVariables } from './RecipeVariables';

type RecipeMessageCardProps = {
  recipeMetadata: RecipeMessageMetadata;
  /** The whole text of the message. */
  promptContent: string;
  /**
   * Not used by the card itself, but passed on to the views that show the values.
   */
  chatId?: string | null;
  /**
   * The parent must change this after `onToggleExpand`, or the card stays as it is.
   */
  isExpanded: boolean;
  onToggleExpand: () => void;
};

/**
 * Takes 200 ms. Views that stay in place move smoothly to their new size, and those that come or
 * go are faded.
 */
export const RESIZE_ANIMATION = LayoutAnimation.create(200, 'easeInEaseOut', 'opacity');

/** Replaces the text of a message that was created from a recipe with the recipe's name and the user's values. */
export function RecipeMessageCard(props: RecipeMessageCardProps) {
  const { recipeMetadata, promptContent, chatId, isExpanded, onToggleExpand } = props;
  const { name, description, icon, variables } = recipeMetadata;
  const { colors } = useTheme();
  const accent = resolveRecipeColor(recipeMetadata.color, colors.primary);
  const [isPromptOpen, setIsPromptOpen] = useState(false);

  // The haptic is called by hand, since the `Pressable` below has no `haptic` prop set.
  function toggle() {
    haptics.lightImpact();
    // Has to precede `onToggleExpand`, as it covers only the next layout change. Called
    // afterwards, it could miss the resize and animate something unrelated.
    LayoutAnimation.configureNext(RESIZE_ANIMATION);
    onToggleExpand();
  }

  // Folded, the preview is part of the `Pressable`, so a tap on it unfolds the card. The full list
  // stands outside, so a tap on a value or on its button doesn't fold the card again. The
  // description has one line when folded and up to three when unfolded.
  return (
    <>
      <View
        style={[
          styles.card,
          { backgroundColor: withAlpha(accent, 0.06), borderColor: withAlpha(accent, 0.25) },
        ]}
      >
        <Pressable
          expanded={isExpanded}
          accessibilityLabel={name}
          onPress={toggle}
          feedback="none"
          style={styles.toggle}
        >
          <View style={styles.header}>
            <RecipeTile icon={icon} color={accent} size={44} />
            <View style={styles.texts}>
              <Text numberOfLines={1} size={16} weight="semiBold">
                {name}
              </Text>
              {description ? (
                <Text numberOfLines={isExpanded ? 3 : 1} size={13} lineHeight={18} color="mutedForeground">
                  {description}
                </Text>
              ) : null}
            </View>
            <RecipeChevron isExpanded={isExpanded} />
          </View>
          {!isExpanded && variables.length > 0 && (
            <RecipePreview variables={variables} accent={accent} chatId={chatId} />
          )}
        </Pressable>
        {isExpanded && (
          <RecipeVariables
            variables={variables}
            accent={accent}
            chatId={chatId}
            onViewPrompt={() => {
              haptics.lightImpact();
              setIsPromptOpen(true);
            }}
          />
        )}
      </View>
      <RecipePromptSheet
        name={name}
        icon={<RecipeTile icon={icon} color={accent} />}
        prompt={promptContent}
        isOpen={isPromptOpen}
        onClose={() => setIsPromptOpen(false)}
      />
    </>
  );
}

/**
 * Points down when folded and turns half round to point up when unfolded.
 */
export function RecipeChevron({ isExpanded }: { isExpanded: boolean }) {
  const { colors } = useTheme();
  // The spring runs from the present angle to the new one whenever `isExpanded` changes, so a
  // quick second tap turns the chevron back from where it is.
  const rotation = useAnimatedStyle(() => ({
    transform: [{ rotate: withSpring(isExpanded ? '180deg' : '0deg', SHEET_ENTER_SPRING) }],
  }));
  return (
    <Animated.View style={rotation}>
      <ChevronDown size={18} color={colors.mutedForeground} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 420, borderWidth: 1, borderRadius: 18 },
  toggle: { gap: 12, padding: 14 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
