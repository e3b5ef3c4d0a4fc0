import { StyleSheet, View } from 'react-native';
import { parseNativeCard } from '@/markdown/data/cards/parseNativeCard';
import { useTheme } from '@/theme/ThemeProvider';
import { CardBlock } from './CardBlock';
import { createCardLook } from './cardLook';

/** Half of a character written as "&amp;", or of an escaped one, would show as something else. */
const HALF_CHARACTER = /(?:&#?\w*|\\)$/;

/** A small card that the reply describes in a few words of HTML. What isn't one takes no room. */
export function InlineCard({ code, isStreaming = false }: { code: string; isStreaming?: boolean }) {
  const { colors, fontFamily } = useTheme();
  const nodes = parseNativeCard(isStreaming ? code.replace(HALF_CHARACTER, '') : code);
  if (!nodes.length) return null;

  const look = createCardLook(colors, fontFamily);
  return (
    <View style={styles.card}>
      {nodes.map((node, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a part's place never changes.
        <CardBlock key={index} node={node} place={{ look, text: look.text }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ card: { width: '100%', marginVertical: 16, gap: 12 } });
