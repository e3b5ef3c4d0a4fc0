import ExternalLink from 'lucide-react-native/icons/external-link';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { openWebPage } from '@/services/device/pages/webPage';
import { buildAppUrl } from '@/services/requests';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ScreenHeader } from '@/ui/ScreenHeader';

/** The door to a published artifact, which is read on the service's own page. */
export function ArtifactEntry({ token }: { token: string }) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { artifact: copy } = useCopy(getMobileShellCopy);
  const { unavailable, couldntOpenFile, retry } = useCopy(getLibraryCopy);
  const [hasFailed, setFailed] = useState(false);
  const [isOpening, open] = useSingleFlight(async () => {
    setFailed(false);
    setFailed(!(await openWebPage(buildAppUrl(`/a/${encodeURIComponent(token)}`))));
  });
  const isUsable = token.trim() !== '';

  return (
    <View style={[styles.screen, { paddingTop: top, backgroundColor: colors.background }]}>
      <ScreenHeader title={copy.title} />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: Math.max(bottom, 24) }]}>
        <Icon source={ExternalLink} size={32} color="primary" />
        <Text role="heading" size={32} weight="serif" align="center">
          {isUsable ? copy.openTitle : unavailable}
        </Text>
        {isUsable ? (
          <>
            <Text color="mutedForeground" align="center">
              {copy.description}
            </Text>
            {hasFailed ? (
              <Text role="alert" color="mutedForeground" align="center">
                {couldntOpenFile}
              </Text>
            ) : null}
            <Button
              icon={ExternalLink}
              label={hasFailed ? retry : copy.action}
              busy={isOpening}
              onPress={open}
            />
          </>
        ) : null}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
});
