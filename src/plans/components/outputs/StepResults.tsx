/*
 * Shows what a step's run has left behind, and lists the tools that failed in it. The run's fields
 * each have their own block, which is left out when the field is empty. The step's text has two
 * forms: if the canvas holds a document for this step, a card that opens it takes the text's
 * place, otherwise the text is rendered here. Tool problems are a separate export, so the caller
 * decides where and when they appear.
 */
import Brain from 'lucide-react-native/icons/brain';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import ExternalLink from 'lucide-react-native/icons/external-link';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { useState } from 'react';
import { View } from 'react-native';
import { FailedEditNote } from '@/canvas/components/FailedEditNote';
import { chatCanvas } from '@/canvas/stores/chatCanvas';
import { openTab } from '@/canvas/stores/openInCanvas';
import { CitationSourceList } from '@/chat/messages/components/sources/CitationSourceList';
import { withoutServiceMarkers } from '@/chat/messages/data/content/withoutServiceMarkers';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { shownLocale } from '@/i18n/shownLocale';
import { useCopy } from '@/i18n/useCopy';
import { useConnectNamedApp } from '@/marketplace/components/apps/useConnectNamedApp';
import { formatToolName, toolkitOfTool } from '@/marketplace/data/toolLabels';
import type { PlanStep } from '@/plans/data/planDocument';
import type { PlanStepOutput } from '@/plans/data/run/stepOutputs';
import { stepArtifactId } from '@/plans/data/steps/stepMedia';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { documentInCard } from '@/plans/stores/stepCanvas';
import { useStore } from '@/services/createStore';
import { openLink } from '@/services/links/links';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { PLAN_ACCENT, PLAN_RED, usePlanText, useTint } from '../planLook';
import {
  Caret,
  Disclosure,
  layout,
  Panel,
  PlanEyebrow,
  PlanNote,
  PlanSection,
  Spinner,
  TintButton,
} from '../planParts';
import { CanvasArtifactCard } from './CanvasArtifactCard';
import { OutputCopyButton, StepOutputBlock } from './StepOutputBlock';

/** Modes whose output has no text to copy. */
const PLAYED_MODES = ['audio', 'music', 'video'];

/** Shows a step's results: links to files, its reasoning, its text and its sources. */
export function StepResults({
  card,
  step,
  run,
}: {
  card: PlanCardSession;
  step: PlanStep;
  run: PlanStepOutput;
}) {
  const { artifacts, reasoning, citations, error } = run;
  // Missing or empty output passes through as it is, and the blocks below then leave themselves
  // out.
  const output = run.output && withoutServiceMarkers(run.output);
  const { messageId } = card;
  const isRunning = run.status === 'running';
  // The document's id is built from the message and the step. A card without a message has none,
  // so its steps always show their text.
  const documentId = messageId && stepArtifactId(messageId, step.key);
  // Subscribes to the canvas, so the text gives way to the document card as soon as the document
  // is found, and comes back if it is gone.
  const tab = useStore(chatCanvas.state, ({ workspace }) =>
    documentId ? documentInCard(workspace, documentId) : undefined,
  );

  // The card and the text block exclude each other through tab. Copying is offered only for
  // finished text shown here, and not for modes whose result is played. FailedEditNote is given
  // the step's document id as its messageId, since notes are looked up per step here and not per
  // chat message. An error doesn't hide the output that came before it.
  return (
    <>
      {artifacts?.length ? <Assets artifacts={artifacts} /> : null}
      {reasoning?.trim() ? <StepReasoningBlock reasoning={reasoning} isStreaming={isRunning} /> : null}
      {output && tab ? <CanvasArtifactCard artifact={tab} onOpen={() => openTab(tab)} /> : null}
      {output && !tab ? <StepOutputBlock card={card} output={output} isStreaming={isRunning} /> : null}
      {output && !tab && !isRunning && !PLAYED_MODES.includes(step.mode) ? (
        <OutputCopyButton output={output} />
      ) : null}
      {documentId ? <FailedEditNote messageId={documentId} /> : null}
      {citations?.length ? <CitationSourceList citations={citations} /> : null}
      {error ? (
        <Panel tone={PLAN_RED} fill={0.08} border={0}>
          <PlanNote icon={CircleAlert} color={PLAN_RED}>
            {error}
          </PlanNote>
        </Panel>
      ) : null}
    </>
  );
}

/**
 * Maps known asset types to names that can be translated. The narrow value type keeps these names
 * checked against the keys that text accepts.
 */
const ASSET_NAMES = new Map<string, 'Gmail draft' | 'Google Doc'>([
  ['gmail_draft', 'Gmail draft'],
  ['google_doc', 'Google Doc'],
]);

