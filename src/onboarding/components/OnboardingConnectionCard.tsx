/*
 * Draws the cards that offer to connect apps during the onboarding, and the error line below them.
 * `SuggestedConnections` reads the list from the onboarding object and gives each entry to a card,
 * whose button hands the app back to `openConnection`. A card keeps no state of its own: its look
 * follows from the status it receives, so it changes when the list does.
 */
import Check from 'lucide-react-native/icons/check';
import Globe from 'lucide-react-native/icons/globe';
import { useStore } from '@/services/createStore';
import { lookUp } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { formatAppName } from '../data/connectableApps';
import { useOnboarding, useTexts } from './OnboardingContext';
import { AnimatedEntrance, Label, Tile } from './pieces';
import { ScaleButton } from './ScalePressable';

/**
 * If `lookUp` finds no entry for a status, the card shows `connectionReady`.
 */
const STATUS_TEXTS = {
  connected: 'connectionConnected',
  popup_opened: 'connectionOpening',
  failed: 'connectionFailed',
  skipped: 'connectionSkipped',
} as const;

/** Offers to connect an app, such as Gmail, and shows whether that has worked. */
export function OnboardingConnectionCard({
  app,
  status,
  reason,
}: {
  app: string;
  /**
   * A `reason` is shown in place of the status text, even for a connected app. After a failure,
   * the status text wins.
   */
  status: string;
  /** Why the assistant has suggested the app. */
  reason?: string;
}) {
  const { openConnection } = useOnboarding();
  const { colors } = useTheme();
  const texts = useTexts();
  // At most one of these is true. With a status such as `skipped` all are false, and the button
  // offers to connect.
  const [isConnected, isSigningIn, hasFailed] = [
    status === 'connected',
    status === 'popup_opened',
    status === 'failed',
  ];
  // A failed connection keeps `primary` for its tile; its border and detail text turn
  // `destructive`.
  const tint = isConnected ? 'success' : 'primary';
  const card = useCardStyle(isConnected ? tint : undefined);
  const name = formatAppName(app);

  return (
    <Row style={[card, { borderColor: withAlpha(colors[hasFailed ? 'destructive' : tint], 0.35) }]}>
      <Tile tint={tint}>
        <Icon source={isConnected ? Check : Globe} size={20} color={tint} />
      </Tile>
      <Label
        title={name}
        titleLines={1}
        detail={(!hasFailed && reason) || texts[lookUp(STATUS_TEXTS, status) ?? 'connectionReady']}
        detailColor={hasFailed ? 'destructive' : undefined}
      />
      {!isConnected && (
        <ScaleButton
          size="small"
          label={hasFailed ? texts.retry : texts.connectApp}
          accessibilityLabel={`${texts.connectApp} ${name}`}
          disabled={isSigningIn}
          busy={isSigningIn}
          spinnerReplaces="content"
          onPress={() => openConnection(app)}
        />
      )}
    </Row>
  );
}

export function SuggestedConnections({ delay }: { delay: number }) {
  // The app is the key of its card, so the list must not hold an app twice. The cards share one
  // delay and appear together.
  const connections = useStore(useOnboarding().connectionList);
  return (
    <>
      {connections.map(({ app, status, reason }) => (
        <AnimatedEntrance key={app} delay={delay}>
          <OnboardingConnectionCard app={app} status={status} reason={reason} />
        </AnimatedEntrance>
      ))}
      <ConnectionError />
    </>
  );
}

export function ConnectionError() {
  const { hasConnectionError, texts } = useStore(useOnboarding().state);
  return hasConnectionError ? <ErrorLine text={texts.connectionFailed} /> : null;
}

export const ErrorLine = ({ text }: { text: string }) => (
  <Text role="alert" size={13} color="destructive" align="center">
    {text}
  </Text>
);
