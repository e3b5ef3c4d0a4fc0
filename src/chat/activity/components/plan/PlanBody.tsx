/*
 * Keeps one plan control for as long as the chip is mounted and hands it each new plan snapshot;
 * the chip and the sheet both read the control's state. Pressing the chip expands the sheet
 * through that control. A done or ended plan drops out of view after a delay, unless its sheet is
 * open. The parent keys this component by turn, so the plan of another turn starts with a new
 * control and a visible chip.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ListChecks from 'lucide-react-native/icons/list-checks';
import { useEffect, useLayoutEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import type { HarnessPlanSnapshot } from '@/chat/activity/stores/harnessPlan';
import { createPlanControl, type PlanState, planProgress } from '@/chat/activity/stores/planControl';
import { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { PlanSheet } from './PlanSheet';

/**
 * Counted from the moment the plan is done or ended with its sheet closed.
 */
const HIDE_AFTER_MS = 15_000;

/**
 * The values are keys of the theme's `colors`. `as const` keeps them as literals, so the lookup in
 * `PlanChip` can be type-checked.
 */
const STATUS_COLORS = {
  paused: 'warning',
  pausing: 'warning',
  done: 'success',
  working: 'primary',
  ended: 'primary',
} as const;

/** A chip with the progress of a run's to-do list, and its sheet. */
export function PlanBody({ plan }: { plan: HarnessPlanSnapshot }) {
  // The initializer runs once per mount, so it sees just the first snapshot; later ones arrive
  // through `setPlan`. A new control for each snapshot would drop the open sheet and the edited
  // steps.
  const [control] = useState(() => createPlanControl(plan));
  const state = useStore(control.state);
  const [isHidden, setHidden] = useState(false);
  useLayoutEffect(() => control.setPlan(plan), [control, plan]);

  const { status } = planProgress(state);
  const hidesSoon = (status === 'done' || status === 'ended') && !state.expanded;
  // Opening the sheet makes `hidesSoon` false, which clears the timer. Closing it starts the full
  // 15 seconds again.
  useEffect(() => {
    if (!hidesSoon) return;
    // Nothing sets `isHidden` back to false, so the chip stays away until a remount, except while
    // the plan is held.
    const timer = setTimeout(() => setHidden(true), HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [hidesSoon]);

  function open() {
    Keyboard.dismiss();
    control.setExpanded(true);
  }

  // A plan that is held (paused) waits for the user, so its chip stays.
  if (isHidden && !plan.held) return null;
  return (
    <>
      <PlanChip state={state} onPress={open} />
      <PlanSheet control={control} />
    </>
  );
}

function PlanChip({ state, onPress }: { state: PlanState; onPress: () => void }) {
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  const copy = useCopy(getHarnessPlanCopy);
  const { tasks } = useCopy(getComposerDetailCopy);
  const reading = useReadingDirection();
  const { status, completed, total, allDone, working, current } = planProgress(state);
  const color = colors[STATUS_COLORS[status]];
  // The last part is false or undefined when no step is running, so the parts are filtered before
  // they are joined. Otherwise a screen reader would read out "false".
  const label = [tasks, copy[status], copy.ofSteps(completed, total), working && current?.content];

  return (
    <Pressable
      accessibilityLabel={label.filter(Boolean).join('. ')}
      expanded={state.expanded}
      onPress={onPress}
      style={[styles.chip, reading.row, { backgroundColor: colors.card, borderColor: colors.border }]}
    >
      {working ? (
        <ActivityIndicator color={color} />
      ) : (
        <Icon source={allDone ? Check : ListChecks} size={18} color={color} />
      )}
      <View style={styles.texts}>
        <Text numberOfLines={1} size={13} lineHeight={17} weight="semiBold" align="start">
          {tasks}
        </Text>
        <Text numberOfLines={1} size={11} lineHeight={15} color="mutedForeground" align="start">
          {`${formatNumber(completed)}/${formatNumber(total)} · ${copy[status]}`}
        </Text>
      </View>
      <Icon source={ChevronDown} size={14} color="mutedForeground" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 23,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flexShrink: 1 },
});
