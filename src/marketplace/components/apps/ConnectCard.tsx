/*
 * Shows a card that names an app and starts its sign-in on a press. `describeApp` turns the
 * request into a name, a look and a slug, while `useConnectNamedApp` runs the sign-in. That hook
 * also supplies the catalogue, which the card must render so that it can open when no sign-in page
 * does. A press takes one of two routes, depending on where the request came from.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import Link2 from 'lucide-react-native/icons/link-2';
import { StyleSheet, View } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import { useToolkitLogo } from '@/marketplace/data/toolkitLogos';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { CardMeta } from '../CardParts';
import { describeApp, type RequestedApp } from './knownApps';
import { ToolIcon } from './ToolIcon';
import { useConnectNamedApp } from './useConnectNamedApp';

type ConnectCardProps = {
  /** `isFromText`: the link is from the assistant's text and may lead anywhere, so it is never opened. */
  authRequest: RequestedApp & { authUrl?: string | null; isFromText?: boolean };
};

/** Connects an app, such as Gmail, that the assistant needs. */
export function ConnectCard({ authRequest }: ConnectCardProps) {
  const copy = useCopy(getIosChatChromeCopy);
  const { connectApp } = useCopy(getConnectedAppsCopy);
  const { name, slug, glyph, gradient, logoUrl } = describeApp(authRequest);
  // Decides the whole tile: a logo stands on plain white, while the white glyph needs the gradient
  // to be visible. `ToolIcon` gets a dark colour because its own fallback icon, shown if the
  // picture fails, is also drawn on white.
  const hasLogo = useToolkitLogo(logoUrl).kind !== 'none';
  const { authUrl, isFromText, toolkitSlug } = authRequest;
  // Both functions go through the same single flight, so `isOpening` keeps the button busy on
  // either route.
  const { connectNamedApp, openConnectionUrl, isOpening, catalogue } = useConnectNamedApp();
  const connect = () => {
    // Passes the requested slug, not the guess in `slug`. Without a slug, `connectNamedApp`
    // requests no link and opens the catalogue, where the user can pick the app.
    if (isFromText) connectNamedApp(toolkitSlug);
    else if (authUrl) openConnectionUrl(slug, authUrl);
  };

  return (
    <Card>
      <Row gap={12} stacked={useIsCompact()}>
        <View style={[styles.tile, !hasLogo && backgroundGradient(gradient)]}>
          {hasLogo ? (
            <ToolIcon slug={slug} logoUrl={logoUrl} size={32} color="#181717" />
          ) : (
            <Icon source={glyph} size={20} color="#fff" />
          )}
        </View>
        <View style={styles.texts}>
          <Text weight="semiBold" align="start">
            {connectApp(name)}
          </Text>
          <Text size={12} color="mutedForeground" align="start">
            {copy.connectAccountHint}
          </Text>
        </View>
        <Button
          size="small"
          icon={ExternalLink}
          label={copy.connect}
          accessibilityLabel={connectApp(name)}
          busy={isOpening}
          onPress={connect}
        />
      </Row>
      <CardMeta icon={Link2} label={copy.returnAfterConnecting} />
      {catalogue}
    </Card>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  texts: { flexGrow: 1, flexShrink: 1, gap: 2 },
});
