/*
 * Reads the interview out of a reply's text on each render and shows it as a panel that can be
 * folded into a small chip. Whether it is folded is local state, while `isHidden` comes from the
 * parent, and either of them hides the panel. Hiding is done by style, so the card stays mounted.
 * Text without an interview renders nothing.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { FadeInDown, FadeOut } from 'react-native-reanimated';
import { currentDraftPhase } from '@/chat/activity/data/draftPhases';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { extractPlanInterviewFromContent } from '@/turns/data/marks/planQuestions';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { usePlanText } from '../planLook';
import { PlanInterviewCard, type PlanInterviewCardProps } from './PlanInterviewCard';

/**
 * The three omitted props are set by the sheet itself: the payload comes from `content`, the phase
 * from `statuses`, and `isInSheet` is fixed. Leaving them out of the type matters because `card`
 * is spread last and would otherwise override them.
 */
type Props = Omit<PlanInterviewCardProps, 'payload' | 'isInSheet' | 'submitPhase'> & {
  /** The text of the reply that asks the questions. */
  content: string;
  /** Whether something else needs the space for a while. */
  isHidden: boolean;
  /** The status messages of the current turn so far. */
  statuses: string[];
};

const MOTION = { entering: FadeInDown.duration(200), exiting: FadeOut.duration(150) };

/** Shows an interview (the questions before a plan) above the composer, which the user can still use. */
export function PlanInterviewSheet({ content, isHidden, statuses, ...card }: Props) {
  const { colors } = useTheme();
  const text = usePlanText();
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { height } = useWindowDimensions();
  // Null can be spread like an object, so with reduced motion both animated views simply get no
  // `entering` or `exiting`.
  const motion = useReduceMotion() ? null : MOTION;
  const [isCollapsed, setCollapsed] = useState(false);
  const payload = extractPlanInterviewFromContent(content);
  // This return has to stay below the hooks, as React needs the same hooks to run on each render,
  // with or without an interview.
  if (!payload) return null;

  const count = payload.questions.length;
  // Names the folded chip, and also goes into its accessibility label, which adds that pressing it
  // expands the questions.
  const name =
    count === 1
      ? text('1 quick question before I plan')
      : text('{{p0}} quick questions before I plan', { p0: count });
  // The chip needs `isCollapsed` without `isHidden`, and the panel needs neither. While `isHidden`
  // is true nothing is visible, but `isCollapsed` is kept, so the same form returns afterwards.
  // The panel takes at most 55% of the window's height, for example 440 of 800, and the questions
  // scroll inside it.
  return (
    <>
      {isCollapsed && !isHidden && (
        <Animated.View {...motion} style={styles.pill}>
          <Chip
            icon={<Sparkles size={14} color={colors.primary} />}
            trailingIcon={ChevronUp}
            label={name}
            accessibilityLabel={text('{{p0}} — expand', { p0: name })}
            haptic="lightImpact"
            onPress={() => setCollapsed(false)}
          />
        </Animated.View>
      )}
      <Animated.View
        {...motion}
        style={[
          styles.panel,
          { maxHeight: height * 0.55, backgroundColor: colors.card, borderColor: colors.border },
          (isCollapsed || isHidden) && styles.hidden,
        ]}
      >
        <PlanInterviewCard isInSheet payload={payload} submitPhase={currentDraftPhase(statuses)} {...card} />
        <IconButton
          icon={ChevronDown}
          label={labels.plan.minimizeQuestions}
          size={32}
          iconSize={18}
          color="mutedForeground"
          haptic="lightImpact"
          onPress={() => setCollapsed(true)}
          style={styles.minimize}
        />
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'center', maxWidth: '90%', marginBottom: 8 },
  // Shrinks when the keyboard is open.
  panel: {
    flexShrink: 1,
    gap: 12,
    marginHorizontal: 12,
    marginBottom: 8,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
  },
  hidden: { display: 'none' },
  minimize: { position: 'absolute', top: 8, end: 8 },
});
