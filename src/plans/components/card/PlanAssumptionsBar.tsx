/*
 * Summarises the assumptions behind a plan and lets the user unfold them. Closed, it shows the
 * counts and the first statement; open, it lists the statements with the questions they came from.
 * Whether it is open is local state, so it starts closed whenever it is mounted.
 */
import Brain from 'lucide-react-native/icons/brain';
import Check from 'lucide-react-native/icons/check';
import FastForward from 'lucide-react-native/icons/fast-forward';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import type { PlanAssumption } from '@/plans/data/planDocument';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { PLAN_ACCENT, usePlanText } from '../planLook';
import { Caret, Disclosure, layout, Panel, PlanEyebrow, PlanNote } from '../planParts';

export function PlanAssumptionsBar({ assumptions }: { assumptions: PlanAssumption[] }) {
  const text = usePlanText();
  const { formatNumber } = useLocalization();
  const [isOpen, setOpen] = useState(false);
  // `first` is undefined for an empty list, in which case the closed panel shows only its heading.
  const [first, ...further] = assumptions;
  const answered = assumptions.filter(({ source }) => source === 'answer').length;
  // Whatever doesn't come from an answer counts as assumed, including a source without an icon of
  // its own below.
  const assumed = assumptions.length - answered;
  // A count of 0 stays in the list as 0 and is filtered out before joining. Of three assumptions
  // with one answered, the summary is "1 answered · 2 assumed"; with none answered, it is "3
  // assumed".
  const summary = [
    answered && text('{{p0}} answered', { p0: answered }),
    assumed && text('{{p0}} assumed', { p0: assumed }),
  ];
  const action = text(isOpen ? 'Hide' : 'Review');
  // Empty when there is only one assumption, which removes both the "+" line and its part of the
  // accessibility label. With three, the line reads "+2 more".
  const more = further.length > 0 ? text('{{p0}} more', { p0: further.length }) : '';

  // Pressing the heading toggles the list, whereas the preview can only open it, since it
  // disappears once the list is shown.
  return (
    <Panel>
      <Disclosure
        expanded={isOpen}
        accessibilityLabel={text('{{p0}} assumptions. {{p1}}', { p0: assumptions.length, p1: action })}
        onPress={() => setOpen(!isOpen)}
      >
        <Icon source={Sparkles} size={12} color={PLAN_ACCENT} />
        <Row gap={6} style={[layout.fill, layout.wrap, styles.heading]}>
          <PlanEyebrow>{text('ASSUMPTIONS')}</PlanEyebrow>
          <Tag label={formatNumber(assumptions.length)} />
          <SecondaryText size={11}>{summary.filter(Boolean).join(' · ')}</SecondaryText>
        </Row>
        <SecondaryText weight="medium">{action}</SecondaryText>
        <Caret isOpen={isOpen} />
      </Disclosure>
      {!isOpen && first && (
        <Pressable
          haptic="selection"
          accessibilityLabel={text('Assuming: {{p0}}.{{p1}} Review', {
            p0: first.statement,
            p1: more && ` ${more}.`,
          })}
          onPress={() => setOpen(true)}
        >
          <Statement assumption={first} numberOfLines={2} />
          {more ? <SecondaryText size={11} style={styles.below}>{`+${more}`}</SecondaryText> : null}
        </Pressable>
      )}
      {isOpen &&
        assumptions.map((assumption) => {
          const { statement, question, answer } = assumption;
          // The key joins question and statement, as assumptions without a question would
          // otherwise share one. Two with the same question and statement would still collide. An
          // assumption that has a question but no answer is shown as skipped.
          return (
            <View key={`${question} ${statement}`}>
              <Statement assumption={assumption} />
              {question ? (
                <SecondaryText size={11} style={styles.below}>
                  {question +
                    (answer
                      ? text(' — answered: {{p0}}', { p0: answer })
                      : text(' — skipped, default applied'))}
                </SecondaryText>
              ) : null}
            </View>
          );
        })}
    </Panel>
  );
}

/** By the source of the assumption: the user's answer, or the default for a skipped question. */
const SOURCE_ICONS = new Map([
  ['answer', { icon: Check, iconColor: 'success' }],
  ['default', { icon: FastForward, iconColor: 'warning' }],
]);

/**
 * The icon of a known source overrides the brain, so the spread has to come after the defaults.
 * For another source, the map returns undefined, and spreading that changes nothing.
 */
const Statement = ({ assumption, numberOfLines }: { assumption: PlanAssumption; numberOfLines?: number }) => (
  <PlanNote
    icon={Brain}
    iconColor="mutedForeground"
    {...SOURCE_ICONS.get(assumption.source)}
    color="foreground"
    numberOfLines={numberOfLines}
  >
    {assumption.statement}
  </PlanNote>
);

const styles = StyleSheet.create({ heading: { rowGap: 2 }, below: { marginStart: 19 } });
