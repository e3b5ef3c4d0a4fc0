import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { ThreadDisclosure } from '@/markdown/components/ThreadDisclosure';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

/** What the model thought before it answered: the beginning of it, once the user asks. */
export function ReasoningBlock({ content, isStreaming }: { content: string; isStreaming: boolean }) {
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const isCalm = useReduceMotion();
  const type = useSurfaceTypography(typography);
  const [isExpanded, setExpanded] = useState(false);

  const toggle = () => {
    if (!isCalm) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setExpanded(!isExpanded);
  };

  return (
    <View style={styles.block}>
      <ThreadDisclosure
        look="plain"
        label={getChatSecondaryCopy(locale).text(isStreaming ? 'thought.thinking' : 'thought.process')}
        expanded={isExpanded}
        onToggle={toggle}
      />
      {isExpanded && (
        <View style={[styles.rail, { borderStartColor: withAlpha(colors.foreground, 0.1) }]}>
          <DynamicText
            selectable
            numberOfLines={8}
            style={[type.thoughts, { color: withAlpha(colors.mutedForeground, 0.55) }]}
          >
            {content}
          </DynamicText>
        </View>
      )}
    </View>
  );
}

const typography = { thoughts: { fontSize: 11, lineHeight: 18, fontFamily: monoFontFamily } };

const styles = StyleSheet.create({
  block: { marginBottom: 12 },
  rail: { borderStartWidth: StyleSheet.hairlineWidth, paddingStart: 10, marginTop: 4 },
});
