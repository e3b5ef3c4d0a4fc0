/*
 * Shows a growing reply as Markdown: the page's `streamReply` receives the state setter, and the
 * list jumps to its end whenever the content's size changes.
 */
import { registerRootComponent } from 'expo';
import { useEffect, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import Markdown from 'react-native-markdown-display';

/** streamReply.ts adds `window.streamReply`. */
function Reply() {
  const list = useRef(null);
  const [text, setText] = useState('');
  useEffect(() => {
    // Without `streamReply`, the text stays empty.
    window.streamReply?.(setText);
  }, []);
  return (
    <ScrollView ref={list} onContentSizeChange={() => list.current.scrollToEnd({ animated: false })}>
      <Markdown>{text}</Markdown>
    </ScrollView>
  );
}

registerRootComponent(Reply);
