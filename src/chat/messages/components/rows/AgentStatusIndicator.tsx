/*
 * Shows the current phase of an agent's work as one line: a pulsing dot, a tile with the phase's
 * icon, its translated name with an optional detail, and a row of animated dots. The status string
 * selects the icon and the name from a fixed table, and the detail is shown as it was received.
 */
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Search from 'lucide-react-native/icons/search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { beats, Pulse } from '@/ui/motion/Pulse';

/**
 * The keys must equal the status strings exactly, as the lookup doesn't normalize them. `as const`
 * keeps each label a literal type, which allows it to index the copy object below.
 */
const phases = new Map([
  ['analyzing', { Icon: Search, label: 'agentAnalyzing' as const }],
  ['planning', { Icon: Lightbulb, label: 'agentPlanning' as const }],
  ['responding', { Icon: MessageSquare, label: 'agentResponding' as const }],
]);

/** Used for phases that this version of the app doesn't know. */
const otherPhase = { Icon: Sparkles, label: 'agentThinking' as const };

type AgentStatusIndicatorProps = { status: string; message: string };

export function AgentStatusIndicator({ status, message }: AgentStatusIndicatorProps) {
  const { colors } = useTheme();
  const copy = useCopy(getIosChatChromeCopy);
  // A new status still gets a line, with the general icon and name, instead of failing in the
  // destructuring.
  const { Icon, label } = phases.get(status) ?? otherPhase;

  // The tile is keyed by the status, so a change of phase mounts a new `Pulse` and its animation
  // starts over. The first dot has no such key and keeps pulsing through the change.
  return (
    <View style={styles.line}>
      <Pulse beat={beats.steady} style={[styles.dot, { backgroundColor: colors.primary }]} />
      <Pulse
        key={status}
        beat={beats.slow}
        style={[styles.tile, { backgroundColor: withAlpha(colors.primary, 0.1) }]}
      >
        <Icon size={12} color={withAlpha(colors.primary, 0.7)} />
      </Pulse>
      <View style={styles.texts}>
        <Text size={14} weight="medium">
          {copy[label]}
        </Text>
        {message ? (
          <Text numberOfLines={1} size={12} color={withAlpha(colors.foreground, 0.7)}>
            {message}
          </Text>
        ) : null}
      </View>
      <View style={styles.dots}>
        {beats.swelling.map((beat, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the dots never change places
          <Pulse key={index} beat={beat} style={[styles.dot, { backgroundColor: colors.mutedForeground }]} />
        ))}
      </View>
    </View>
  );
}

/**
 * A radius of 3 is more than half of the dot's 5 points, which makes it round.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  tile: { width: 24, height: 24, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  texts: { flexShrink: 1, gap: 2 },
  dots: { flexDirection: 'row', gap: 4 },
  dot: { width: 5, height: 5, borderRadius: 3 },
});
