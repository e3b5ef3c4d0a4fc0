/*
 * Shows recipes to choose from, with a search that starts from what was typed in the composer. The
 * offered recipes come from a hook whose result is passed in as a prop, so they can be loaded
 * before the page is shown. Without search text the page lists those, otherwise the results of the
 * slash command search. Both sources are read through the same fields, so the page picks one and
 * treats it alike from there on. A press first reports the choice and then hands the action to the
 * sheet.
 */
import ChefHat from 'lucide-react-native/icons/chef-hat';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSlashCommandSearch } from '@/chat/composer/data/useSlashCommandSearch';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { firstDistinct, useRecipes } from '@/recipes/data/recipes';
import { SearchField } from '@/ui/controls/SearchField';
import { ListFailure, ListSpinner } from '@/ui/list/ListStates';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerToolsSheetCopy } from '../composerToolsSheet.copy';
import type { RecipeChoice } from '../data/toolsSheet.types';
import { ToolsEmptyState, ToolsSectionLabel } from './ToolsBlocks';
import { ToolsNavRow } from './ToolsRows';

/** The recipes shown before a search: the favourites, then the user's own. */
export function useOfferedRecipes() {
  const favorites = useRecipes({ visibility: 'favorites', limit: 4 });
  const own = useRecipes({ visibility: 'mine', limit: 4 });
  // Up to 4 + 4 = 8 recipes go in, favourites first, with 6 as the limit. If one query fails, the
  // other's recipes are still listed, as the page looks at `isError` only when it has no recipes.
  return {
    recipes: firstDistinct([...(favorites.data ?? []), ...(own.data ?? [])], 6),
    isLoading: favorites.isLoading || own.isLoading,
    isError: favorites.isError || own.isError,
    refetch: () => Promise.all([favorites.refetch(), own.refetch()]),
  };
}

type Props = RecipeChoice & { offered: ReturnType<typeof useOfferedRecipes>; typedSearch: string };

export function RecipesPage({ offered, typedSearch, onChoose, onSelectRecipe, onBrowseRecipes }: Props) {
  const { t } = useLocalization();
  const ui = useIosUiCopy(composerTexts);
  const copy = useCopy(getComposerToolsSheetCopy);
  const { select } = useSheetActions();
  // Stays `null` until the first edit. From then on the search field remains even when it is
  // emptied; if only `text` were checked, it would vanish once the user deleted the last
  // character.
  const [search, setSearch] = useState<string | null>(null);
  // Until the user types into the search field, this is what they typed after "/" in the composer.
  const text = search ?? typedSearch;
  // This search expects the "/" from the composer.
  const found = useSlashCommandSearch(`/${text}`);
  const source = text ? found : offered;
  // Emptied while loading, so that earlier results can't pass for the new ones. The spinner
  // depends on this too, as it is shown only when there are no recipes.
  const recipes = source.isLoading ? [] : source.recipes;

  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.page} bounces={false}>
      {text || search !== null ? (
        <View style={styles.search}>
          <SearchField
            value={text}
            onChangeText={setSearch}
            placeholder={t('navigation.recipes')}
            accessibilityLabel={t('navigation.recipes')}
          />
        </View>
      ) : null}
      {recipes.length > 0 ? (
        text ? null : (
          <ToolsSectionLabel>{copy.favoritesAndYours}</ToolsSectionLabel>
        )
      ) : source.isLoading ? (
        <ListSpinner />
      ) : source.isError ? (
        <ListFailure source={source} failedAction="load" />
      ) : text ? (
        <ToolsEmptyState
          icon={ChefHat}
          title={ui('No recipes found')}
          hint={ui('Try a different search or browse all recipes')}
        />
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
          onPress={() => {
            onChoose();
            select(() => onSelectRecipe(id));
          }}
        />
      ))}
      <ToolsSectionLabel>{copy.open}</ToolsSectionLabel>
      <ToolsNavRow
        icon={ChefHat}
        label={t('composerTools.browseAllRecipes')}
        affordance="external"
        haptic="selection"
        onPress={() => {
          onChoose();
          select(onBrowseRecipes);
        }}
      />
    </ScrollView>
  );
}

/**
 * A ScrollView grows to fill its parent by default. With `flexGrow: 0` it is only as tall as its
 * rows, and it shrinks and scrolls when there is less room.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 0, flexShrink: 1 },
  search: { paddingHorizontal: 16, paddingBottom: 6 },
});
