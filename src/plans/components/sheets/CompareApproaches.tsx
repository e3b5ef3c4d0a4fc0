import GitBranch from 'lucide-react-native/icons/git-branch';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { generatePlanVariants, type PlanVariant } from '@/plans/data/planCalls';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { updatePlan } from '@/plans/stores/planEdits';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { usePlanText } from '../planLook';
import { layout, Note, Panel, Small, Tag, TintButton } from '../planParts';
import { useProposal, Waiting } from './useProposal';

/** Shown only while the plan may be edited: alternatives that arrive after a run has begun go with it. */
export function CompareApproaches({ card }: { card: PlanCardSession }) {
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { proposal, isLoading, ask, close } = useProposal(async () => {
    const answer = await generatePlanVariants(card.state.snapshot().plan, card.chatId);
    return answer.variants.length + answer.errors.length > 0 ? answer : null;
  }, text("Couldn't build alternatives."));
  const { variants = [], errors = [] } = proposal?.status === 'ready' ? proposal.result : {};

  return (
    <>
      <TintButton
        icon={GitBranch}
        label={text(isLoading ? 'Comparing…' : 'Compare approaches')}
        accessibilityLabel={text('Compare alternative approaches to this plan')}
        haptic="mediumImpact"
        busy={isLoading}
        onPress={ask}
      />
      {proposal && (
        <BottomSheet
          visible
          title={text('Another way to do this')}
          closeLabel={labels.plan.closeAlternatives}
          onClose={close}
          contentStyle={styles.content}
        >
          {proposal.status === 'loading' && <Waiting label={text('Drafting alternatives…')} />}
          {variants.map((variant) => (
            <VariantCard
              key={variant.key}
              variant={variant}
              onApply={() => updatePlan(card, () => variant.plan)}
            />
          ))}
          {(proposal.status === 'failed' ? [proposal.error] : errors).map((error) => (
            <Note key={error} role="alert" size={13} icon={TriangleAlert} iconColor="warning">
              {error}
            </Note>
          ))}
        </BottomSheet>
      )}
    </>
  );
}

function VariantCard({
  variant: { label, description, plan },
  onApply,
}: {
  variant: PlanVariant;
  onApply: () => void;
}) {
  const text = usePlanText();
  const { close } = useSheetActions();
  const count = plan.steps.length;
  return (
    <Pressable
      accessibilityLabel={text('Use {{p0}}: {{p1}}', { p0: label, p1: description })}
      haptic="mediumImpact"
      onPress={() => {
        onApply();
        close();
      }}
    >
      <Panel border={1} style={styles.variant}>
        <Row gap={8}>
          <Text weight="semiBold" style={layout.fill}>
            {label}
          </Text>
          <Tag label={count === 1 ? text('1 step') : text('{{p0}} steps', { p0: count })} />
        </Row>
        <Small size={13} lineHeight={19}>
          {description}
        </Small>
      </Panel>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  content: { gap: 10, paddingHorizontal: 20 },
  variant: { padding: 14, borderRadius: 14 },
});
