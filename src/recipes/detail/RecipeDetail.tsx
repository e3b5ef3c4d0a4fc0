/*
 * Lays out the screen of one recipe: buttons for favourites, sharing and the owner's actions, the
 * scrolling details, and below them the bar that runs it. The variables section and the bar share
 * one form, so the bar sends what was entered above it. If a required variable is empty, the bar
 * calls `showMissing` from the scroll hook, whose remaining results go to the variables section.
 * The recipe, the form and the deletion all belong to the caller.
 */
import Heart from 'lucide-react-native/icons/heart';
import Share2 from 'lucide-react-native/icons/share-2';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { useToggleFavorite } from '../data/recipeChanges';
import type { RecipeRecord } from '../data/recipeRecord';
import { RecipeVariablesSection } from '../inputs/RecipeVariablesSection';
import type { RecipeForm } from '../inputs/recipeForm';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { getRecipesTabCopy } from '../recipesTab.copy';
import { RecipeSocialShareSheet } from '../share/RecipeSocialShareSheet';
import { ModeChips } from './ModeChips';
import { ModelRow } from './ModelRow';
import { OwnerActions } from './OwnerActions';
import { RecipeActionsBar } from './RecipeActionsBar';
import { RecipeInfoRow } from './RecipeInfoRow';
import { RecipeWorkflowFlow } from './RecipeWorkflowFlow';
import { useVariableScroll } from './useVariableScroll';

type RecipeDetailProps = {
  /**
   * A different `id` runs the effect below again, which cleans up the last `form.show()` and calls
   * it anew.
   */
  recipe: RecipeRecord;
  form: RecipeForm;
  /** Shown if the recipe couldn't be refetched. */
  failure: ReactNode;
  /**
   * Called after the owner has agreed in the alert of `OwnerActions`, so the caller needn't ask
   * again.
   */
  onDelete: () => void;
};

/** A recipe's description, its inputs, and the bar that runs it. */
export function RecipeDetail({ recipe, form, failure, onDelete }: RecipeDetailProps) {
  const { colors } = useTheme();
  // Passed to the bar only while the keyboard is down. With the keyboard up, that area is covered,
  // so the bar gets 0 and keeps just its own minimum padding.
  const { bottom } = useSafeAreaInsets();
  const { text } = useCopy(getRecipeDetailCopy);
  const tabCopy = useCopy(getRecipesTabCopy);
  // With nobody signed in, the left side is `undefined`, which equals no user's id, so the viewer
  // counts as a visitor. The result decides on the owner's menu, the byline and whether access can
  // be managed from the share sheet.
  const isOwner = useAuth().user?.id === recipe.user_id;
  // `contentRef` needs a native view to refer to. Android may flatten a view that only does
  // layout, which is why the content has `collapsable={false}`.
  const { scrollRef, contentRef, isKeyboardUp, showMissing, ...variablesProps } = useVariableScroll();
  const [isSharing, setSharing] = useState(false);
  // Chosen files only count as unsent work while the form is on screen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: The form is told by its recipe.
  useEffect(() => form.show(), [recipe.id]);

  // Both come from the current render, so a press asks for the opposite of what the heart shows.
  const { id: recipeId, is_favorite } = recipe;
  // A failed change is reported through `isError`, as a text in the content. That is why the
  // rejection can be swallowed below.
  const favorite = useToggleFavorite();
  const [isSavingFavorite, toggleFavorite] = useSingleFlight(() =>
    favorite.mutateAsync({ recipeId, isFavorite: !is_favorite }).catch(() => {}),
  );

  // A favourite's heart is passed as an element, since it needs a fill and the theme's colour,
  // while the plain one is passed as a component. The bar sits beside the scroll view inside
  // `KeyboardAwareView`, so it doesn't scroll away with the details.
  return (
    <ScreenFrame
      name={recipe.title}
      title={text('screen.recipe')}
      actions={
        <>
          <IconButton
            icon={is_favorite ? <Heart size={20} color={colors.primary} fill={colors.primary} /> : Heart}
            label={text(is_favorite ? 'a11y.unfavorite' : 'a11y.favorite')}
            selected={is_favorite}
            busy={isSavingFavorite}
            haptic="lightImpact"
            onPress={() => toggleFavorite()}
          />
          <IconButton
            icon={Share2}
            label={text('a11y.share')}
            haptic="lightImpact"
            onPress={() => setSharing(true)}
          />
          {isOwner && <OwnerActions recipe={recipe} onDelete={onDelete} />}
        </>
      }
    >
      <KeyboardAwareView>
        <ScreenScroll ref={scrollRef} showsVerticalScrollIndicator={false}>
          <View ref={contentRef} collapsable={false} style={styles.content}>
            {failure}
            {favorite.isError && (
              <Text role="alert" size={13} color="destructive" align="start">
                {tabCopy.text('favoriteUpdateFailed')}
              </Text>
            )}
            <RecipeInfoRow recipe={recipe} isOwner={isOwner} />
            <ModeChips recipe={recipe} />
            <RecipeWorkflowFlow recipe={recipe} />
            <RecipeVariablesSection variables={recipe.variables} form={form} {...variablesProps} />
            <ModelRow recipe={recipe} />
          </View>
        </ScreenScroll>
        <RecipeActionsBar
          recipe={recipe}
          form={form}
          bottomInset={isKeyboardUp ? 0 : bottom}
          onMissing={showMissing}
        />
      </KeyboardAwareView>
      <RecipeSocialShareSheet
        visible={isSharing}
        onClose={() => setSharing(false)}
        recipe={recipe}
        canManageAccess={isOwner}
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ content: { gap: 24, padding: 20 } });
