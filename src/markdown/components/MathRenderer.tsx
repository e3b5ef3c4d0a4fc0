import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { estimateMath } from '@/markdown/data/estimateMath';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';

const mathEngine = lazyModule(() => import('@/markdown/data/mathEngine'));

type Props = {
  /** As TeX. */
  expression: string;
  isBlock: boolean;
  color: string;
  fontSize: number;
};

/** Stands among the words of a text, or apart from them. */
export const MathRendererInner = memo(function MathRendererInner({
  expression,
  isBlock,
  color,
  ...type
}: Props) {
  const { systemFontScale } = useTheme();
  const fontSize = type.fontSize * systemFontScale;
  const engine = useLazyModule(mathEngine);
  const drawn = engine ? engine.drawMath(expression, isBlock) : estimateMath(expression, isBlock);
  if (!drawn) return <UnthemedText style={{ color }}>{expression}</UnthemedText>;

  const width = drawn.width * fontSize;
  const height = drawn.height * fontSize;
  const depth = drawn.depth * fontSize;
  const svg = drawn.svg?.replaceAll('currentColor', color);
  const formula = (
    // What lies below the line of the text hangs out of its box, which stands on that line.
    <View role="img" aria-label={expression} style={{ width, height, marginBottom: isBlock ? depth : 0 }}>
      {svg && <SvgXml aria-hidden xml={svg} width={width} height={height + depth} style={styles.svg} />}
    </View>
  );
  if (!isBlock) return formula;
  return (
    <ScrollView horizontal tabIndex={0} contentContainerStyle={styles.block}>
      {formula}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  svg: { position: 'absolute', top: 0, left: 0 },
  block: { flexGrow: 1, justifyContent: 'center', paddingVertical: 8 },
});
