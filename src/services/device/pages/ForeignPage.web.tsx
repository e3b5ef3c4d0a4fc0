import { useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { parseUrl } from '@/services/urls';
import type { ForeignPageProps } from './ForeignPage.types';

export const canShowForeignPages = true;

const isOurs = (url: string) => parseUrl(url, location.href)?.origin === location.origin;

/** A command to YouTube's player, which other pages ignore. */
const PAUSE = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });

/** Shows a page of another site, such as a video player. */
export function ForeignPage({ ref, url, title, onLoad, style }: ForeignPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({ pause: () => frame.current?.contentWindow?.postMessage(PAUSE, '*') }));
  return (
    <View style={style}>
      <iframe
        ref={frame}
        src={url}
        title={title}
        // The page keeps its own origin, but not the app's, with which it could access the session.
        sandbox={`allow-scripts allow-forms allow-popups allow-presentation ${isOurs(url) ? '' : 'allow-same-origin'}`}
        allow="autoplay; encrypted-media; fullscreen; picture-in-picture"
        referrerPolicy="strict-origin-when-cross-origin"
        onLoad={onLoad}
        style={{ border: 'none', width: '100%', height: '100%' }}
      />
    </View>
  );
}
