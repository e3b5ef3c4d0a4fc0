import { createContext, memo, use } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { estimateMath } from '@/markdown/data/math/estimateMath';
import { endsSwipe } from '@/services/device/input/sideSwipe';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { inlineBox } from './text/inlineBox';

const mathEngine = lazyModule(() => import('@/markdown/data/math/mathEngine'));

/** How wide a formula among words can be, where that is less than the line of a message. */
export const MathRoom = createContext<number | undefined>(undefined);

/** Beside a message, with a little for the indent of a list. */
const MARGINS = 64;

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
  const lineWidth = useWindowDimensions().width - MARGINS;
  const room = use(MathRoom) ?? lineWidth;
  const engine = useLazyModule(mathEngine);
  const drawn = engine ? engine.drawMath(expression, isBlock) : estimateMath(expression, isBlock);
  if (!drawn) return <UnthemedText style={{ color }}>{expression}</UnthemedText>;

  const wanted = type.fontSize * systemFontScale;
  // Among words it can't scroll, so it shrinks.
  const fontSize = isBlock ? wanted : Math.min(wanted, room / drawn.width);
  const width = drawn.width * fontSize;
  const height = drawn.height * fontSize;
  const depth = drawn.depth * fontSize;
  const formula = (
    <View
      // By this a browser's copy knows that the label is TeX.
      testID="formula"
      role="img"
      aria-label={expression}
      style={{
        direction: 'ltr',
        width,
        ...(isBlock ? { height, marginBottom: depth } : inlineBox(height, depth)),
      }}
    >
      {drawn.svg && (
        <SvgXml
          aria-hidden
          xml={drawn.svg}
          color={color}
          width={width}
          height={height + depth}
          style={styles.svg}
        />
      )}
    </View>
  );
  if (!isBlock) return formula;
  return (
    <ScrollView horizontal tabIndex={0} style={endsSwipe} contentContainerStyle={styles.block}>
      {formula}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  svg: { position: 'absolute', top: 0, left: 0 },
  block: { flexGrow: 1, justifyContent: 'center', paddingVertical: 8 },
});
