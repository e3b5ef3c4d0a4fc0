/*
 * Shows the chosen recipe as a card that can be unfolded and dismissed. Folded, it has the name,
 * the number of variables and a preview of the first values. Unfolded, it has the description, all
 * values and a button that opens the prompt in a sheet. Whether it is unfolded and whether the
 * prompt is open is kept here and lost on unmounting, while dismissing is left to the parent
 * through `onDismiss`.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { LayoutAnimation, ScrollView, StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { RESIZE_ANIMATION, RecipeChevron } from '@/recipes/components/message/RecipeMessageCard';
import { RecipePromptSheet } from '@/recipes/components/message/RecipePromptSheet';
import { RecipePreview, RecipeVariables } from '@/recipes/components/message/RecipeVariables';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { resolveRecipeColor } from '../data/recipeColors';
import type { RecipeMessageMetadata } from '../data/recipeMessageMetadata';
import { RecipeTile } from './RecipeTile';

type PendingRecipeCardProps = {
  recipeMetadata: RecipeMessageMetadata;
  /**
   * Used only for the sheet. The card itself is drawn from `recipeMetadata`.
   */
  promptContent: string;
  onDismiss: () => void;
};

/** Shows the recipe that will be sent with the next message, above the composer. */
export function PendingRecipeCard({ recipeMetadata, promptContent, onDismiss }: PendingRecipeCardProps) {
  const { name, icon, description, variables } = recipeMetadata;
  const { colors } = useTheme();
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  // The one colour behind the tile, the border, the tint and the chips, each with its own opacity,
  // so a recipe looks the same in all its parts.
  const accent = resolveRecipeColor(recipeMetadata.color, colors.primary);
  const [isExpanded, setExpanded] = useState(false);
  const [isPromptOpen, setPromptOpen] = useState(false);

  // Gives no haptic of its own, because the `Pressable` that calls it already has one set through
  // its `haptic` prop.
  function toggle() {
    // Must come before the state change: it applies to the next layout only, which is the one that
    // `setExpanded` brings about.
    LayoutAnimation.configureNext(RESIZE_ANIMATION);
    setExpanded(!isExpanded);
  }

  // The button in `RecipeVariables` sets no haptic, so the tap is felt through this call.
  function openPrompt() {
    haptics.lightImpact();
    setPromptOpen(true);
  }

  // The faint tint is a layer of its own over the opaque card colour, so what lies behind the card
  // doesn't shine through. The preview lies outside the `Pressable`, unlike in a message's card,
  // so a tap on a chip doesn't unfold this one. The sheet is rendered in both states, as its
  // visibility depends on `isPromptOpen` alone.
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: withAlpha(accent, 0.25) }]}>
      <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(accent, 0.04) }]} />
      <Row gap={10} style={styles.header}>
        <Pressable
          accessibilityLabel={name}
          expanded={isExpanded}
          feedback="none"
          haptic="lightImpact"
          onPress={toggle}
          style={styles.grows}
        >
          <Row gap={10}>
            <RecipeTile icon={icon} color={accent} size={38} iconSize={24} />
            <View style={styles.grows}>
              <Text weight="semiBold" align="start" numberOfLines={1}>
                {name}
              </Text>
              {variables.length > 0 && (
                <Text size={12} color="mutedForeground" align="start">
                  {text('recipe.variableCount', { count: formatNumber(variables.length) })}
                </Text>
              )}
            </View>
            <RecipeChevron isExpanded={isExpanded} />
          </Row>
        </Pressable>
        <IconButton
          icon={X}
          label={text('recipe.dismiss')}
          size={28}
          iconSize={14}
          fill="muted"
          haptic="lightImpact"
          onPress={onDismiss}
        />
      </Row>
      {isExpanded ? (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={[styles.values, { borderTopColor: withAlpha(accent, 0.25) }]}
        >
          {description ? (
            <Text
              size={13}
              color="mutedForeground"
              align="start"
              numberOfLines={2}
              style={styles.description}
            >
              {description}
            </Text>
          ) : null}
          <RecipeVariables isDocked variables={variables} accent={accent} onViewPrompt={openPrompt} />
        </ScrollView>
      ) : (
        variables.length > 0 && (
          <View style={styles.below}>
            <RecipePreview isDocked variables={variables} accent={accent} />
          </View>
        )
      )}
      <RecipePromptSheet
        name={name}
        icon={<RecipeTile icon={icon} color={accent} iconSize={26} />}
        prompt={promptContent}
        isOpen={isPromptOpen}
        onClose={() => setPromptOpen(false)}
      />
    </View>
  );
}

/**
 * `overflow: 'hidden'` cuts the tint layer to the rounded corners. `values` takes the height of
 * its content up to 300 and scrolls beyond that, so a recipe with many variables can't push the
 * card ever higher. `flexShrink` lets the card give way when there is less room still.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    marginHorizontal: 12,
    marginBottom: 8,
    borderWidth: 1,
    borderRadius: 18,
    overflow: 'hidden',
  },
  header: { paddingHorizontal: 14, paddingVertical: 10 },
  grows: { flex: 1 },
  values: { flexGrow: 0, maxHeight: 300, borderTopWidth: 1 },
  description: { paddingHorizontal: 14, paddingTop: 10 },
  below: { paddingHorizontal: 14, paddingBottom: 10 },
});
