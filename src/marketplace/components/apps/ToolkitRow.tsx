/*
 * Draws one app in the catalogue: its logo, name and description, and a button whose look follows
 * the state of the connection. The row changes nothing itself. A press hands the app to
 * `onSelect`, and the row learns about the running action from the store in `actions`, so one
 * action locks the buttons of the other rows too.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import type { AgentToolkit } from '@/marketplace/data/agentConnections';
import type { ToolkitActions } from '@/marketplace/data/toolkitActions';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { ToolIcon } from './ToolIcon';

type Props = { toolkit: AgentToolkit; actions: ToolkitActions; onSelect: (toolkit: AgentToolkit) => void };

export function ToolkitRow({ toolkit, actions, onSelect }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getConnectedAppsCopy);
  const { text } = useCopy(getIosChatSurfacesCopy);
  // `null` means that no action is running. With `gmail` here, Gmail's button is busy and Slack's
  // is disabled until the action ends.
  const actingSlug = useStore(actions.state, (state) => state.actingSlug);
  const isLarge = useLargeText();
  const { slug, name, description, isConnected, isPending, connectedAccountId } = toolkit;

  // The visible labels are the same from row to row, so each look has a spoken one with the app's
  // name and the effect of a press: a button that reads as connected is announced as
  // disconnecting. `satisfies` checks the props but keeps the three exact keys for the lookup
  // below.
  const looks = {
    connected: {
      variant: 'secondary',
      icon: Check,
      label: copy.marketplace.filters.connected,
      accessibilityLabel: copy.disconnectApp(name),
    },
    pending: { variant: 'outline', label: copy.pending, accessibilityLabel: copy.cancelConnection(name) },
    available: {
      variant: 'soft',
      color: 'foreground',
      label: text('tools.connect'),
      accessibilityLabel: copy.connectApp(name),
    },
  } satisfies Record<string, ButtonProps>;

  // Connected wins if an app is also pending. A pending app without an account can't be pressed,
  // because `select` would take the missing account as a reason to connect again. With large text
  // the row is stacked and the description is no longer cut to two lines.
  return (
    <Row gap={12} stacked={isLarge} style={[styles.row, { borderBottomColor: colors.border }]}>
      <Row gap={12} style={!isLarge && styles.fill}>
        <View style={[styles.tile, { backgroundColor: colors.inputSurface }]}>
          <ToolIcon slug={slug} logoUrl={toolkit.logoUrl} color={colors.mutedForeground} />
        </View>
        <View style={styles.fill}>
          <Text weight="semiBold" align="start">
            {name}
          </Text>
          <Text size={13} color="mutedForeground" align="start" numberOfLines={isLarge ? undefined : 2}>
            {description || copy.connectApp(name)}
          </Text>
        </View>
      </Row>
      <Button
        {...looks[isConnected ? 'connected' : isPending ? 'pending' : 'available']}
        size="small"
        pill
        spinnerReplaces="content"
        busy={actingSlug === slug}
        disabled={actingSlug !== null || (isPending && !connectedAccountId)}
        onPress={() => onSelect(toolkit)}
        style={styles.button}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 12, borderBottomWidth: StyleSheet.hairlineWidth },
  fill: { flex: 1 },
  tile: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  button: { minWidth: 84 },
});
