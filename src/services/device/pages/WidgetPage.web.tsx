import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { WidgetPageProps } from './WidgetPage.types';

/** Copies a script, because browsers don't run scripts that come from a `DOMParser`. */
function runnable(script: HTMLScriptElement) {
  const copy = document.createElement('script');
  for (const { name, value } of script.attributes) copy.setAttribute(name, value);
  copy.text = script.text;
  return copy;
}

/** Inserts a widget from a trusted host, such as a captcha, into the app's own page. */
export function WidgetPage({ connect, html, onMessage, style }: WidgetPageProps) {
  const place = useRef<HTMLDivElement>(null);
  const receive = useEffectEvent((text: string) => onMessage?.(text));

  useEffect(() => {
    const { body, scripts } = new DOMParser().parseFromString(html, 'text/html');
    const page = window as unknown as Record<string, unknown>;
    // Widgets send their messages to this, as in a phone's web view.
    page.ReactNativeWebView = { postMessage: (text: string) => receive(text) };
    // The scripts within the body don't run, but their copies do.
    place.current?.replaceChildren(...body.children, ...Array.from(scripts, runnable));
    // Lets the owner call functions of the widget.
    connect?.((name, ...values) => {
      const callee = page[name];
      if (typeof callee === 'function') callee(...values);
    });
    return () => {
      connect?.(null);
      delete page.ReactNativeWebView;
    };
  }, [html, connect]);

  return (
    <View style={style}>
      <div ref={place} />
    </View>
  );
}
