import { useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { parseUrl } from '@/services/urls';
import type { ForeignPageProps } from './ForeignPage.types';

export const canShowForeignPages = true;

const isOurs = (url: string) => parseUrl(url, location.href)?.origin === location.origin;

/** A command to YouTube's player, which other pages ignore. */
const PAUSE = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });

/** Without "allow-downloads", because a site could save files without a press. */
const ALLOWANCES = 'allow-scripts allow-forms allow-modals allow-popups allow-presentation';

/**
 * Another site keeps its own origin, and the tabs that it opens have no limits: a PDF, for example, isn't shown in a
 * limited tab. With the app's origin, a page could access the session.
 */
const FOREIGN_ALLOWANCES = `${ALLOWANCES} allow-same-origin allow-popups-to-escape-sandbox`;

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
        sandbox={isOurs(url) ? ALLOWANCES : FOREIGN_ALLOWANCES}
        allow="autoplay; clipboard-write; encrypted-media; fullscreen; picture-in-picture"
        referrerPolicy="strict-origin-when-cross-origin"
        onLoad={onLoad}
        style={{ border: 'none', width: '100%', height: '100%' }}
      />
    </View>
  );
}
