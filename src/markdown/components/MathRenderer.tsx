import { createContext, memo, use } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { estimateMath } from '@/markdown/data/math/estimateMath';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { inlineBox } from './text/inlineBox';

const mathEngine = lazyModule(() => import('@/markdown/data/math/mathEngine'));

/** For example in a table cell. By default, the width of a line. */
export const MaxInlineMathWidth = createContext<number | undefined>(undefined);

/** The space beside a message, and for the indent of a list. */
const MARGINS = 64;

type Props = {
  expression: string;
  isBlock: boolean;
  color: string;
  fontSize: number;
};

export const MathRendererInner = memo(function MathRendererInner({
  expression,
  isBlock,
  color,
  fontSize: unscaledSize,
}: Props) {
  const { systemFontScale } = useTheme();
  const lineWidth = useWindowDimensions().width - MARGINS;
  const maxWidth = use(MaxInlineMathWidth) ?? lineWidth;
  const engine = useLazyModule(mathEngine);
  // Until the engine has loaded, the formula only reserves its estimated space.
  const drawn = engine ? engine.drawMath(expression, isBlock) : estimateMath(expression, isBlock);
  if (!drawn) return <UnthemedText style={{ color }}>{expression}</UnthemedText>;

  // The sizes of `drawn` are in ems.
  const textSize = unscaledSize * systemFontScale;
  // An inline formula can't scroll, so it shrinks to fit.
  const fontSize = isBlock ? textSize : Math.min(textSize, maxWidth / drawn.width);
  const width = drawn.width * fontSize;
  const height = drawn.height * fontSize;
  const depth = drawn.depth * fontSize;
  const formula = (
    <View
      // When this is copied in a browser, the id says that the label is TeX.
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
    <ScrollView horizontal tabIndex={0} style={noSwipeBack} contentContainerStyle={styles.block}>
      {formula}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  svg: { position: 'absolute', top: 0, left: 0 },
  block: { flexGrow: 1, justifyContent: 'center', paddingVertical: 8 },
});
