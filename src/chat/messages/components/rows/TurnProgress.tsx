import { StyleSheet, View } from 'react-native';
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';

type TurnProgressProps = {
  executions?: ToolExecution[];
  /** Nothing of the reply is there yet. */
  isWorking: boolean;
  status?: string | null;
};

/** What a running turn is doing: the tools at work, else what the service says of it. */
export function TurnProgress({ executions = [], isWorking, status }: TurnProgressProps) {
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const type = useSurfaceTypography(typography);
  const tools = executions
    .filter((execution) => execution.status === 'pending' || execution.status === 'executing')
    .map(({ displayName, toolName }) => displayName || toolName);
  if (!isWorking && tools.length === 0) return null;

  return (
    <View style={styles.line}>
      <ActivityIndicator color={colors.primary} />
      <DynamicText
        aria-live="polite"
        numberOfLines={1}
        style={[type.label, { color: colors.mutedForeground }]}
      >
        {tools.join(', ') || status?.trim() || getIosChatChromeCopy(locale).agentThinking}
      </DynamicText>
    </View>
  );
}

const typography = { label: { fontSize: 14 } };

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 28 },
});
