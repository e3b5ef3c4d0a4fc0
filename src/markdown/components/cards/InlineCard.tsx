import { StyleSheet, View } from 'react-native';
import { parseNativeCard } from '@/markdown/data/cards/parseNativeCard';
import { useTheme } from '@/theme/ThemeProvider';
import { CardBlock } from './CardBlock';
import { createCardLook } from './cardLook';

/** Matches an incomplete character at the end of a text that is still arriving: "&am", or the backslash of "\$". */
const INCOMPLETE_CHARACTER = /(?:&#?\w*|\\)$/;

/** Draws a card: a small summary, such as a weather forecast, that the reply describes in simple HTML. */
export function InlineCard({ code, isStreaming = false }: { code: string; isStreaming?: boolean }) {
  const { colors, fontFamily } = useTheme();
  const nodes = parseNativeCard(isStreaming ? code.replace(INCOMPLETE_CHARACTER, '') : code);
  if (!nodes.length) return null;

  const look = createCardLook(colors, fontFamily);
  return (
    <View style={styles.card}>
      {nodes.map((node, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a part's place never changes.
        <CardBlock key={index} node={node} inherited={{ look, text: look.text }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ card: { width: '100%', marginVertical: 16, gap: 12 } });
