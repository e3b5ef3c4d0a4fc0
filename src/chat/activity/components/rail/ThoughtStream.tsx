/*
 * Shows reasoning in italics, reduced to the latest thought unless it is expanded, with a button
 * to switch. The parent owns the state: a press only calls `onToggle`, and the new `expanded`
 * comes back as a prop.
 */
import { StyleSheet, View } from 'react-native';
import { latestThought } from '@/chat/activity/data/steps/thought';
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { useCopy } from '@/i18n/useCopy';
import { readingFonts } from '@/theme/typefaces';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type ThoughtStreamProps = { text: string; streaming: boolean; expanded: boolean; onToggle: () => void };

const MAX_SHORT_THOUGHT_CHARS = 220;

/** Shows the model's latest thought, or all of them. */
export function ThoughtStream({ text, streaming, expanded, onToggle }: ThoughtStreamProps) {
  const copy = useCopy(getTurnToolsCopy);
  const latest = latestThought(text);
  // A text of more than 220 characters gets the button even if it is one single thought. A shorter
  // one gets it only if the latest thought differs from the whole.
  const canExpand = text.length > MAX_SHORT_THOUGHT_CHARS || latest !== text;
  const more = streaming ? copy.showAllThinking : copy.showThinking;

  return (
    <View style={styles.stream}>
      <Text selectable size={14} lineHeight={21} color="mutedForeground" style={styles.thought}>
        {expanded ? text : latest}
      </Text>
      {canExpand && (
        <Pressable accessibilityLabel={expanded ? copy.showLess : copy.showThinking} onPress={onToggle}>
          <Text size={13} weight="medium">
            {expanded ? copy.showLess : more}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The start margin of 38 is the 28 of the mark plus the gap of 10 in ActivityLine, so the thoughts
 * begin below the headline.
 */
const styles = StyleSheet.create({
  stream: { maxWidth: 420, marginStart: 38, alignItems: 'flex-start', gap: 6 },
  thought: { fontFamily: readingFonts.italic },
});
