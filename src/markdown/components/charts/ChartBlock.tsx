import type { ReactNode } from 'react';
import { useIosUiCopy } from '@/i18n/uiText';
import { parseChartSpec } from '@/markdown/data/charts/parseChartSpec';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { Text } from '@/ui/controls/Text';
import { ChartCard } from './ChartCard';
import { ChartFrame } from './ChartFrame';

type Props = { code: string; isStreaming: boolean; fallback: ReactNode };

/** Draws a chart that the reply describes as JSON, or shows the JSON as code if it isn't a valid chart. */
export function ChartBlock({ code, isStreaming, fallback }: Props) {
  const spec = parseChartSpec(code);
  if (spec) return <ChartCard spec={spec} />;
  return isStreaming ? <ChartPlaceholder /> : fallback;
}

function ChartPlaceholder() {
  const text = useIosUiCopy(markdownTexts);
  return (
    <ChartFrame>
      <Text size={13} color="mutedForeground">
        {text('Preparing chart…')}
      </Text>
    </ChartFrame>
  );
}
