/*
 * Keeps the menu, the rename dialog and the access sheet of one recipe behind a single state
 * value, so two of them can't be open at once. An entry in the menu moves that value on, goes to
 * the editor, or asks before a deletion. The deletion itself is left to the caller, while a new
 * title is saved from here.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Globe from 'lucide-react-native/icons/globe';
import PenLine from 'lucide-react-native/icons/pen-line';
import SquarePen from 'lucide-react-native/icons/square-pen';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { IconButton } from '@/ui/controls/IconButton';
import { NameDialog } from '@/ui/dialog/NameDialog';
import { ActionSheet } from '@/ui/sheet/ActionSheet';
import { useUpdateRecipe } from '../data/recipeChanges';
import type { RecipeRecord } from '../data/recipeRecord';
import { editRecipe } from '../data/recipeRoutes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { RecipeShareSheet } from '../share/RecipeShareSheet';

/** The "more" button for a recipe's owner, with everything that it opens. */
export function OwnerActions({ recipe, onDelete }: { recipe: RecipeRecord; onDelete: () => void }) {
  const { text } = useCopy(getRecipeDetailCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // `null` means that nothing is open. Setting 'rename' or 'access' also hides the menu, which is
  // visible only for 'menu'.
  const [open, setOpen] = useState<'menu' | 'rename' | 'access' | null>(null);
  const close = () => setOpen(null);
  // The promise goes back to the dialog through `save`, so a failed update reaches the dialog
  // instead of being dropped here.
  const { mutateAsync: update } = useUpdateRecipe();

  // Only the destructive button calls `onDelete`. The cancel button has no handler, so it leaves
  // the recipe as it is.
  const askToDelete = () =>
    showAlert(text('alert.deleteTitle'), text('alert.deleteDescription'), [
      { text: text('action.cancel'), style: 'cancel' },
      { text: text('action.delete'), style: 'destructive', onPress: onDelete },
    ]);

  // The rename dialog is mounted only while it is open, so each opening starts from the recipe's
  // current title. The access sheet stays mounted and is told whether it is visible.
  return (
    <>
      <IconButton icon={Ellipsis} label={labels.misc.moreRecipeActions} onPress={() => setOpen('menu')} />
      <ActionSheet
        visible={open === 'menu'}
        onClose={close}
        title={recipe.title}
        actions={[
          { label: text('a11y.edit'), icon: SquarePen, onPress: () => editRecipe(recipe.id) },
          { label: text('action.rename'), icon: PenLine, onPress: () => setOpen('rename') },
          { label: text('a11y.manageAccess'), icon: Globe, onPress: () => setOpen('access') },
          { label: text('a11y.delete'), icon: Trash2, destructive: true, onPress: askToDelete },
        ]}
      />
      {open === 'rename' && (
        <NameDialog
          recordId={recipe.id}
          title={text('action.rename')}
          initialValue={recipe.title}
          confirmLabel={text('action.update')}
          save={(title) => update({ recipeId: recipe.id, updates: { title } })}
          failure={{ title: text('alert.couldntUpdate'), message: text('alert.updateVisibilityFailed') }}
          onClose={close}
        />
      )}
      <RecipeShareSheet visible={open === 'access'} onClose={close} recipe={recipe} />
    </>
  );
}
