/*
 * Lists a plan's steps in order, with a header above each group that starts together.
 * `planStepGroups` finds the groups, and `neededNumbers` turns a step's dependencies into the
 * numbers the user sees. The list works out the "waits for" text itself and passes it to the row
 * as a string, so the row needn't know the other steps.
 */
import { Fragment, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import type { PlanStep } from '@/plans/data/planDocument';
import {
  neededNumbers,
  PLAN_MAX_PARALLEL_STEPS,
  planStepGroups,
  type StepGroup,
} from '@/plans/data/steps/stepOrder';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { usePlanText, useTint } from '../planLook';
import { layout, PlanEyebrow } from '../planParts';
import { PlanStepRow } from './PlanStepRow';

type Props = { ref: Ref<View>; card: PlanCardSession; steps: PlanStep[] };

export function PlanStepList({ ref, card, steps }: Props) {
  const { formatNumber } = useLocalization();
  const groups = planStepGroups(steps);
  return (
    <View ref={ref} style={styles.list}>
      {steps.map((step, index) => {
        // Only the first step of a group has a match, so the header appears once, above it.
        const group = groups.find(({ startIndex }) => startIndex === index);
        const needed = neededNumbers(step, steps);
        // Not shown, as it is obvious. Numbers begin with 1, so `index` is the number of the step above.
        const onlyWaitsForStepAbove = step.depends_on.length === 1 && needed[0] === index;
        // Step 4 that needs 1 and 2 gets "1 · 2". Step 4 that needs only 3 gets an empty string,
        // because 3 equals its `index`, and the row then leaves the tag out.
        const waitsFor = onlyWaitsForStepAbove ? '' : needed.map(formatNumber).join(' · ');
        return (
          <Fragment key={step.key}>
            {group && <GroupHeader group={group} />}
            <PlanStepRow card={card} step={step} number={index + 1} waitsFor={waitsFor} />
          </Fragment>
        );
      })}
    </View>
  );
}

function GroupHeader({ group: { startIndex, size, gate } }: { group: StepGroup }) {
  const { formatNumber } = useLocalization();
  const text = usePlanText();
  const tint = useTint();
  // The first label is for a single step and the second for several, picked below by `size > 1`.
  const labels =
    startIndex === 0 ? (['FIRST', 'RUNS IN PARALLEL'] as const) : (['THEN', 'THEN, IN PARALLEL'] as const);

  // The order of the checks matters: a group above the limit is also larger than 1, so it must be
  // tested first. The gate is only reached by a group of one step, so a parallel group tells its
  // size, not what it waits for.
  function detail() {
    if (size > PLAN_MAX_PARALLEL_STEPS)
      return text('{{p0}} steps · {{p1}} at a time', { p0: size, p1: PLAN_MAX_PARALLEL_STEPS });
    if (size > 1) return text('{{p0}} steps at once', { p0: size });
    if (!gate) return '';
    // The gate either counts the steps it waits for or lists their numbers: steps 2 and 4 read
    // "once steps 2, 4 finish".
    if ('all' in gate) return text('once all {{p0}} finish', { p0: gate.all });
    return text(gate.steps.length === 1 ? 'once step {{p0}} finishes' : 'once steps {{p0}} finish', {
      p0: gate.steps.map(formatNumber).join(', '),
    });
  }

  return (
    <Row accessible role="heading" aria-level={4} gap={8} style={styles.group}>
      <PlanEyebrow size={10}>{text(labels[size > 1 ? 1 : 0])}</PlanEyebrow>
      <SecondaryText size={11} numberOfLines={1} style={layout.shrink}>
        {detail()}
      </SecondaryText>
      <View style={[styles.rule, { backgroundColor: tint('border', 1) }]} />
    </Row>
  );
}

const styles = StyleSheet.create({
  list: { gap: 4 },
  group: { marginTop: 4 },
  rule: { flex: 1, height: StyleSheet.hairlineWidth },
});
