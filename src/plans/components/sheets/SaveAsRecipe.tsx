import { router } from 'expo-router';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Check from 'lucide-react-native/icons/check';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { convertPlanToRecipe, type RecipeConversion } from '@/plans/data/planCalls';
import { messageOf } from '@/plans/data/run/planErrors';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { useCreateRecipe } from '@/recipes/data/recipeChanges';
import { showAlert } from '@/services/alerts';
import { asRecords, asText } from '@/services/parse';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { usePlanText, useTint } from '../planLook';
import { layout, Note, Section, Small, Tag, TintButton } from '../planParts';
import { ClosingButton } from './ClosingButton';
import { useProposal, Waiting } from './useProposal';

export function SaveAsRecipe({ card }: { card: PlanCardSession }) {
  const text = usePlanText();
  const { proposal, isLoading, ask, close } = useProposal(
    () => convertPlanToRecipe(card.state.snapshot().plan, card),
    text("Couldn't turn this into a recipe."),
  );

  return (
    <>
      <TintButton
        icon={Bookmark}
        label={text(isLoading ? 'Preparing…' : 'Save as recipe')}
        accessibilityLabel={text('Turn this plan into a reusable recipe')}
        haptic="mediumImpact"
        busy={isLoading}
        onPress={ask}
      />
      {proposal && (
        <BottomSheet
          visible
          title={text('Save as recipe')}
          onClose={close}
          contentStyle={styles.content}
          footer={proposal.status === 'ready' && <Decision {...proposal.result} onCreated={close} />}
        >
          {proposal.status === 'loading' && <Waiting label={text('Turning this plan into a recipe…')} />}
          {proposal.status === 'failed' && (
            <Note role="alert" size={13} icon={TriangleAlert} iconColor="warning">
              {proposal.error}
            </Note>
          )}
          {proposal.status === 'ready' && <Preview {...proposal.result} />}
        </BottomSheet>
      )}
    </>
  );
}

function Preview({ recipe }: RecipeConversion) {
  const text = usePlanText();
  const tint = useTint();
  const description = asText(recipe?.description);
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
            <Small size={13} lineHeight={19}>
              {description}
            </Small>
          )}
        </View>
      </Row>
      {names.length > 0 && (
        <Section
          title={names.length === 1 ? text('1 VARIABLE') : text('{{p0}} VARIABLES', { p0: names.length })}
        >
          <Row gap={6} style={layout.wrap}>
            {names.map((name) => (
              <Tag key={name} label={name} />
            ))}
          </Row>
        </Section>
      )}
    </>
  );
}

function Decision({ recipe, onCreated }: RecipeConversion & { onCreated: () => void }) {
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { mutateAsync } = useCreateRecipe();
  const [isSaving, create] = useSingleFlight(() =>
    mutateAsync(recipe ?? {}).then(
      ({ id }) => {
        onCreated();
        if (id) router.push({ pathname: '/recipe/[id]', params: { id } });
      },
      (error) => showAlert(text("Couldn't save recipe"), messageOf(error, text('Please try again.'))),
    ),
  );
  return (
    <Row gap={10}>
      <ClosingButton variant="secondary" label={text('Not now')} style={layout.fill} />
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
  content: { gap: 16, paddingHorizontal: 20, paddingVertical: 8 },
  icon: { width: 48, height: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  create: { flex: 1.5 },
});
