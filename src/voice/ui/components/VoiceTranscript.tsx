/*
 * Draws the newest two turns of a call, the latest in a scroll view that moves along with the
 * speech. Turns arrive as props, and each current turn gets its own follower object, which
 * outlives renders. Layout callbacks, the growing text and a timer feed measurements and spoken
 * progress to that follower, which answers by calling the scroll function it was created with. The
 * follower has to exist before the timer first polls, so the order of the two effects matters.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveSpokenProgress } from '@/voice/engine/liveVoice';
import { createSpokenFollower, MODEL_LINE_HEIGHT } from '../data/spokenFollow';
import { voiceTexts } from '../voiceTexts.copy';
import { Eyebrow } from './Eyebrow';
import { useTap } from './useTap';

/**
 * Ten readings a second while the model speaks.
 */
const PROGRESS_POLL_MS = 100;

/**
 * The keys are the values of a turn's `role`, so `TYPE[turn.role]` can be spread straight into
 * `Text`. The model's line height is the constant exported by the follower's module, so a change
 * there reaches both.
 */
const TYPE = {
  model: { size: 20, lineHeight: MODEL_LINE_HEIGHT, weight: 'serif' },
  user: { size: 16, lineHeight: 23 },
} as const;

/** `followSpeech`: whether the model is speaking. The text then scrolls along, and a tap on it calls `onTap`. */
type Speech = { followSpeech: boolean; getSpokenProgress?: () => LiveSpokenProgress; onTap: () => void };
type Props = Speech & { turns: readonly LiveTurn[]; personaLabel: string };

/** Shows the last two turns. */
export function VoiceTranscript({ turns, personaLabel, ...speech }: Props) {
  // The hooks stay above the early return, as React needs the same hooks on each render, with or
  // without turns.
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { liveTranscript } = useCopy(getIosSurfaceLabelsCopy).live;
  if (turns.length === 0) return null;

  return (
    <View role="group" aria-label={liveTranscript} style={styles.turns}>
      {turns.slice(-2).map((turn) => {
        // Compares objects, not ids. This works because `slice` copies references, so the last
        // element of the slice is the very object that `at(-1)` returns.
        const isCurrent = turn === turns.at(-1);
        const labelColor =
          turn.role === 'model'
            ? withAlpha(colors.primary, isCurrent ? 0.95 : 0.4)
            : withAlpha(colors.foreground, isCurrent ? 0.55 : 0.3);
        return (
          <View key={turn.id} style={styles.turn}>
            <Row gap={6}>
              {isCurrent && <Dot size={5} color={labelColor} />}
              <Eyebrow testID="transcript-faint" size={10} color={labelColor}>
                {turn.role === 'model' ? personaLabel : ui('YOU')}
              </Eyebrow>
            </Row>
            {isCurrent ? (
              <CurrentTurnText turn={turn} {...speech} />
            ) : (
              <Text
                testID="transcript-faint"
                {...TYPE[turn.role]}
                color={withAlpha(colors.foreground, 0.34)}
                numberOfLines={2}
              >
                {turn.transcript}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

/**
 * Mounted under a view keyed by the turn's id, so a new turn starts with a new follower and scroll
 * position. The tap handler covers just the text, and claims a touch only while `followSpeech` is
 * true. As `onStartShouldSetResponder` comes after the spread, it wins over a prop of that name
 * from `useTap`.
 */
function CurrentTurnText({ turn, followSpeech, getSpokenProgress, onTap }: Speech & { turn: LiveTurn }) {
  const { colors } = useTheme();
  const scroll = useRef<ScrollView>(null);
  // Lives in a ref because layout and scroll events update it without a render.
  const follower = useRef<ReturnType<typeof createSpokenFollower>>(null);
  const tap = useTap(onTap);
  const { role, transcript } = turn;
  // If the spoken line is unknown, the model's text scrolls to the newest words, as the user's.
  const scrollsLike = getSpokenProgress ? role : 'user';
  // An effect event sees the latest `getSpokenProgress` without being a dependency, so a new
  // function from the parent doesn't restart the timer.
  const poll = useEffectEvent(() => follower.current?.update(getSpokenProgress?.() ?? {}));

  // Must stay above the polling effect: effects run in order, and the first `poll()` needs the
  // follower. It is created once, with the first `scrollsLike`; later runs just report the new
  // text length.
  useEffect(() => {
    if (!follower.current)
      follower.current = createSpokenFollower(scrollsLike, (y) =>
        scroll.current?.scrollTo({ y, animated: true }),
      );
    follower.current.update({ textLength: transcript.length });
  }, [scrollsLike, transcript.length]);

  useEffect(() => {
    if (role !== 'model' || !followSpeech) return;
    // Reads once at once, as the interval's first call comes only after 100 ms.
    poll();
    const timer = setInterval(poll, PROGRESS_POLL_MS);
    return () => clearInterval(timer);
  }, [role, followSpeech]);

  return (
    <ScrollView
      ref={scroll}
      tabIndex={0}
      keyboardShouldPersistTaps="handled"
      style={styles.current}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => follower.current?.update({ viewportHeight: nativeEvent.layout.height })}
      onContentSizeChange={(_, contentHeight) => follower.current?.update({ contentHeight })}
      onScroll={({ nativeEvent }) => follower.current?.noteScroll(nativeEvent.contentOffset.y)}
    >
      {/* Inside the scroll view, as a view around it that handles taps would keep an iPhone from scrolling. */}
      <View
        {...tap}
        onStartShouldSetResponder={() => followSpeech}
        // Automatic scrolling must not cancel a tap.
        onResponderTerminationRequest={() => false}
      >
        <Text
          {...TYPE[role]}
          color={withAlpha(colors.foreground, 0.92)}
          onTextLayout={({ nativeEvent }) =>
            follower.current?.update({
              lines: nativeEvent.lines.map(({ text, y, height }) => ({ length: text.length, y, height })),
            })
          }
        >
          {transcript}
        </Text>
      </View>
    </ScrollView>
  );
}

/**
 * The current turn grows to six of the model's lines and scrolls beyond that. `flexGrow: 0`
 * overrides the scroll view's default growth, so a short text takes only its own height.
 */
const styles = StyleSheet.create({
  turns: { gap: 12 },
  turn: { gap: 4 },
  current: { maxHeight: 6 * MODEL_LINE_HEIGHT, flexGrow: 0 },
});
