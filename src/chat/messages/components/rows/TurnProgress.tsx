/*
 * Shows a spinner with one line of text while a turn runs. The text comes from the tools still at
 * work, then from the given status, then from a fixed phrase.
 */
import { StyleSheet, View } from 'react-native';
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';

type TurnProgressProps = {
  executions?: ToolExecution[];
  /** Nothing of the reply is there yet. */
  isWorking: boolean;
  status?: string | null;
};

/** What a running turn is doing: the tools at work, else what the service says of it. */
export function TurnProgress({ executions = [], isWorking, status }: TurnProgressProps) {
  const { colors } = useTheme();
  const copy = useCopy(getIosChatChromeCopy);
  // Finished executions drop out here. An empty display name falls back to the tool's name.
  const tools = executions
    .filter((execution) => execution.status === 'pending' || execution.status === 'executing')
    .map(({ displayName, toolName }) => displayName || toolName);
  // A status alone doesn't keep the row: once the reply has begun and no tool is at work, it
  // disappears.
  if (!isWorking && tools.length === 0) return null;

  // Two running tools give "Search, Mail". Without tools the join is empty, and a status of only
  // spaces trims to empty, so both fall through.
  return (
    <View style={styles.line}>
      <ActivityIndicator color={colors.primary} />
      <Text aria-live="polite" numberOfLines={1} size={14} color="mutedForeground">
        {tools.join(', ') || status?.trim() || copy.agentThinking}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 28 },
});
