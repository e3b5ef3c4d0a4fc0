import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useAuth } from '@/services/session/AuthProvider';
import { GradientBackground } from '@/theme/GradientBackground';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { ChatEffects } from '../components/ChatEffects';
import { ConversationView } from '../components/ConversationView';
import { OlderChatLink } from '../components/OlderChatLink';
import { ChatCanvas } from '../components/slots/ChatCanvas';
import { ChatSheets } from '../components/slots/ChatSheets';
import { ComposerDock } from '../components/slots/ComposerDock';
import { HeaderDock } from '../components/slots/HeaderDock';
import { createChatSession } from '../stores/chatSession';

const LEAST_TOP_INSET = 60;

/** The app's home screen, which shows one conversation at a time. The key resets it when the user changes. */
export function ChatHomeScreen() {
  return <ChatOfUser key={useAuth().user?.id} />;
}

/** The route "chat/<id>". It is in this module so that such a link has only one script to load. */
export const ChatRoute = () => <OlderChatLink />;

function ChatOfUser() {
  const [chat] = useState(createChatSession);
  const [headerHeight, setHeaderHeight] = useState(0);

  return (
    <ChatCanvas chat={chat}>
      <View style={styles.fill}>
        <ChatEffects chat={chat} />
        <GradientBackground />
        <SafeAreaView edges={['bottom', 'left', 'right']} style={styles.fill}>
          <KeyboardAwareView bottomInsetApplied>
            <HeaderDock chat={chat} onHeight={setHeaderHeight} />
            <ConversationView chat={chat} topInset={Math.max(headerHeight, LEAST_TOP_INSET)} />
            <ComposerDock chat={chat} />
          </KeyboardAwareView>
        </SafeAreaView>
        <ChatSheets chat={chat} />
      </View>
    </ChatCanvas>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
