import { View } from 'react-native';
import type { ForeignPageProps } from './ForeignPage.types';

export const ForeignPage = ({ url, title, onLoad, style }: ForeignPageProps) => (
  <View style={style}>
    <iframe
      src={url}
      title={title}
      // The page keeps the origin of its own site, which is never ours.
      sandbox="allow-scripts allow-same-origin allow-popups allow-presentation"
      allow="autoplay; encrypted-media; fullscreen; picture-in-picture"
      referrerPolicy="strict-origin-when-cross-origin"
      onLoad={onLoad}
      style={{ border: 'none', width: '100%', height: '100%' }}
    />
  </View>
);
