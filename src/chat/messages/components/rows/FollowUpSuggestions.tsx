/*
 * Offers up to eight possible next messages in a row that scrolls sideways. `FollowUpSuggestions`
 * reserves the height, so that the chat doesn't jump when the suggestions arrive, and
 * `SuggestionChips` ignores presses for a short time after they appear. A pressed chip hands its
 * whole suggestion to `onAction`, and the owner acts on it. The type of a suggestion changes only
 * its look here.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { FollowUpSuggestion } from '@/chat/data/followUps';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Chip } from '@/ui/controls/Chip';
import { Text } from '@/ui/controls/Text';
import { useEarlyPressGuard } from '@/ui/hooks/useEarlyPressGuard';
import { chipEntering } from '@/ui/motion/entrances';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { SideScroll } from '@/ui/SideScroll';
import { getFollowUpCopy } from './followUps.copy';

export type FollowUpSuggestionsProps = {
  suggestions: FollowUpSuggestion[];
  isLoading: boolean;
  /** Whether suggestions may still arrive, for which space is reserved. */
  isExpected?: boolean;
  onAction: (suggestion: FollowUpSuggestion) => void;
};

const MAX_SHOWN = 8;
/**
 * These sizes are shared by the styles and the calculation of the reserved height, so a change to
 * one of them keeps both in step.
 */
const CAPTION_LINE = 16;
const LABEL_LINE = 19;
const CHIP_PADDING = 8;
/** Presses just after the suggestions have appeared were meant for something else. */
const IGNORE_PRESSES_MS = 500;

/** Suggestions for the user's next message. */
export function FollowUpSuggestions(props: FollowUpSuggestionsProps) {
  const { suggestions, isLoading, isExpected = false, onAction } = props;
  const { colors, fontScale, systemFontScale } = useTheme();
  const copy = useCopy(getFollowUpCopy);
  // Loading counts as not empty, since the caption is then shown. An empty section is kept only
  // while suggestions are expected, and its border is transparent so that just the space remains.
  const isEmpty = suggestions.length === 0 && !isLoading;
  if (isEmpty && !isExpected) return null;
  // Text grows with both the app's and the system's font size, so the reserved space has to follow
  // their product.
  const scale = fontScale * systemFontScale;
  const captionRoom = CAPTION_LINE * scale + 10;
  // Room for two lines of label. At scale 1 this is 38 + 16 + 2 = 56 and `captionRoom` is 26; at
  // scale 1.5 they are 75 and 34. Only the lines scale, not the padding.
  const chipRoom = 2 * LABEL_LINE * scale + 2 * CHIP_PADDING + 2;

  // The caption's room is kept as padding even without a caption, so the chips stay in place when
  // loading ends.
  return (
    <View
      style={[
        styles.section,
        { paddingTop: captionRoom, minHeight: captionRoom + chipRoom + StyleSheet.hairlineWidth },
        { borderTopColor: isEmpty ? 'transparent' : colors.border },
      ]}
    >
      {isLoading && (
        <View style={styles.caption}>
          <Text size={12} lineHeight={CAPTION_LINE} weight="medium" color="mutedForeground">
            {copy.suggestions}
          </Text>
          {suggestions.length === 0 && <ActivityIndicator color={colors.mutedForeground} />}
        </View>
      )}
      {suggestions.length > 0 && (
        <SuggestionChips
          // New suggestions restart the time in which presses are ignored.
          key={suggestions.map(({ id }) => id).join()}
          suggestions={suggestions.slice(0, MAX_SHOWN)}
          fallbackLabel={copy.suggestion}
          onPress={onAction}
        />
      )}
    </View>
  );
}

type SuggestionChipsProps = {
  suggestions: FollowUpSuggestion[];
  fallbackLabel: string;
  onPress: (suggestion: FollowUpSuggestion) => void;
};

/**
 * The guard's state lives in this component, so the key set by the parent resets it when the ids
 * of the suggestions change.
 */
function SuggestionChips({ suggestions, ...chip }: SuggestionChipsProps) {
  const [acceptsPresses, restartDelay] = useEarlyPressGuard(IGNORE_PRESSES_MS);
  // The capture handler runs before a chip can take the touch, so `restartDelay` also hears of
  // touches that begin on a chip.
  return (
    <View onStartShouldSetResponderCapture={restartDelay}>
      <SideScroll inset={20} contentContainerStyle={styles.chips}>
        {suggestions.map((suggestion, index) => (
          <SuggestionChip
            key={suggestion.id}
            {...chip}
            suggestion={suggestion}
            index={index}
            disabled={!acceptsPresses}
          />
        ))}
      </SideScroll>
    </View>
  );
}

type SuggestionChipProps = Omit<SuggestionChipsProps, 'suggestions'> & {
  suggestion: FollowUpSuggestion;
  index: number;
  disabled: boolean;
};

function SuggestionChip({ suggestion, index, fallbackLabel, disabled, onPress }: SuggestionChipProps) {
  const { colors } = useTheme();
  const isMotionReduced = useReduceMotion();
  // A "fill" suggestion gets the muted look and at most two lines; other types get the accent
  // color and their full text.
  const isForTheComposer = suggestion.type === 'fill';
  const look = isForTheComposer
    ? { backgroundColor: withAlpha(colors.muted, 0.4), borderColor: colors.border }
    : { backgroundColor: withAlpha(colors.primary, 0.08), borderColor: withAlpha(colors.primary, 0.3) };

  // The first argument grows by 80 per chip, from 0 to 560 for the eighth, so the chips enter one
  // after another. `disabledOpacity` of 1 keeps them from looking faded while presses are ignored.
  return (
    <Animated.View entering={chipEntering(80 * index, isMotionReduced)}>
      <Chip
        label={resolveLabel(suggestion, fallbackLabel)}
        textSize={14}
        weight="regular"
        color={isForTheComposer ? 'foreground' : 'primary'}
        // A suggestion that is sent immediately has to be readable in full.
        numberOfLines={isForTheComposer ? 2 : undefined}
        haptic="lightImpact"
        disabled={disabled}
        disabledOpacity={1}
        onPress={() => onPress(suggestion)}
        textStyle={styles.label}
        style={[styles.chip, look]}
      />
    </Animated.View>
  );
}

/** Returns the text if the label is empty or only punctuation. */
export function resolveLabel({ label = '', text }: FollowUpSuggestion, fallback: string): string {
  const short = label.trim();
  // The pattern needs at least one character other than ?, !, . and …, so the label "…" with the
  // text "And low tide?" gives the text, while "Why?" is kept. The fallback is used only if the
  // text is blank too.
  return (/[^?!.…]/.test(short) && short) || text.trim() || fallback;
}

/**
 * `minHeight` keeps a chip with one line at 44, as a line of 19 and the padding of 16 make only
 * 35.
 */
const styles = StyleSheet.create({
  section: { borderTopWidth: StyleSheet.hairlineWidth },
  // Above the chips, so that these don't move.
  caption: { position: 'absolute', top: 6, flexDirection: 'row', alignItems: 'center', gap: 8 },
  chips: { gap: 8 },
  chip: { flexGrow: 1, maxWidth: 200, minHeight: 44, paddingVertical: CHIP_PADDING, borderRadius: 22 },
  // Breaks long words and URLs, which would otherwise cover other chips.
  label: { flexShrink: 1, minWidth: 0, lineHeight: LABEL_LINE, textAlign: 'auto' },
});
