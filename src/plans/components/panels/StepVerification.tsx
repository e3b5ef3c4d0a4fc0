/*
 * Shows a step's checks: the criteria before a run, and the results after it as a full row or a
 * small pill. Row and pill both get their groups from `groupChecks`, so they agree on what passed.
 * Both draw nothing if no check was carried out.
 */
import Check from 'lucide-react-native/icons/check';
import Dot from 'lucide-react-native/icons/dot';
import X from 'lucide-react-native/icons/x';
import {
  groupChecks,
  type PlanVerificationReport,
  type VerificationCheck,
} from '@/plans/data/steps/verification';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Tag } from '@/ui/Tag';
import { usePlanText } from '../planLook';
import { Panel, PlanNote, PlanSection } from '../planParts';

/** Lists what the service will check when the step has run. */
export function StepCriteria({ criteria }: { criteria: { text: string }[] }) {
  const text = usePlanText();
  // A criterion has only its text to serve as a key, so the texts in one list must differ.
  return (
    <PlanSection title={text('WILL BE CHECKED')}>
      {criteria.map((criterion) => (
        <PlanNote key={criterion.text} icon={Dot}>
          {criterion.text}
        </PlanNote>
      ))}
    </PlanSection>
  );
}

type Props = { report: PlanVerificationReport };

/**
 * Two checks labelled "Length" and "Tone" become "Length · Tone".
 */
const labelsOf = (checks: VerificationCheck[]) => checks.map(({ label }) => label).join(' · ');

export function StepVerificationRow({ report }: Props) {
  const text = usePlanText();
  const { passed, failed, checkedCount, uncheckedCount } = groupChecks(report);
  // This has to come before the test for failures. A report in which nothing was checked has no
  // failures either and would otherwise be shown as a success.
  if (checkedCount === 0) return null;
  if (failed.length === 0) {
    return (
      <PlanNote icon={Check} iconColor="success">
        {text('Checked: {{p0}}', { p0: labelsOf(passed) }) +
          (uncheckedCount > 0 ? text(' · {{p0}} not checked', { p0: uncheckedCount }) : '')}
      </PlanNote>
    );
  }
  // Failures are listed one by one with their details, while passed checks share one line. The
  // note about fixing appears only for a report whose status is `repairable`.
  return (
    <Panel tone="primary">
      <SecondaryText weight="semiBold" color="primary">
        {text('{{p0}} checks did not pass', { p0: failed.length }) +
          (report.status === 'repairable' ? text(' — fixing') : '')}
      </SecondaryText>
      {failed.map(({ id, label, detail }) => (
        <PlanNote key={id} icon={X} iconColor="primary">
          <SecondaryText weight="medium" color="foreground">
            {label}
          </SecondaryText>
          {detail && ` — ${detail}`}
        </PlanNote>
      ))}
      {passed.length > 0 && (
        <SecondaryText size={11}>{text('Passed: {{p0}}', { p0: labelsOf(passed) })}</SecondaryText>
      )}
    </Panel>
  );
}

/**
 * The symbol and number are too short to be understood when read aloud, so each tag has a full
 * label. With 4 checks and 1 failure, the tag shows "✗ 1" and is read as "1 of 4 checks failed".
 */
export function VerificationPill({ report }: Props) {
  const text = usePlanText();
  const { failed, checkedCount } = groupChecks(report);
  if (checkedCount === 0) return null;
  return failed.length === 0 ? (
    <Tag
      color="success"
      fill={0}
      label={`✓ ${checkedCount}`}
      accessibilityLabel={text('All {{p0}} checks passed', { p0: checkedCount })}
    />
  ) : (
    <Tag
      color="primary"
      fill={0.1}
      label={`✗ ${failed.length}`}
      accessibilityLabel={text('{{p0}} of {{p1}} checks failed', { p0: failed.length, p1: checkedCount })}
    />
  );
}
