/*
 * Puts the reasoning behind a line that opens and closes it. Whether it is open is state of this
 * component, so a new mount starts closed, and the text isn't rendered until it is opened.
 * Streaming only changes the label: text that arrives while the block is open simply appears in
 * it.
 */
import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { ThreadDisclosure } from '@/markdown/components/ThreadDisclosure';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

/** What the model thought before it answered. Collapsed at first. */
export function ReasoningBlock({ content, isStreaming }: { content: string; isStreaming: boolean }) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const isMotionReduced = useReduceMotion();
  const [isExpanded, setExpanded] = useState(false);

  const toggle = () => {
    // The animation applies to the next change of layout, so it has to be configured before the
    // state is set. With reduced motion it is left out, and the block opens in one step.
    if (!isMotionReduced) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setExpanded(!isExpanded);
  };

  return (
    <View style={styles.block}>
      <ThreadDisclosure
        look="plain"
        label={copy.text(isStreaming ? 'thought.thinking' : 'thought.process')}
        expanded={isExpanded}
        onToggle={toggle}
      />
      {isExpanded && (
        <View style={[styles.rail, { borderStartColor: withAlpha(colors.foreground, 0.1) }]}>
          <Text
            selectable
            numberOfLines={8}
            size={11}
            lineHeight={18}
            weight="mono"
            color={withAlpha(colors.mutedForeground, 0.55)}
          >
            {content}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The rail uses start instead of left, so it changes sides in right-to-left layouts.
 */
const styles = StyleSheet.create({
  block: { marginBottom: 12 },
  rail: { borderStartWidth: StyleSheet.hairlineWidth, paddingStart: 10, marginTop: 4 },
});
