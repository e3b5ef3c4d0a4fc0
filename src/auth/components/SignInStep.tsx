/*
 * Lays out the second step as a fixed bar above a scrolling area that holds the card. The two ways
 * back differ: the bar's button sets loginStep to 1 and doesn't touch the form, while the device's
 * back button passes the latest snapshot through leaveForm.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackButton } from '@/services/device/screen/backButton';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { Button } from '@/ui/controls/Button';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { Logo } from '@/ui/pictures/Logo';
import type { Login } from '../stores/login';
import { leaveForm } from '../stores/loginState';
import { nightColors } from './nightColors';
import { SignInCard } from './SignInCard';
import { useLoginCopy } from './useLoginCopy';

export function SignInStep({ login }: { login: Login }) {
  const { text } = useLoginCopy();
  const reading = useReadingDirection();
  const insets = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  // A phone's own back button first closes an open form.
  useBackButton(() => login.update(leaveForm(login.state.snapshot())));

  // The empty view at the end of the bar is as wide as the back button, which keeps the logo in
  // the middle. With "handled", a press on a button in the card works while the keyboard is open,
  // instead of only closing it. The side padding is 12 on windows narrower than 360 and 20 on
  // others. The bottom padding is the inset but at least 16, so an inset of 34 gives 34 and none
  // gives 16.
  return (
    <KeyboardAwareView>
      <View style={[styles.column, styles.bar, reading.row]}>
        <Button
          variant="plain"
          icon={ArrowLeft}
          iconSize={20}
          label={text('action.back')}
          accessibilityLabel={text('a11y.back')}
          weight="medium"
          color={nightColors.quietInk}
          numberOfLines={1}
          onPress={() => login.update({ loginStep: 1 })}
          style={styles.side}
        />
        <Logo width={116} height={30} color={nightColors.logo} />
        <View style={styles.side} />
      </View>
      <ScrollView
        ref={useFocusInView()}
        keyboardShouldPersistTaps="handled"
        {...scrollDragProps()}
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
    </KeyboardAwareView>
  );
}

/**
 * The bar and the card share the column style, so both stop at a width of 440. The content uses
 * flexGrow so that it fills a tall screen, where justifyContent can place it, and still grows past
 * a short one and scrolls. It rests at the bottom on phones and is centred from a width of 600.
 */
const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 440, alignSelf: 'center' },
  centred: { justifyContent: 'center' },
  bar: { minHeight: 56, alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 20 },
  side: { width: 84, justifyContent: 'flex-start', gap: 6, paddingHorizontal: 0 },
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 12 },
});
