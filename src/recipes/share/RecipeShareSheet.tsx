/*
 * Draws a bottom sheet in which the visibility of a recipe is changed to an enterprise, one of its
 * teams, unlisted or private. A press goes through `apply`, which sends the choice with the
 * mutation from `useUpdateRecipeVisibility` and turns a failure into an alert. The selected row
 * isn't stored here but follows from the `recipe` prop, so the parent has to pass a record that
 * gets updated. While a change runs, the mutation's variables tell which control shows that it is
 * busy.
 */
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useUserInit } from '@/services/user/userInit';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { VISIBILITY_ICONS } from '../components/visibilityIcons';
import { useUpdateRecipeVisibility, type VisibilityChange } from '../data/recipeChanges';
import type { RecipeRecord } from '../data/recipeRecord';
import { recipeShareSlug, recipeShareUrl } from '../data/recipeShareLinks';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { COPIED_MS, RecipeLinkBox } from './RecipeLinkBox';

/** Comes from `useRecipe`, so that a new choice shows at once. */
type Recipe = Pick<RecipeRecord, 'id' | 'title' | 'slug' | 'visibility' | 'team_id'>;

/**
 * The recipe's id is added in `apply`, so a choice holds only the new visibility and, where
 * needed, the id of the team or enterprise.
 */
type Choice = Omit<VisibilityChange, 'recipeId'>;

/** Lets the owner of a recipe decide who can see it. */
export function RecipeShareSheet({
  recipe,
  ...sheet
}: {
  recipe: Recipe;
  visible: boolean;
  onClose: () => void;
}) {
  const { text } = useCopy(getRecipeDetailCopy);
  // The key mounts the choices anew for another recipe, so that a copied mark or a running change
  // isn't shown for the wrong one.
  return (
    <BottomSheet {...sheet} title={text('share.title')} contentStyle={styles.content}>
      <VisibilityChoices key={recipe.id} recipe={recipe} />
    </BottomSheet>
  );
}

/** If the sheet closes during a change, only a failure is still reported. */
function VisibilityChoices({ recipe }: { recipe: Recipe }) {
  const { text } = useCopy(getRecipeDetailCopy);
  const enterprise = useUserInit().data?.enterprise;
  const { isCopied, copy } = useClipboard(COPIED_MS);
  const update = useUpdateRecipeVisibility();
  // The promise handed to `useSingleFlight` resolves even if the update fails, because the catch
  // ends in an alert. The vibration for success is a callback of `mutateAsync`, which React Query
  // skips once the component is unmounted, whereas the catch still runs then.
  const [isChanging, apply] = useSingleFlight((choice: Choice) => {
    haptics.selection();
    return update
      .mutateAsync({ recipeId: recipe.id, ...choice }, { onSuccess: haptics.success })
      .catch((error) => {
        console.warn('[RecipeShare] Failed to update visibility:', error);
        showAlert(text('alert.couldntUpdate'), text('alert.updateVisibilityFailed'));
      });
  });

  const { visibility } = recipe;
  // Without an enterprise, or before the user's data has loaded, this is true, and the row for
  // unlisted is offered.
  const canUseLink = !enterprise?.restrict_public_sharing;
  // The restriction hides the link of a public recipe, but a recipe that is already unlisted keeps
  // its link box.
  const showsLink = visibility === 'unlisted' || (visibility === 'public' && canUseLink);
  const url = recipeShareUrl(recipeShareSlug(recipe.slug, recipe.id));
  // Team rows all have the same visibility, so the team's id is compared as well: if team "a" was
  // sent, the row of team "b" is disabled but keeps its icon. For the other choices, `team_id` is
  // undefined on both sides and matches.
  const isPending = (choice: Choice) =>
    isChanging &&
    update.variables?.visibility === choice.visibility &&
    update.variables.team_id === choice.team_id;

  // The spinner appears only in the row that was pressed, but every row is disabled until the
  // change ends, so that no second choice can overlap the first.
  const rowPropsOf = (choice: Choice, { icon, color }: { icon: IconComponent; color: string }) => ({
    icon: isPending(choice) ? (
      <ActivityIndicator color={color} />
    ) : (
      <Icon source={icon} size={20} color={color} />
    ),
    disabled: isChanging,
    onPress: () => apply(choice),
  });
  // The row for unlisted and the button for private are hidden once the recipe has that
  // visibility. These two flags keep them in place while their own change runs, even if the
  // `recipe` prop already has the new value by then, so that "updating" doesn't vanish early.
  const becomesUnlisted = isPending({ visibility: 'unlisted' });
  const becomesPrivate = isPending({ visibility: 'private' });

  // No row sets a recipe to public, so for a public recipe none is selected. An empty id of the
  // enterprise is sent as null.
  return (
    <>
      <View style={styles.inset}>
        <Text size={16} weight="semiBold" align="start">
          {recipe.title}
        </Text>
        <Text size={13} lineHeight={18} color="mutedForeground" align="start">
          {text(showsLink ? 'share.linkDescription' : 'share.chooseDescription')}
        </Text>
      </View>
      {showsLink && (
        <View style={styles.inset}>
          <RecipeLinkBox
            title={text('share.linkTitle')}
            url={url}
            isCopied={isCopied}
            onCopy={async () => (await copy(url)) && haptics.success()}
          />
        </View>
      )}
      <View>
        {enterprise && (
          <ListRow
            {...rowPropsOf(
              { visibility: 'enterprise', enterprise_id: enterprise.id || null },
              VISIBILITY_ICONS.enterprise,
            )}
            label={text('share.withEnterprise', { name: enterprise.name })}
            description={text('share.enterpriseVisible')}
            selected={visibility === 'enterprise'}
          />
        )}
        {enterprise?.teams.map(({ id, name }) => (
          <ListRow
            key={id}
            {...rowPropsOf({ visibility: 'team', team_id: id }, VISIBILITY_ICONS.team)}
            label={text('share.withTeam', { name })}
            description={text('share.teamVisible')}
            selected={visibility === 'team' && recipe.team_id === id}
          />
        ))}
        {canUseLink && (visibility !== 'unlisted' || becomesUnlisted) && (
          <ListRow
            {...rowPropsOf({ visibility: 'unlisted' }, { icon: Link, color: '#3b82f6' })}
            label={text(becomesUnlisted ? 'share.updating' : 'share.unlisted')}
            accessibilityLabel={text('share.makeUnlisted')}
            description={text('share.unlistedDescription')}
          />
        )}
      </View>
      {(visibility !== 'private' || becomesPrivate) && (
        <Button
          variant="secondary"
          icon={Lock}
          label={text(becomesPrivate ? 'share.updating' : 'share.private')}
          busy={becomesPrivate}
          spinnerReplaces="icon"
          disabled={isChanging}
          onPress={() => apply({ visibility: 'private' })}
          style={styles.button}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 14 },
  inset: { gap: 4, paddingHorizontal: 12 },
  button: { marginHorizontal: 12 },
});