/**
 * Takes the artifacts as required, because the caller has already checked that the list exists and
 * isn't empty.
 */
function Assets({ artifacts }: Required<Pick<PlanStepOutput, 'artifacts'>>) {
  const text = usePlanText();
  return (
    <PlanSection title={text('ASSETS')}>
      {artifacts.map(({ type, url }) => {
        // An unknown type has no name, so its button shows the url itself, cut to one line.
        const name = ASSET_NAMES.get(type);
        return (
          <TintButton
            key={url}
            role="link"
            icon={ExternalLink}
            color={PLAN_ACCENT}
            label={name ? text(name) : url}
            numberOfLines={1}
            onPress={() => openLink(url)}
            style={[layout.start, { maxWidth: '100%' }]}
          />
        );
      })}
    </PlanSection>
  );
}

/**
 * Failures are required here, so the caller must check that the step has some. An empty list would
 * still draw the heading, with a count of 0.
 */
type ToolProblemsProps = { step: PlanStep; failures: NonNullable<PlanStepOutput['toolFailures']> };

/** Lists a step's failed tools, and offers to connect their apps again. */
export function ToolProblems({ step: { agent_toolkits }, failures }: ToolProblemsProps) {
  // The hook returns an element along with the function. That element has to be rendered below, or
  // what the function opens would have no place in the tree.
  const { connectNamedApp, catalogue } = useConnectNamedApp();
  const text = usePlanText();
  const locale = useStore(shownLocale);
  // The message is part of the key, as one tool can fail in several ways in the same step.
  // connectUrl only tells whether reconnecting is possible and is never opened. The button instead
  // finds the app from the tool's name and the step's toolkits, and passes it to connectNamedApp.
  return (
    <Panel tone="warning" fill={0.05}>
      <PlanNote icon={TriangleAlert} color="warning" weight="semiBold">
        {failures.length === 1
          ? text('Completed with 1 tool issue')
          : text('Completed with {{p0}} tool issues', { p0: failures.length })}
      </PlanNote>
      {failures.map(({ toolName, message, connectUrl }) => (
        <View key={`${toolName} ${message}`} style={layout.stack}>
          <SecondaryText>
            <SecondaryText weight="medium" color="foreground">
              {formatToolName(toolName, locale)}
            </SecondaryText>
            {` — ${message}`}
          </SecondaryText>
          {connectUrl ? (
            <TintButton
              label={text('Reconnect')}
              accessibilityLabel={text('Reconnect {{p0}}', { p0: toolName })}
              onPress={() => connectNamedApp(toolkitOfTool(toolName, agent_toolkits))}
              style={layout.start}
            />
          ) : null}
        </View>
      ))}
      {catalogue}
    </Panel>
  );
}

/**
 * Shows the reasoning in full while it streams and makes it collapsible afterwards.
 */
function StepReasoningBlock({ reasoning, isStreaming }: { reasoning: string; isStreaming: boolean }) {
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const tint = useTint();
  // isStreaming counts only on mount. A block that was there during the stream stays open when it
  // ends, while one mounted later starts closed.
  const [isOpen, setOpen] = useState(isStreaming);
  // Counts the untrimmed reasoning, so the number can be slightly higher than the text shown.
  const summary = `${text('thought.process')} · ${text('thought.characters', { count: formatNumber(reasoning.length) })}`;
  const action = text(isOpen ? 'thought.collapse' : 'thought.expand');

  // During the stream the text is visible whatever isOpen says, so the caret is hidden. A press is
  // still recorded then: it flips isOpen from true to false, and the block closes once the stream
  // ends.
  return (
    <Panel fill={0.02} border={0.4} style={{ gap: 0, paddingVertical: 4 }}>
      <Disclosure
        expanded={isStreaming || isOpen}
        accessibilityLabel={isStreaming ? text('thought.thinking') : action}
        onPress={() => setOpen(!isOpen)}
      >
        {isStreaming ? (
          <Spinner color="mutedForeground" />
        ) : (
          <Icon source={Brain} size={12} color="mutedForeground" />
        )}
        <PlanEyebrow size={10} style={layout.fill}>
          {isStreaming ? text('thought.thinking') : summary}
        </PlanEyebrow>
        {!isStreaming && <Caret isOpen={isOpen} />}
      </Disclosure>
      {(isStreaming || isOpen) && (
        <SecondaryText color={tint('foreground', 0.85)} style={{ paddingBottom: 6 }}>
          {reasoning.trim()}
        </SecondaryText>
      )}
    </Panel>
  );
}
