import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { isNotFound } from '@/services/queryClient';
import { discardUnsentForms } from '@/services/unsent';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { goBack } from '@/ui/ScreenHeader';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { useDeleteRecipe } from '../data/recipeChanges';
import { isValidRecipeId } from '../data/recipeLabels';
import { useRecipe } from '../data/recipes';
import { RecipeDetail } from '../detail/RecipeDetail';
import { recipeFormOf } from '../inputs/recipeForm';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { getRecipesTabCopy } from '../recipesTab.copy';

/** Shows a recipe, which the user fills in and runs. */
export function RecipeDetailScreen({ id }: { id: string }) {
  const { text } = useCopy(getRecipeDetailCopy);
  const deletion = useDeleteRecipe();
  const isFocused = useIsFocused();
  const isValid = isValidRecipeId(id);
  // A link may contain the id in capitals, but records are cached under the id in lower case.
  const query = useRecipe(isValid && !deletion.isSuccess ? id.toLowerCase() : null);
  // Stays if a refetch fails, and is undefined after a deletion.
  const recipe = query.data;

  const deleteRecipe = (recipeId: string) =>
    deletion
      .mutateAsync(recipeId, {
        onSuccess() {
          haptics.success();
          discardUnsentForms(recipeId);
        },
      })
      .catch(() => showAlert(text('alert.error'), text('alert.deleteFailed')));

  // If the user has opened another screen since the deletion began, this one closes when they return.
  const isDeleted = deletion.isSuccess;
  useEffect(() => {
    if (isDeleted && isFocused) goBack();
  }, [isDeleted, isFocused]);

  if (recipe) {
    const form = recipeFormOf(recipe.id);
    return (
      <RecipeDetail
        recipe={recipe}
        form={form}
        failure={
          query.isError && (
            <ErrorState
              title={text('screen.loadFailed')}
              error={query.error}
              retrying={query.isFetching}
              onRetry={() => query.refetch()}
            />
          )
        }
        onDelete={() => deleteRecipe(recipe.id)}
      />
    );
  }
  return (
    <ScreenFrame title={text('screen.recipe')}>
      <View style={styles.centre}>
        {!deletion.isSuccess && <WithoutRecipe id={id.toLowerCase()} query={query} isValid={isValid} />}
      </View>
    </ScreenFrame>
  );
}

type WithoutRecipeProps = { id: string; query: ReturnType<typeof useRecipe>; isValid: boolean };

/**
 * Shown while the recipe loads, and if it can't be loaded. If it was deleted, what the user had entered can still be
 * copied.
 */
function WithoutRecipe({ id, query, isValid }: WithoutRecipeProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  const tabCopy = useCopy(getRecipesTabCopy);

  // While a failed query is retried, it has no error, but still an error count.
  if (query.errorUpdateCount > 0 && !isNotFound(query.error)) {
    return (
      <ErrorState
        variant="screen"
        title={text('screen.loadFailed')}
        error={query.error}
        retryLabel={t('actions.retry')}
        retrying={query.isFetching}
        onRetry={() => query.refetch()}
      />
    );
  }
  if (isValid && query.isPending) {
    return (
      <ActivityIndicator size="large" color={colors.primary} accessibilityLabel={tabCopy.text('fetching')} />
    );
  }
  return (
    <>
      <Text role="alert" color="mutedForeground" align="center">
        {text(isValid ? 'screen.notFound' : 'screen.invalidLink')}
      </Text>
      <UnsavedTexts texts={recipeFormOf(id).enteredText} />
    </>
  );
}

const styles = StyleSheet.create({
  centre: { flex: 1, justifyContent: 'center', paddingHorizontal: 24 },
});
