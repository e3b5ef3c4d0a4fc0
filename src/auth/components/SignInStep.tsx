import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackButton } from '@/services/device/screen/backButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { KeyboardStage } from '@/ui/KeyboardStage';
import { Logo } from '@/ui/pictures/Logo';
import type { Login } from '../stores/login';
import { leaveForm } from '../stores/loginState';
import { night } from './nightColors';
import { SignInCard } from './SignInCard';
import { useLoginCopy } from './useLoginCopy';

/** The second step: the card with every way to sign in. */
export function SignInStep({ login }: { login: Login }) {
  const { text } = useLoginCopy();
  const reading = useReadingDirection();
  const insets = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  useBackButton(() => login.update(leaveForm(login.state.snapshot())));

  return (
    <KeyboardStage>
      <View style={[styles.column, styles.bar, reading.row]}>
        <Pressable
          accessibilityLabel={text('a11y.back')}
          onPress={() => login.update({ loginStep: 1 })}
          style={[styles.side, reading.row]}
        >
          <ArrowLeft size={20} color={night.quietInk} />
          <Text numberOfLines={1} weight="medium" color={night.quietInk}>
            {text('action.back')}
          </Text>
        </Pressable>
        <Logo width={116} height={30} color={night.logo} />
        <View style={styles.side} />
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          width >= 600 && styles.centred,
          { paddingHorizontal: width < 360 ? 12 : 20, paddingBottom: Math.max(insets.bottom, 16) },
        ]}
      >
        <View style={styles.column}>
          <SignInCard login={login} />
        </View>
      </ScrollView>
    </KeyboardStage>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 440, alignSelf: 'center' },
  centred: { justifyContent: 'center' },
  bar: { minHeight: 56, alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 20 },
  side: { width: 84, minHeight: 44, alignItems: 'center', gap: 6 },
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 12 },
});
