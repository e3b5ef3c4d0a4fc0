/*
 * Turns a turn's tool executions and reasoning into a headline with an icon and a panel that opens
 * below it. The executions become narrated steps, which feed the icon, the headline and the list,
 * while the reasoning is cleaned into the text of the thoughts. If the turn waits for the user, or
 * has neither steps nor thoughts, WorkingRow takes over.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { describeStatus } from '@/chat/activity/data/draftPhases';
import { formatElapsed } from '@/chat/activity/data/steps/elapsed';
import {
  finishedHeadline,
  liveHeadline,
  type NarratedStep,
  narrateTurn,
} from '@/chat/activity/data/steps/narration';
import { readableReasoning, sanitizeCanvasReasoningForDisplay } from '@/chat/activity/data/steps/thought';
import { isStillRunning, type ToolExecution } from '@/chat/activity/data/toolExecution';
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { ActivityIcon } from './ActivityIcon';
import { ElapsedTime } from './ElapsedTime';
import { GLYPHS, Rail } from './Rail';
import { ThoughtStream } from './ThoughtStream';
import type { TurnActivityProps } from './TurnActivity';
import { WorkingRow } from './WorkingRow';

/**
 * Summarizes a turn in one line, such as "Searched the web". It expands to the model's thoughts, and after the turn
 * also to its steps.
 */
export function ActivityLine(props: TurnActivityProps & { executions: ToolExecution[] }) {
  const { executions, reasoning = '', isStreaming = false, statusLabel, answered, turnStartedAtMs } = props;
  const copy = useCopy(getTurnToolsCopy);
  const { locale, inOwnDigits } = useLocalization();
  // There are two flags because the defaults differ: a live turn starts expanded, a finished one
  // collapsed. `toggle` changes only the flag that applies, so hiding or showing the thoughts
  // during the stream has no effect on the panel afterwards.
  const [panelOpen, setPanelOpen] = useState(false);
  const [liveThoughtHidden, setLiveThoughtHidden] = useState(false);
  // Whether all thoughts are shown, not just the latest lines.
  const [thoughtExpanded, setThoughtExpanded] = useState(false);

  const steps = narrateTurn(executions, locale);
  const thought = readableReasoning(sanitizeCanvasReasoningForDisplay(reasoning));
  // The hooks stand above this return, so their order is the same on each render. The test uses
  // the cleaned thought, because TurnActivity only checks the raw reasoning, of which nothing may
  // remain.
  if (props.waitingOnUser || (steps.length === 0 && !thought)) return <WorkingRow {...props} />;

  // During the turn, the thoughts are shown until the user hides them.
  const isExpanded = isStreaming ? !liveThoughtHidden : panelOpen;
  // Parts that don't apply are falsy and are filtered out before joining, so no stray separator
  // appears. The count is that of the executions, not of the narrated steps.
  const meta = [
    executions.length > 0 && copy.count(executions.length),
    inOwnDigits(formatElapsed(totalTime(executions))),
    thought && copy.thought,
  ];

  function toggle() {
    if (isStreaming) setLiveThoughtHidden(!liveThoughtHidden);
    else setPanelOpen(!panelOpen);
  }

  function toggleThought() {
    setThoughtExpanded(!thoughtExpanded);
  }

  return (
    <View style={styles.activity}>
      <Pressable expanded={isExpanded} onPress={toggle} style={styles.line}>
        <LineIcon steps={steps} isStreaming={isStreaming} />
        {(isStreaming || !answered) && (
          // After an answer, the number of steps and the duration are enough.
          <Text numberOfLines={1} size={isStreaming ? 15 : 13} weight="medium" style={styles.headline}>
            {isStreaming
              ? liveHeadline(steps, describeStatus(statusLabel, copy), copy)
              : finishedHeadline(steps, locale)}
          </Text>
        )}
        {isStreaming && steps.length === 0 && !answered && <ElapsedTime startedAtMs={turnStartedAtMs} />}
        {!isStreaming && (
          <Text size={13} color="mutedForeground">
            {meta.filter(Boolean).join(' · ')}
          </Text>
        )}
        <Icon
          source={isExpanded ? ChevronUp : ChevronDown}
          size={isStreaming ? 16 : 14}
          color="mutedForeground"
        />
      </Pressable>
      {!isStreaming && panelOpen && steps.length > 0 && <Rail steps={steps} />}
      {isExpanded && thought !== '' && (
        <ThoughtStream
          text={thought}
          streaming={isStreaming}
          expanded={thoughtExpanded}
          onToggle={toggleThought}
        />
      )}
    </View>
  );
}

function LineIcon({ steps, isStreaming }: { steps: NarratedStep[]; isStreaming: boolean }) {
  // Any failed step marks the whole finished turn as failed, and the last one supplies the glyph.
  // Otherwise ActivityIcon shows its check mark.
  if (!isStreaming) {
    const failed = steps.findLast((step) => step.failed);
    return (
      <ActivityIcon active={false} tone={failed ? 'failed' : 'done'} glyph={failed && GLYPHS[failed.glyph]} />
    );
  }
  // The last running step wins, then the last one that didn't fail. If a search is done and a
  // terminal step is running, the terminal glyph shows; if that step then ends as failed, the
  // search glyph returns without the ring. Before the first step there is no glyph, so the active
  // mark shows the loader.
  const open = steps.findLast(isStillRunning);
  const shown = open ?? steps.findLast((step) => !step.failed);
  return (
    <ActivityIcon
      active={Boolean(open) || steps.length === 0}
      tone="working"
      glyph={shown && GLYPHS[shown.glyph]}
    />
  );
}

/**
 * A step without `completedAt` adds 0, because the default is its own start. Overlapping steps are
 * added up in full: one from 0 to 3000 ms and one from 1000 to 2000 ms give 4000 ms.
 */
const totalTime = (executions: ToolExecution[]) =>
  executions.reduce((total, { startedAt, completedAt = startedAt }) => total + completedAt - startedAt, 0);

const styles = StyleSheet.create({
  activity: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', maxWidth: '100%', gap: 10 },
  headline: { flexShrink: 1 },
});
