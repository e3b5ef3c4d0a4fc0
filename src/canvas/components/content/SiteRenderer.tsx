/*
 * Frames a hosted site below a small bar with buttons to restart it or open it outside the app.
 * `SiteRenderer` only counts restarts, and `Visit` does the rest. The visit object holds the
 * status and address, the framed page reports loads and errors to it, and its store then renders
 * the page, the loading cover or the failure screen.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import House from 'lucide-react-native/icons/house';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { createSiteVisit } from '@/canvas/data/pages/siteVisit';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { ForeignPage } from '@/services/device/pages/ForeignPage';
import { openOutside } from '@/services/links/links';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { PageFailure, PageLoading } from './PageStates';

type Props = {
  previewUrl: string;
  /** The number of pages without the start page. */
  pageCount?: number;
};

/** Shows a live site that the service hosts. */
export function SiteRenderer(site: Props) {
  // With a new `key`, the visit begins again on the start page.
  const [restarts, setRestarts] = useState(0);
  // Two presses before the next render compute the same key, so they restart the site once.
  return <Visit key={restarts} {...site} restart={() => setRestarts(restarts + 1)} />;
}

function Visit({ previewUrl, pageCount = 0, restart }: Props & { restart: () => void }) {
  const { colors } = useTheme();
  const copy = useCopy(getCanvasSurfaceCopy);
  // The initializer runs once per mount, so renders keep the same visit and its progress. After a
  // failure, the retry mounts a new `Visit`, which starts from the latest `previewUrl`.
  const [visit, setVisit] = useState(() => createSiteVisit(previewUrl));
  const { status, address } = useStore(visit.state);
  // A changed URL starts a new visit, but a failure stays on screen until the user tries again.
  if (visit.previewUrl !== previewUrl && status !== 'failed') setVisit(createSiteVisit(previewUrl));
  const control = { size: 32, iconSize: 14, color: 'mutedForeground' } as const;

  // This unmounts the framed page, so nothing of the failed visit goes on loading behind the
  // message.
  if (status === 'failed') return <PageFailure onRetry={restart} />;
  // The label counts the start page too: a `pageCount` of 3 shows 4, while 0 shows no number. The
  // outside link opens `previewUrl`, not the current `address`. During loading, the page must stay
  // mounted below the cover, as its own `onLoad` reports to the visit.
  return (
    <View style={styles.fill}>
      <View style={[styles.bar, { borderColor: withAlpha(colors.border, 0.6) }]}>
        <Text size={11} color="mutedForeground" numberOfLines={1} style={styles.label}>
          {pageCount > 0 ? `${copy.preview} · ${pageCount + 1}` : copy.preview}
        </Text>
        <IconButton {...control} icon={House} label={copy.openLatest} onPress={restart} />
        <IconButton {...control} icon={RefreshCw} label={copy.tryAgain} onPress={restart} />
        <IconButton
          {...control}
          icon={ExternalLink}
          label={copy.preview}
          onPress={() => openOutside(previewUrl)}
        />
      </View>
      <View style={styles.fill}>
        <ForeignPage
          key={visit.previewUrl}
          url={address}
          title={copy.preview}
          shouldLoad={visit.shouldLoad}
          onLoad={visit.noteLoaded}
          onError={visit.fail}
          style={styles.fill}
        />
        {status === 'loading' && <PageLoading label={copy.preview} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  label: { flex: 1, paddingStart: 4 },
});
