/*
 * Runs the recipe editor's screen: three steps, then a success page once the session's state holds
 * a saved recipe. `useEditorSession` finds or creates the session that owns the fields, the
 * current step and the saving, and the components read it through `useStore`. Leaving passes
 * through a guard that asks before changes are lost, except where `handleBack` has kept the draft
 * of a new recipe first. On save, the session calls `storeRecipe`, which creates a recipe or sends
 * an update, and the id it returns decides which success text appears.
 */
import { use, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useModels } from '@/models/data/modelsFromInit';
import { useCreateRecipe, useUpdateRecipe } from '@/recipes/data/recipeChanges';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { fetchRecipe } from '@/recipes/data/recipes';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { queryKeys } from '@/services/queryKeys';
import { newest } from '@/services/recentWrites';
import { useAuth } from '@/services/session/AuthProvider';
import { askToDiscard } from '@/ui/dialog/askToDiscard';
import { useLeaveGuard } from '@/ui/hooks/useLeaveGuard';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { goBack } from '@/ui/ScreenHeader';
import { editorText, useEditorTexts } from '../data/editorTexts';
import { changesOf } from '../data/recipeDraft';
import { hasUnsavedChanges } from '../stores/editorState';
import { createRecipeEditor, findEditor } from '../stores/recipeEditor';
import { EditorHeader } from './EditorHeader';
import { layout } from './editorParts';
import { PromptStep } from './prompt/PromptStep';
import { ReviewStep } from './review/ReviewStep';
import { StepButtons, StepRail } from './StepControls';
import { SuccessStep } from './success/SuccessStep';
import { VariablesStep } from './variables/VariablesStep';

/**
 * Keyed by `currentStep`. Each of these gets the same three props, so a component that ignores
 * dictation still has to accept them.
 */
const STEPS = { 1: PromptStep, 2: VariablesStep, 3: ReviewStep };

/** Edits `recipe`, or a new one. Reads the fields only once, so a refetch never overwrites the author's changes. */
export function RecipeEditor({ recipe }: { recipe?: RecipeRecord }) {
  const { text } = useEditorTexts();
  const editor = useEditorSession(recipe);
  const currentStep = useStore(editor.state, (state) => state.currentStep);
  const saved = useStore(editor.state, (state) => state.saved);
  const isSaving = useStore(editor.state, ({ activity }) => activity === 'saving');
  // Compares with the recipe that the session holds, not with the prop, which a refetch can
  // replace while the author is typing.
  const isUnsaved = useStore(editor.state, (state) => hasUnsavedChanges(state, editor.recipe));
  // Dictated text may not be in the prompt yet.
  const [isDictating, setDictating] = useState(false);
  // A ref, because `handleBack` sets it just before `goBack` and the guard must see the new value
  // without waiting for a render. A leave that doesn't come through `handleBack` finds it false
  // and gets the dialog.
  const leavesAtOnce = useRef(false);
  useLeaveGuard(isUnsaved || (currentStep === 1 && isDictating), ({ leave, stay }) => {
    if (leavesAtOnce.current) return leave();
    askToDiscard(
      () => {
        // Has to come before `leave`, so the session has dropped the changes by the time the
        // screen goes away.
        editor.discard();
        leave();
      },
      { message: editorText('editor.discardDescription'), stay },
    );
  });

  function handleBack() {
    if (currentStep === 1) {
      // The draft of a new recipe stays on the device. The next new recipe offers to resume it.
      leavesAtOnce.current = !recipe && !isDictating;
      // For an existing recipe, or during dictation, the flag is false: `goBack` then meets the
      // guard, which asks if there is something to lose.
      if (leavesAtOnce.current) editor.keepDraft();
      return goBack();
    }
    haptics.lightImpact();
    // Step 3 goes to 2, and step 2 to 1. Step 1 has returned above.
    editor.goTo(currentStep === 3 ? 2 : 1);
  }

  // Comes after all the hooks of this component, because an early return above one of them would
  // change their order between renders.
  if (saved) {
    // A recipe that was deleted elsewhere is saved as a new one, with another id.
    const edited = saved.id === recipe?.id ? recipe : undefined;
    return (
      <>
        <EditorHeader title={text(edited ? 'editor.updated' : 'editor.created')} onClose={goBack} />
        <SuccessStep saved={saved} edited={edited} />
      </>
    );
  }

  const StepContent = STEPS[currentStep];
  return (
    <>
      <EditorHeader title={text(recipe ? 'editor.edit' : 'editor.create')} onBack={handleBack} />
      <StepRail currentStep={currentStep} onJump={editor.goTo} />
      <View style={[layout.fill, isSaving && styles.locked]} {...(isSaving && { inert: true })}>
        <StepContent editor={editor} isDictating={isDictating} onDictatingChange={setDictating} />
      </View>
      <StepButtons editor={editor} onBack={handleBack} />
    </>
  );
}

const styles = StyleSheet.create({ locked: { opacity: 0.6, pointerEvents: 'none' } });

/**
 * Gives the component its session and ties it to the signed-in user, to whether the screen is on
 * top and to the loaded models.
 */
function useEditorSession(recipe?: RecipeRecord) {
  const userId = useAuth().user?.id;
  const { data: models } = useModels();
  const { mutateAsync: create } = useCreateRecipe();
  const { mutateAsync: update } = useUpdateRecipe();
  // The initializer runs at mount, so the session stays the same across renders. Its callbacks
  // therefore keep the `recipe`, `create` and `update` of that first render. An existing session
  // from `findEditor` is taken as it is, with the callbacks it already has.
  const [editor] = useState(
    () =>
      findEditor(userId, recipe) ??
      createRecipeEditor({
        recipe,
        readLatest: async (id) => newest(queryKeys.recipes.detail(id), await fetchRecipe(id)),
        // `latest` is the recipe as stored now. Only the author's changes are sent, merged with those made elsewhere.
        async storeRecipe(body, latest) {
          // Also creates when there was a recipe but `latest` is missing. The result then has
          // another id than `recipe`, and the success page says "created".
          if (!recipe || !latest) return create(body);
          const updates = changesOf(body, recipe, latest);
          // Without changes the backend returns no row, which would be an error.
          if (Object.keys(updates).length > 0) await update({ recipeId: recipe.id, updates });
          // Carries the id of the edited recipe, which is how the component recognizes an update.
          return recipe;
        },
      }),
  );

  const isOnTop = use(IsScreenOnTop);
  // Effects run in the order they are declared, so at mount the session is opened for the user
  // before it asks about a draft. Whatever function `open` or the calls below return becomes the
  // effect's cleanup.
  useEffect(() => (userId ? editor.open(userId) : undefined), [editor, userId]);
  useEffect(() => (isOnTop ? editor.askAboutDraft() : undefined), [editor, userId, isOnTop]);
  // Runs with an empty list until the models have loaded, then again with the real ones.
  useEffect(() => editor.fillInModel(models ?? []), [editor, models]);
  return editor;
}
