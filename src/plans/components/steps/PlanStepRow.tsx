/*
 * Draws one step of a plan: a header that expands the row, an edit button and, when open, the
 * step's body. Run output, expansion and notices are read from the card's store by the step's key,
 * whereas the step itself, its number and what it waits for come from the list. Pressing the
 * header or the pencil only changes the store, and the row or `StepSheets` reacts to that.
 */
import Check from 'lucide-react-native/icons/check';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Pencil from 'lucide-react-native/icons/pencil';
import Sparkles from 'lucide-react-native/icons/sparkles';
import X from 'lucide-react-native/icons/x';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useModels } from '@/models/data/modelsFromInit';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { PlanStep } from '@/plans/data/planDocument';
import type { PlanStepOutput, StepStatus } from '@/plans/data/run/stepOutputs';
import { type PlanCardSession, useIsEditable, useIsStale } from '@/plans/stores/planCard';
import { toggleStep } from '@/plans/stores/runControls';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { VerificationPill } from '../panels/StepVerification';
import { PLAN_ACCENT, PLAN_RED, stepModeMeta, usePlanText, usePlanWordings, useTint } from '../planLook';
import { Caret, Disclosure, layout, Panel, PlanEyebrow, PlanNote, Spinner } from '../planParts';
import { Badge, FactTag, WarningTag } from '../planTags';
import { StepBody, StepPrompt } from './StepBody';

/**
 * `waitsFor` is ready-made text, empty if there is nothing to show. As a string it compares equal
 * between renders, which `memo` relies on; a new array would render the row each time.
 */
type PlanStepRowProps = { card: PlanCardSession; step: PlanStep; number: number; waitsFor: string };

/**
 * One shared object, because the selector that falls back to it must return the same reference
 * each time. A literal there would look like a change at each call.
 */
const NOT_RUN: PlanStepOutput = { status: 'pending' };

/** Subscribes only to its own step, so that other steps don't render it again. */
export const PlanStepRow = memo(function PlanStepRow({ card, step, number, waitsFor }: PlanStepRowProps) {
  const { key, title, mode } = step;
  const { t, formatNumber } = useLocalization();
  const text = usePlanText();
  const wordings = usePlanWordings();
  const tint = useTint();
  const { label, accent } = stepModeMeta(mode, useTheme().colorMode);
  const run = useStore(card.state, ({ outputs }) => outputs[key] ?? NOT_RUN);
  // The card holds a single `expandedKey`, so opening a step closes the one that was open.
  const isExpanded = useStore(card.state, ({ expandedKey }) => expandedKey === key);
  // The notice may outlast the run in the store, so it is shown only while the plan is running and
  // only on the step it names. The selector returns the stored object or null, not a copy, for the
  // same reason as `NOT_RUN`.
  const notice = useStore(card.state, ({ contextNotice, runState }) =>
    runState === 'running' && contextNotice?.key === key ? contextNotice : null,
  );
  const isStale = useIsStale(card, key);
  // A "workbench" step converts media. Its settings are in `StepBody`.
  const canEdit = useIsEditable(card) && mode !== 'workbench';
  // Kept here and not in `StepBody`, which unmounts when the row collapses. So a prompt shown in
  // full is still in full when the step is opened again.
  const [isPromptFull, setPromptFull] = useState(false);
  const isRunning = run.status === 'running';
  // Empty or undefined unless an agent has toolkits, and both leave the tag out.
  const toolkits = mode === 'agent' ? step.agent_toolkits?.join(', ') : '';

  // Later styles win, so a step that is both expanded and running has the accent colors. The
  // verification pill is dropped from the header once the row is expanded. The title is cut after
  // two lines while collapsed and unlimited when open. Since the edit button lies over the header,
  // `besideEdit` keeps the texts clear of it.
  return (
    <View
      testID={`plan-step-${key}`}
      style={[
        styles.row,
        isExpanded && { backgroundColor: tint('foreground', 0.02), borderColor: tint('border', 0.5) },
        isRunning && { backgroundColor: tint(accent, 0.05), borderColor: tint(accent, 0.4) },
      ]}
    >
      <Disclosure expanded={isExpanded} onPress={() => toggleStep(card, key)} style={styles.header}>
        <Text
          size={12}
          lineHeight={19}
          weight="semiBold"
          color={isRunning ? accent : 'mutedForeground'}
          style={styles.number}
        >
          {formatNumber(number)}
        </Text>
        <View style={[styles.texts, canEdit && styles.besideEdit]}>
          <Row gap={5} style={[layout.wrap, styles.tags]}>
            {label && <PlanEyebrow color={accent}>{wordings[label]}</PlanEyebrow>}
            {step.model_id ? <StepModelChip modelId={step.model_id} /> : null}
            {run.status !== 'pending' && <StatusBadge status={run.status} />}
            {waitsFor ? <FactTag label={text('waits for {{p0}}', { p0: waitsFor })} /> : null}
            {toolkits ? (
              <FactTag color={PLAN_ACCENT} label={`${t('quickStart.toolsTab')}: ${toolkits}`} />
            ) : null}
            {isStale && <WarningTag label={text('Stale')} />}
            {run.degraded && <WarningTag label={text('Partial')} />}
            {run.verification && !isExpanded && <VerificationPill report={run.verification} />}
          </Row>
          <Text
            size={14}
            lineHeight={20}
            weight="medium"
            align="start"
            numberOfLines={isExpanded ? undefined : 2}
          >
            {title}
          </Text>
          {notice && (
            <Panel tone={PLAN_ACCENT} fill={0.05} border={0.2} style={styles.notice}>
              <PlanNote icon={Sparkles} color={PLAN_ACCENT} numberOfLines={1}>
                {notice.message ?? text('Optimizing context…')}
              </PlanNote>
            </Panel>
          )}
        </View>
        <View style={styles.caret}>
          <Caret isOpen={isExpanded} />
        </View>
      </Disclosure>
      {/* Drawn over the header instead of inside it, because a button can't contain another one. */}
      {canEdit && (
        <IconButton
          icon={Pencil}
          label={text('Edit step {{p0}}: {{p1}}', { p0: number, p1: title })}
          size={32}
          iconSize={14}
          color="mutedForeground"
          haptic="lightImpact"
          onPress={() => patch(card.state, { sheet: { kind: 'editor', key } })}
          style={styles.edit}
        />
      )}
      {/**
       * An agent acts in the user's apps, and its title may not say how. So its instructions are shown even if the step
       * is collapsed.
       */}
      {!isExpanded && !isRunning && mode === 'agent' && (
        <View style={styles.prompt}>
          <StepPrompt step={step} />
        </View>
      )}
      {isExpanded && (
        <StepBody
          card={card}
          step={step}
          run={run}
          accent={accent}
          isPromptFull={isPromptFull}
          onTogglePrompt={() => setPromptFull(!isPromptFull)}
        />
      )}
    </View>
  );
});

