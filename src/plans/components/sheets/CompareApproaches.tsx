/*
 * Requests alternatives to a plan and lets the user put one of them in its place. `request` takes
 * a snapshot of the plan and keeps it beside the response, so the later step knows which plan the
 * alternatives were made from. The result is drawn as one card for each variant, followed by the
 * errors. Pressing a card applies its plan and closes the sheet.
 */
import GitBranch from 'lucide-react-native/icons/git-branch';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { generatePlanVariants, type PlanVariant, type PlanVariants } from '@/plans/data/planCalls';
import type { PlanDocument } from '@/plans/data/planDocument';
import { errorMessageOf } from '@/plans/data/run/planErrors';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { applyAlternative } from '@/plans/stores/planEdits';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { Tag } from '@/ui/Tag';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanNote } from '../planParts';
import { ProposalButton } from './ProposalButton';

/**
 * `original` is the plan as it was when the request began, which may no longer be the card's
 * current plan when a variant is chosen.
 */
type Proposal = PlanVariants & { original: PlanDocument };

/**
 * Asks the service for alternatives to the plan, and shows them in a sheet. When a run begins, this is unmounted, so
 * later alternatives are dropped.
 */
export function CompareApproaches({ card }: { card: PlanCardSession }) {
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  /** Resolves to null if there is nothing to show. A failure is shown in place of the alternatives. */
  function request(): Promise<Proposal | null> {
    // Read when the request starts, not during rendering, so the plan that is sent is also the one
    // that `applyAlternative` gets later.
    const original = card.state.snapshot().plan;
    // Variants and errors are counted together: no variants and 1 error still gives a proposal,
    // while none of either gives null. A rejected call becomes a proposal with no variants and a
    // single error message.
    return generatePlanVariants(original, card.chatId).then(
      (response) =>
        response.variants.length + response.errors.length > 0 ? { ...response, original } : null,
      (error) => ({
        original,
        variants: [],
        errors: [errorMessageOf(error, text("Couldn't build alternatives."))],
      }),
    );
  }

  // Equal error messages are merged through a Set, which also keeps the message usable as a unique
  // `key`.
  return (
    <ProposalButton
      icon={GitBranch}
      button={{
        label: text('Compare approaches'),
        busyLabel: text('Comparing…'),
        accessibilityLabel: text('Compare alternative approaches to this plan'),
      }}
      sheet={{
        title: text('Another way to do this'),
        waitingLabel: text('Drafting alternatives…'),
        closeLabel: labels.plan.closeAlternatives,
      }}
      request={request}
    >
      {({ original, variants, errors }) => (
        <>
          {variants.map((variant) => (
            <VariantCard
              key={variant.key}
              variant={variant}
              onApply={() => applyAlternative(card, variant.plan, original)}
            />
          ))}
          {[...new Set(errors)].map((error) => (
            <PlanNote key={error} role="alert" size={13} icon={TriangleAlert} iconColor="warning">
              {error}
            </PlanNote>
          ))}
        </>
      )}
    </ProposalButton>
  );
}

/**
 * The whole card is one button, so its accessibility label joins the variant's label and
 * description.
 */
function VariantCard({
  variant: { label, description, plan },
  onApply,
}: {
  variant: PlanVariant;
  onApply: () => void;
}) {
  const text = usePlanText();
  const { close } = useSheetActions();
  // Picks the wording of the tag: 1 gives '1 step', and 4 gives '4 steps'.
  const count = plan.steps.length;
  return (
    <Pressable
      accessibilityLabel={text('Use {{p0}}: {{p1}}', { p0: label, p1: description })}
      haptic="mediumImpact"
      onPress={() => {
        // Applied before closing, so the sheet stays open if applying throws.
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
        <SecondaryText size={13} lineHeight={19}>
          {description}
        </SecondaryText>
      </Panel>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  variant: { padding: 14, borderRadius: 14 },
});
