import ChefHat from 'lucide-react-native/icons/chef-hat';
import { ScrollView, StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { firstDistinct, useRecipes } from '@/recipes/data/recipes';
import { ListFailure, ListSpinner } from '@/ui/list/ListStates';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerToolsSheetCopy } from '../composerToolsSheet.copy';
import type { RecipeChoice } from '../data/toolsSheet.types';
import { ToolsEmptyState, ToolsSectionLabel } from './ToolsBlocks';
import { ToolsNavRow } from './ToolsRows';

/** The favourites, then the user's own. */
export function useOfferedRecipes() {
  const favorites = useRecipes({ visibility: 'favorites', limit: 4 });
  const own = useRecipes({ visibility: 'mine', limit: 4 });
  return {
    recipes: firstDistinct([...(favorites.data ?? []), ...(own.data ?? [])], 6),
    isLoading: favorites.isLoading || own.isLoading,
    isError: favorites.isError || own.isError,
    refetch: () => Promise.all([favorites.refetch(), own.refetch()]),
  };
}

type Props = RecipeChoice & { offered: ReturnType<typeof useOfferedRecipes> };

export function RecipesPage({ offered, onSelectRecipe, onBrowseRecipes }: Props) {
  const { t } = useLocalization();
  const copy = useCopy(getComposerToolsSheetCopy);
  const { select } = useSheetActions();
  const recipes = offered.isLoading ? [] : offered.recipes;

  return (
    <ScrollView style={styles.page} bounces={false}>
      {recipes.length > 0 ? (
        <ToolsSectionLabel>{copy.favoritesAndYours}</ToolsSectionLabel>
      ) : offered.isLoading ? (
        <ListSpinner />
      ) : offered.isError ? (
        <ListFailure source={offered} of="load" />
      ) : (
        <ToolsEmptyState icon={ChefHat} title={copy.noRecipesTitle} hint={t('composerTools.noRecipes')} />
      )}
      {recipes.map(({ id, icon, title, description }, index) => (
        <ToolsNavRow
          key={id}
          glyph={getRecipeIcon(icon)}
          label={title}
          subtitle={description ?? t('composerTools.reusableRecipe')}
          showDivider={index > 0}
          haptic="selection"
          onPress={() => select(() => onSelectRecipe(id))}
        />
      ))}
      <ToolsSectionLabel>{copy.open}</ToolsSectionLabel>
      <ToolsNavRow
        icon={ChefHat}
        label={t('composerTools.browseAllRecipes')}
        affordance="external"
        haptic="selection"
        onPress={() => select(onBrowseRecipes)}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { flexGrow: 0, flexShrink: 1 } });
