import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { parseChartSpec } from '@/markdown/data/charts/parseChartSpec';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ChartCard } from './ChartCard';
import { ChartFrame } from './ChartFrame';

type Props = { code: string; isStreaming: boolean; fallback: ReactNode };

/** A chart that the reply describes as JSON. One that breaks a rule shows as that JSON. */
export function ChartBlock({ code, isStreaming, fallback }: Props) {
  const spec = parseChartSpec(code);
  if (spec) return <ChartCard spec={spec} />;
  return isStreaming ? <ChartOnItsWay /> : fallback;
}

function ChartOnItsWay() {
  const text = useIosUiCopy(markdownTexts);
  const { colors, fontFamily } = useTheme();
  return (
    <ChartFrame>
      <Text style={{ fontFamily: fontFamily.regular, fontSize: 13, color: colors.mutedForeground }}>
        {text('Preparing chart…')}
      </Text>
    </ChartFrame>
  );
}
