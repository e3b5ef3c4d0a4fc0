/*
 * Shows one of two views, depending on whether the token contains any text: a description with a
 * button, or just the icon and a heading that says the artifact is unavailable. A press builds the
 * `/a/` address from the token and hands it to `openWebPage`. The outcome lands in `hasFailed`,
 * which adds an alert and relabels the button, so the same button also serves for a retry.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getMobileShellCopy } from '@/i18n/shell.copy';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { openWebPage } from '@/services/device/pages/webPage';
import { buildAppUrl } from '@/services/requests';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';

/** The app's screen for a link to a published artifact. A button opens the artifact on the service's own page. */
export function ArtifactEntry({ token }: { token: string }) {
  const { artifact: copy } = useCopy(getMobileShellCopy);
  const { unavailable, couldntOpenFile, retry } = useCopy(getLibraryCopy);
  const [hasFailed, setFailed] = useState(false);
  const [isOpening, open] = useSingleFlight(async () => {
    // Takes away the alert of an earlier attempt, so that it doesn't stay on screen while the page
    // is being opened again.
    setFailed(false);
    // Encoding keeps the token within one path segment: `a/b` becomes `/a/a%2Fb`.
    setFailed(!(await openWebPage(buildAppUrl(`/a/${encodeURIComponent(token)}`))));
  });
  // A token of spaces counts as missing. Without the button, `open` can't run.
  const isUsable = token.trim() !== '';

  return (
    <ScreenFrame title={copy.title}>
      <ScreenScroll contentContainerStyle={styles.content}>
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
      </ScreenScroll>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
});
