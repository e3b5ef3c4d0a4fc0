/*
 * Lists recently run recipes as rows with a tile, the title and the time of the last run. The list
 * passes one reference time to its rows, so their relative times agree with each other. Each row
 * works out whether the signed-in user owns its recipe, and this decides whether it offers
 * editing. Opening and editing go through the handlers that the library cards use.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatLocaleRelativeDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import { RecipeTile } from '../components/RecipeTile';
import { resolveRecipeColor } from '../data/recipeColors';
import { getRecipeIcon } from '../data/recipeIcon';
import type { RecipeRecord } from '../data/recipeRecord';
import { editRecipe } from '../data/recipeRoutes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { getRecipesTabCopy } from '../recipesTab.copy';
import { pressHandlersOf } from './RecipeLibraryCard';

/**
 * The time is null for a recipe without a recorded run; the row must cope with that.
 */
type RecentRecipe = RecipeRecord & { last_used_at: string | null };

/** The recipes that the user ran last, fetched at the time `now`. */
export function RunAgain({ recipes, now }: { recipes: RecentRecipe[]; now: number }) {
  // A divider stands before each row except the first, so a single recipe has none. The key is on
  // the fragment because it is the outermost element of each item.
  const { text } = useCopy(getRecipesTabCopy);
  return (
    <View>
      <SectionLabel>{text('runAgain')}</SectionLabel>
      {recipes.map((recipe, index) => (
        <Fragment key={recipe.id}>
          {index > 0 && <Divider />}
          <RecipeRunAgainRow recipe={recipe} now={now} />
        </Fragment>
      ))}
    </View>
  );
}

/**
 * `now` is the time of the fetch, not of the render. A rerender alone therefore doesn't change the
 * relative time; newly fetched data does.
 */
function RecipeRunAgainRow({ recipe, now }: { recipe: RecentRecipe; now: number }) {
  const { id, title } = recipe;
  // Controls both ways to edit: the long press or right click from `pressHandlersOf`, and the
  // pencil button.
  const isOwn = useAuth().user?.id === recipe.user_id;
  const { colors } = useTheme();
  const { intlLocale } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  const tabCopy = useCopy(getRecipesTabCopy);
  // The service's clock may be ahead of the device's.
  const time = formatLocaleRelativeDate(intlLocale, Math.min(Date.parse(recipe.last_used_at ?? ''), now), {
    now,
  });

  // If the service's time is 5 seconds after `now`, `Math.min` picks `now`, so the run never seems
  // to lie in the future. A null time becomes an empty string, which parses to NaN, and `Math.min`
  // passes NaN on to the formatter. The line is left out if the formatter returns an empty result.
  return (
    <Row>
      <Pressable
        accessibilityLabel={tabCopy.text('open', { title })}
        {...pressHandlersOf(id, isOwn)}
        style={styles.grows}
      >
        <Row gap={12} style={styles.row}>
          <RecipeTile
            icon={getRecipeIcon(recipe.icon)}
            color={resolveRecipeColor(recipe.color, colors.primary)}
          />
          <View style={styles.grows}>
            <Text weight="semiBold" align="start" numberOfLines={1}>
              {title}
            </Text>
            {time ? (
              <Text size={12} color="mutedForeground" align="start">
                {text('meta.lastUsed', { time })}
              </Text>
            ) : null}
          </View>
        </Row>
      </Pressable>
      {isOwn && (
        <IconButton
          icon={Pencil}
          iconSize={16}
          color="mutedForeground"
          label={text('a11y.edit')}
          onPress={() => editRecipe(id)}
        />
      )}
    </Row>
  );
}

/**
 * `grows` is used twice: the pressable fills the row up to the pencil, and the texts fill the
 * pressable beside the tile.
 */
const styles = StyleSheet.create({ grows: { flex: 1 }, row: { paddingVertical: 10 } });