/**
 * The step stores only the model's id. Until the models have loaded, or if the id isn't among
 * them, a generic name is shown instead.
 */
function StepModelChip({ modelId }: { modelId: string }) {
  const { t } = useLocalization();
  const { actions } = useCopy(getModelSelectorCopy);
  const name = useModels().data?.find(({ id }) => id === modelId)?.name ?? t('mode.custom');
  return (
    <SecondaryText
      size={11}
      numberOfLines={1}
      accessibilityLabel={actions.chooseModel(name)}
      style={layout.shrink}
    >{`· ${name}`}</SecondaryText>
  );
}

/**
 * A pending step has no badge; the type excludes that status, so the caller must check for it
 * first.
 */
function StatusBadge({ status }: { status: Exclude<StepStatus, 'pending'> }) {
  const { t } = useLocalization();
  const text = usePlanText();
  const surfaces = useCopy(getIosChatSurfacesCopy);
  const secondary = useCopy(getChatSecondaryCopy);
  // The fill is stronger in dark mode, where a faint tint would hardly stand out from the
  // background.
  const fill = useTheme().colorMode === 'dark' ? 0.18 : 0.1;
  // Built on each render because the labels depend on the user's language. `icon` may be a
  // component or a finished element, as for the spinner, and a skipped step has none. A new status
  // needs an entry here, or the lookup below finds nothing to spread.
  const badges = {
    running: {
      label: t('contextUpload.processing'),
      color: PLAN_ACCENT,
      icon: <Spinner color={PLAN_ACCENT} />,
    },
    completed: { label: surfaces.text('tools.done'), color: '#10b981', icon: Check },
    failed: { label: secondary.text('action.error'), color: PLAN_RED, icon: X },
    skipped: { label: text('Skipped'), color: '#9ca3af' },
    needs_input: { label: text('Needs you'), color: '#f59e0b', icon: CircleAlert },
  };
  return <Badge fill={fill} {...badges[status]} />;
}

/**
 * The negative margin and the equal padding cancel out: the background and border reach 8 points
 * further on both sides, while the text stays aligned with what surrounds the row. The transparent
 * border keeps the size the same when a color is set. `besideEdit` reserves 32 points, the size of
 * the edit button, so the two must change together.
 */
const styles = StyleSheet.create({
  row: {
    marginHorizontal: -8,
    paddingHorizontal: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  header: { alignItems: 'flex-start', gap: 6, paddingVertical: 8 },
  number: { minWidth: 16, fontVariant: ['tabular-nums'] },
  texts: { flex: 1, gap: 2 },
  besideEdit: { marginEnd: 32 },
  tags: { minHeight: 19 },
  notice: { paddingVertical: 4, marginTop: 4 },
  caret: { paddingTop: 12 },
  prompt: { paddingBottom: 8 },
  edit: { position: 'absolute', top: 12, end: 30 },
});
