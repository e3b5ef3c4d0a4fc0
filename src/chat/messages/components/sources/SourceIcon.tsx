import FileText from 'lucide-react-native/icons/file-text';
import Globe from 'lucide-react-native/icons/globe';
import Mic from 'lucide-react-native/icons/mic';
import { use, useState } from 'react';
import { StyleSheet } from 'react-native';
import { type CitationRecord, getFaviconUrl } from '@/chat/messages/data/citations';
// biome-ignore lint/plugin: The icons come from a service that loads them, so this asks the gate about the site itself.
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { MayLoadMedia } from '@/services/links/useProtectedMedia';
import { siteName } from '@/services/urls';
import { useTheme } from '@/theme/ThemeProvider';

const SIZE = 16;

/** Shows the kind of a source. A web page has the icon of its site, if that can be loaded. */
export function SourceIcon({ citation }: { citation: CitationRecord }) {
  const { isMeeting, isDocument, url } = citation;
  const { colors } = useTheme();
  const [hasFailed, setFailed] = useState(false);
  // The site learns of a request for its icon, and an email may have put private words into the site's name.
  const mayLoad = use(MayLoadMedia);
  const site = siteName(url);

  if (isMeeting) return <Mic size={SIZE} color={colors.mutedForeground} />;
  if (isDocument || !url) return <FileText size={SIZE} color={colors.mutedForeground} />;
  if (hasFailed || !site || !mayLoad(url)) return <Globe size={SIZE} color={colors.mutedForeground} />;
  return (
    <RemoteImage
      source={{ uri: getFaviconUrl(site) }}
      fadeMs={120}
      onError={() => setFailed(true)}
      style={styles.icon}
    />
  );
}

const styles = StyleSheet.create({
  icon: { width: SIZE, height: SIZE, borderRadius: 4, overflow: 'hidden' },
});
