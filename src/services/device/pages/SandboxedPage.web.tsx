import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { SandboxedPageProps } from './SandboxedPage.types';

/** Gives the page the same bridge that a phone's web view has. */
const BRIDGE = `<!doctype html><script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
addEventListener('message', ({ source, data }) => {
  if (source === parent && typeof window[data] === 'function') window[data]();
});
</script>`;

export function SandboxedPage({ connect, html, onMessage, title, style }: SandboxedPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    // The page's origin is opaque, so it can't be named as the receiver.
    connect?.((name) => frame.current?.contentWindow?.postMessage(name, '*'));
    return () => connect?.(null);
  }, [connect]);

  const receive = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (source && source === frame.current?.contentWindow) onMessage(String(data));
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={title}
        // Never "allow-same-origin": the page could then reach the session.
        sandbox="allow-scripts"
        srcDoc={BRIDGE + html}
        style={{ border: 'none', width: '100%', height: '100%', colorScheme: 'normal' }}
      />
    </View>
  );
}
