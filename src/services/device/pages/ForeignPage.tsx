import { WebView } from 'react-native-webview';
import { settings } from '@/services/settings';
import type { ForeignPageProps } from './ForeignPage.types';

export function ForeignPage({ url, title, onLoad, onError, style }: ForeignPageProps) {
  return (
    <WebView
      // Video services refuse pages that don't say where they are embedded.
      source={{ uri: url, headers: { Referer: `${settings.webOrigin}/` } }}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      onLoadEnd={onLoad}
      onError={({ nativeEvent }) => onError(new Error(nativeEvent.description))}
      accessibilityLabel={title}
      style={style}
    />
  );
}
