/*
 * Shows how far a new meeting has come: the emblem, a heading with an explanation, the title, a
 * row of stages, and a rail along which a glow sweeps. One flag, `isUploading`, picks the texts
 * and the current stage, and each `Stage` takes its colours from its distance to that stage. The
 * parts below the emblem fade in one after another. With reduced motion they are there at once,
 * and nothing moves.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Notice } from '@/ui/Notice';
import { Row } from '@/ui/Row';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { ProcessingEmblem } from './ProcessingEmblem';

/**
 * Keys of the stages' texts, in the order in which they are shown. `currentStage` holds positions
 * in this list, so adding or moving a stage means adapting those numbers too.
 */
const STAGES = ['full.saved', 'tab.upload', 'full.transcribing', 'full.summarizing'] as const;
/**
 * Also the glow's negative left margin, which puts it just outside the rail at the start of a
 * sweep. The rail clips it there.
 */
const GLOW_WIDTH = 60;

/**
 * `backwards` applies the first frame during the delay already. Without it, a part would be
 * visible at first, then vanish and fade in.
 */
const fadeInUp = (delayMs: number) =>
  defineMotion({
    frames: {
      from: { opacity: 0, transform: 'translateY(16px)' },
      to: { opacity: 1, transform: 'translateY(0px)' },
    },
    animationDuration: '500ms',
    animationDelay: `${delayMs}ms`,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'backwards',
  });

/**
 * The delays are shorter than the 500 ms that a fade lasts, so the fades overlap. The last one
 * ends after 600 + 500 = 1100 ms.
 */
const ENTRIES = { texts: fadeInUp(100), title: fadeInUp(250), stages: fadeInUp(400), shimmer: fadeInUp(600) };

/** Moves a layer as wide as the rail, with the glow at its left edge. */
const sweeping = defineMotion({
  frames: { from: { transform: 'translateX(0%)' }, to: { transform: 'translateX(100%)' } },
  animationDuration: '2200ms',
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
});

/** Shown while a file is uploaded, and while the service processes the new meeting. */
export function ProcessingView({
  isUploading,
  meetingTitle,
}: {
  /**
   * False means that the upload is over. The last stage is then the current one.
   */
  isUploading: boolean;
  /**
   * May be empty. The box for the title is left out then.
   */
  meetingTitle: string;
}) {
  const { text } = useCopy(getMeetingCreationCopy);
  const { primary } = useTheme().colors;
  const isCalm = useReduceMotion();
  // A position in `STAGES`.
  const currentStage = isUploading ? 1 : 3;
  // Null stands for no motion, so the part is at its final place from the first frame.
  const entry = (part: keyof typeof ENTRIES) => (isCalm ? null : ENTRIES[part]);

  return (
    <View style={styles.view}>
      <ProcessingEmblem />
      <MotionView motion={entry('texts')}>
        <Notice role="status" style={styles.texts}>
          <Text size={24} weight="bold" align="center">
            {text(isUploading ? 'full.processing' : 'full.almostThere')}
          </Text>
          <Text color="mutedForeground" align="center">
            {text(isUploading ? 'full.uploading' : 'full.generating')}
          </Text>
        </Notice>
      </MotionView>
      {meetingTitle ? (
        <MotionView
          motion={entry('title')}
          style={[styles.title, { backgroundColor: withAlpha(primary, 0.08) }]}
        >
          <Text size={14} weight="medium" align="center" numberOfLines={1}>
            {meetingTitle}
          </Text>
        </MotionView>
      ) : null}
      <MotionView motion={entry('stages')}>
        <Row style={styles.stages}>
          {STAGES.map((stage, index) => (
            <Stage key={stage} label={text(stage)} isFirst={index === 0} ahead={index - currentStage} />
          ))}
        </Row>
      </MotionView>
      <MotionView
        motion={entry('shimmer')}
        style={[styles.rail, { backgroundColor: withAlpha(primary, 0.1) }]}
      >
        <MotionView motion={isCalm ? null : sweeping} style={StyleSheet.absoluteFill}>
          <View style={[styles.glow, { backgroundColor: primary }]} />
        </MotionView>
      </MotionView>
    </View>
  );
}

/** `ahead` is 0 for the current stage, and negative for finished ones. */
function Stage({ label, isFirst, ahead }: { label: string; isFirst: boolean; ahead: number }) {
  const { colors } = useTheme();
  // During the upload, `ahead` is -1, 0, 1 and 2 along the row: one finished stage, the current
  // one and two pending ones. Afterwards it runs from -3 to 0, so none is pending.
  const isPending = ahead > 0;
  // Stages that aren't current have a transparent border rather than none, so the border takes the
  // same space in each pill.
  const pill = {
    backgroundColor: isPending
      ? withAlpha(colors.muted, 0.5)
      : withAlpha(colors.primary, ahead === 0 ? 0.12 : 0.06),
    borderColor: ahead === 0 ? withAlpha(colors.primary, 0.25) : 'transparent',
  };
  // The connector belongs to the stage that follows it. So it is solid once that stage is reached,
  // and moves with its pill if the row wraps.
  return (
    <Row>
      {isFirst ? null : (
        <View
          style={[
            styles.connector,
            { backgroundColor: isPending ? withAlpha(colors.border, 0.4) : colors.primary },
          ]}
        />
      )}
      <View style={[styles.pill, pill]}>
        <Text
          size={11}
          weight={ahead === 0 ? 'semiBold' : 'regular'}
          color={isPending ? 'mutedForeground' : 'foreground'}
        >
          {label}
        </Text>
      </View>
    </Row>
  );
}

/**
 * The rail is placed absolutely, so it stays at the bottom and takes no part in the centred column
 * or its gaps.
 */
const styles = StyleSheet.create({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, overflow: 'hidden' },
  texts: { gap: 8, paddingHorizontal: 32 },
  title: {
    marginHorizontal: 40,
    maxWidth: '80%',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 12,
  },
  stages: { flexWrap: 'wrap', justifyContent: 'center', rowGap: 8, paddingHorizontal: 8 },
  connector: { width: 8, height: 1.5 },
  pill: { paddingHorizontal: 8, paddingVertical: 5, borderRadius: 999, borderWidth: 1 },
  rail: {
    position: 'absolute',
    left: 40,
    right: 40,
    bottom: 32,
    height: 3,
    borderRadius: 1.5,
    overflow: 'hidden',
  },
  glow: { width: GLOW_WIDTH, height: '100%', marginLeft: -GLOW_WIDTH, borderRadius: 1.5 },
});
