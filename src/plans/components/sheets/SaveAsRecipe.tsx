/*
 * Lets the user turn a plan into a recipe, look at the result and decide whether to keep it.
 * `ProposalButton` runs the request and holds its result; a conversion is passed to `Preview` for
 * the content and to `Decision` for the footer, while a failure becomes a notice without a footer.
 * Nothing is created until the user presses the button in `Decision`, which saves the recipe,
 * closes the sheet and opens the new recipe's page.
 */
import { router } from 'expo-router';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Check from 'lucide-react-native/icons/check';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { convertPlanToRecipe, type RecipeConversion } from '@/plans/data/planCalls';
import { errorMessageOf } from '@/plans/data/run/planErrors';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { useCreateRecipe } from '@/recipes/data/recipeChanges';
import { showAlert } from '@/services/alerts';
import { asRecords, asText } from '@/services/parse';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { usePlanText, useTint } from '../planLook';
import { layout, PlanSection } from '../planParts';
import { CloseSheetButton } from './CloseSheetButton';
import { ProposalButton, SheetNotice } from './ProposalButton';

/** Turns the plan into a recipe: a reusable task with variables. */
export function SaveAsRecipe({ card }: { card: PlanCardSession }) {
  const text = usePlanText();
  // `ProposalButton` has no handler for a rejection, so a failure is turned into a value with an
  // `error` key, which the sheet then shows as text. The plan is read from the store when the
  // button is pressed, not when this component renders.
  const request = (): Promise<RecipeConversion | { error: string } | null> =>
    convertPlanToRecipe(card.state.snapshot().plan, card).catch((error) => ({
      error: errorMessageOf(error, text("Couldn't turn this into a recipe.")),
    }));

  // Both render callbacks test for the `recipe` key, not its value. A conversion whose `recipe` is
  // empty therefore still gets a preview with placeholder texts, and a footer whose create button
  // is disabled.
  return (
    <ProposalButton
      icon={Bookmark}
      button={{
        label: text('Save as recipe'),
        busyLabel: text('Preparing…'),
        accessibilityLabel: text('Turn this plan into a reusable recipe'),
      }}
      sheet={{ title: text('Save as recipe'), waitingLabel: text('Turning this plan into a recipe…') }}
      request={request}
      footer={(result, close) => 'recipe' in result && <Decision {...result} onCreated={close} />}
    >
      {(result) =>
        'recipe' in result ? (
          <Preview {...result} />
        ) : (
          <SheetNotice
            role="alert"
            sign={<Icon source={TriangleAlert} size={20} color="warning" />}
            text={result.error}
          />
        )
      }
    </ProposalButton>
  );
}

/**
 * Reads the recipe's fields through the parse helpers and with optional chaining, so a missing
 * title or icon falls back to a placeholder, and a missing description is left out.
 */
function Preview({ recipe }: RecipeConversion) {
  const text = usePlanText();
  const tint = useTint();
  const description = asText(recipe?.description);
  // A variable without a usable name is called after its position, counted from 1: if the second
  // of three has none, the tags read its neighbors' names with `var_2` between them.
  const names = asRecords(recipe?.variables, ({ name }) => asText(name)).map(
    (name, index) => name ?? `var_${index + 1}`,
  );
  return (
    <>
      <Row gap={12}>
        <View style={[styles.icon, { backgroundColor: tint('primary', 0.12) }]}>
          <Text size={22} scaled={false} numberOfLines={1}>
            {asText(recipe?.icon) ?? '📋'}
          </Text>
        </View>
        <View style={[layout.fill, layout.tight]}>
          <Text size={16} weight="semiBold">
            {asText(recipe?.title) ?? text('Untitled recipe')}
          </Text>
          {description && (
            <SecondaryText size={13} lineHeight={19}>
              {description}
            </SecondaryText>
          )}
        </View>
      </Row>
      {names.length > 0 && (
        <PlanSection
          title={names.length === 1 ? text('1 VARIABLE') : text('{{p0}} VARIABLES', { p0: names.length })}
        >
          <Row gap={6} style={layout.wrap}>
            {names.map((name) => (
              <Tag key={name} label={name} style={layout.shrink} />
            ))}
          </Row>
        </PlanSection>
      )}
    </>
  );
}

/**
 * `onCreated` closes the sheet by clearing the content held in `ProposalButton`, which unmounts
 * this component too.
 */
function Decision({ recipe, onCreated }: RecipeConversion & { onCreated: () => void }) {
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { mutateAsync } = useCreateRecipe();
  const isStillOpen = useIsStillActive();
  // The error handler is the second argument of `then`, so it deals with a failed save only, not
  // with an exception from the steps after it. On failure the sheet stays open with the same
  // recipe, and the user can press the button again. The `{}` is never sent from the button, which
  // is disabled without a recipe.
  const [isSaving, create] = useSingleFlight(() =>
    mutateAsync(recipe ?? {}).then(
      ({ id }) => {
        // The user may have closed the sheet during the save. Going on would pull them to another
        // page unasked, and `onCreated` could clear a newer proposal.
        if (!isStillOpen()) return;
        // Closes the sheet before navigating, so that it doesn't stay open over the recipe's page.
        // Without an id there is no page to open, and closing is all that happens.
        onCreated();
        if (id) router.push({ pathname: '/recipe/[id]', params: { id } });
      },
      (error) => showAlert(text("Couldn't save recipe"), errorMessageOf(error, text('Please try again.'))),
    ),
  );
  return (
    <Row gap={10}>
      <CloseSheetButton variant="secondary" label={text('Not now')} style={layout.fill} />
      <Button
        icon={Check}
        label={text('Create recipe')}
        accessibilityLabel={labels.plan.createRecipe}
        haptic="mediumImpact"
        disabled={!recipe}
        disabledOpacity={0.6}
        busy={isSaving}
        spinnerReplaces="content"
        onPress={() => create()}
        style={styles.create}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  icon: { width: 48, height: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  create: { flex: 1.5 },
});
