import { StyleSheet, View } from 'react-native';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { EffortNotice } from '@/models/effort/components/EffortNotice';
import { ChatEdgeFade } from '../chrome/ChatEdgeFade';
import { FolderDefaultsNotice } from '../chrome/FolderDefaultsNotice';
import { ChatComposer } from './ChatComposer';

/**
 * Below the conversation, in this order: the slash overlay or a plan's interview, the waiting recipe, the
 * attachments, the folder's notice, the bar of a voice call, the effort's notice, the composer.
 */
export function ComposerDock({ chat }: { chat: ChatSession }) {
  return (
    <View style={styles.dock}>
      <ChatEdgeFade edge="bottom" />
      <View style={styles.column}>
        <FolderDefaultsNotice chat={chat} />
        <EffortNotice />
        <ChatComposer chat={chat} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dock: { pointerEvents: 'box-none' },
  column: { width: '100%', maxWidth: 760, alignSelf: 'center', pointerEvents: 'box-none' },
});
