/*
 * Draws the section that holds the plan's synthesized result, with a header for its state and a
 * body that can be collapsed. The result is read from the card's outputs under the synthesis key,
 * stripped of service markers and passed to the same output block that steps use. Whether the
 * section is collapsed is up to the parent, which gets each press through onToggle.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Sparkles from 'lucide-react-native/icons/sparkles';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { CitationSourceList } from '@/chat/messages/components/sources/CitationSourceList';
import { withoutServiceMarkers } from '@/chat/messages/data/content/withoutServiceMarkers';
import { SYNTHESIS_STEP_KEY } from '@/plans/data/planDocument';
import { type PlanCardSession, useIsStale } from '@/plans/stores/planCard';
import { useStore } from '@/services/createStore';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { PLAN_ACCENT, usePlanText, useTint } from '../planLook';
import { Disclosure, layout, Panel, PlanEyebrow, PlanNote, Spinner } from '../planParts';
import { WarningTag } from '../planTags';
import { OutputCopyButton, StepOutputBlock } from './StepOutputBlock';

/**
 * isAboveSteps changes only the outer margins. The parent has to choose the panel's place itself
 * and pass the matching value.
 */
type Props = { card: PlanCardSession; isAboveSteps: boolean; isCollapsed: boolean; onToggle: () => void };

/** Shows the final result, which the run creates from the outputs of all steps ("synthesis"). */
export function PlanFinalResultPanel({ card, isAboveSteps, isCollapsed, onToggle }: Props) {
  const text = usePlanText();
  const tint = useTint();
  // Undefined as long as the synthesis has no entry, hence the fallbacks in the next lines.
  const run = useStore(card.state, ({ outputs }) => outputs[SYNTHESIS_STEP_KEY]);
  const { status, error, citations } = run ?? {};
  const output = withoutServiceMarkers(run?.output ?? '');
  const isStale = useIsStale(card, SYNTHESIS_STEP_KEY);
  const isRunning = status === 'running';
  // A synthesis that has just started is shown without text, so that its spinner is visible, and
  // so is an error without text. This return must stay below the hooks. Output is tested after the
  // markers are removed, so text made up of markers alone counts as nothing.
  if (!output && !isRunning && !error) return null;

  // A stale result loses its check mark and gets the warning tag instead, even though its status
  // is still completed. The copy button waits for the end of the run, as the text still grows
  // until then. A failed synthesis shows its error above whatever text it had produced. The header
  // stays when collapsed, since it holds the button that expands the panel again.
  return (
    <View style={[styles.panel, isAboveSteps && styles.leading, { borderColor: tint('border', 1) }]}>
      <Row gap={6}>
        <Icon source={Sparkles} size={13} color={PLAN_ACCENT} />
        <PlanEyebrow role="heading" aria-level={4} color={PLAN_ACCENT}>
          {text('RESULT')}
        </PlanEyebrow>
        {isRunning && <Spinner color={PLAN_ACCENT} />}
        {isRunning && <SecondaryText>{text('synthesizing…')}</SecondaryText>}
        {status === 'completed' && !isStale && <Icon source={Check} size={13} color="success" />}
        {isStale && <WarningTag label={text('Stale')} />}
        <View style={layout.fill} />
        {!isRunning && <OutputCopyButton output={output} />}
        <Disclosure
          expanded={!isCollapsed}
          accessibilityLabel={text(isCollapsed ? 'Expand final result' : 'Collapse final result')}
          onPress={onToggle}
          style={styles.toggle}
        >
          <Icon source={isCollapsed ? ChevronDown : ChevronUp} size={16} color="mutedForeground" />
        </Disclosure>
      </Row>
      {!isCollapsed && (
        <>
          {status === 'failed' && error ? (
            <Panel tone="destructive" fill={0.04}>
              <PlanNote icon={TriangleAlert} color="destructive">
                {error}
              </PlanNote>
            </Panel>
          ) : null}
          <StepOutputBlock isFinalResult card={card} output={output} isStreaming={isRunning} />
          {citations?.length ? <CitationSourceList citations={citations} /> : null}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8, paddingTop: 8, borderTopWidth: StyleSheet.hairlineWidth },
  leading: { marginTop: 2, marginBottom: 8 },
  toggle: { width: 30, justifyContent: 'center' },
});
