/*
 * Shows the login's current error with a button that dismisses it, and renders nothing while there
 * is none. The store holds the error as a function, which is called with the copy at render time,
 * so the wording is chosen here and not when the error occurs. Dismissing builds its update from a
 * snapshot taken at the press, not from the state of the last render.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import type { Login } from '../stores/login';
import { dismissError } from '../stores/loginState';
import { nightColors } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

export function ErrorRow({ login }: { login: Login }) {
  const copy = useLoginCopy();
  const reading = useReadingDirection();
  // A function that returns the text in the current language.
  const errorLine = useStore(login.state, (state) => state.errorLine);
  // Stays below the hooks, because React needs the same hooks in the same order on each render.
  if (!errorLine) return null;

  return (
    <View style={[styles.row, reading.row]}>
      <Text role="alert" aria-live="assertive" align="start" style={textStyles.text}>
        {errorLine(copy)}
      </Text>
      <Button
        variant="plain"
        textSize={14}
        label={copy.text('action.dismiss')}
        color={nightColors.error}
        accessibilityLabel={copy.text('a11y.dismiss')}
        style={styles.dismiss}
        onPress={() => login.update(dismissError(login.state.snapshot()))}
      />
    </View>
  );
}

const textStyles = {
  text: { flex: 1, paddingVertical: 12, fontSize: 14, lineHeight: 20, color: nightColors.error },
} as const;

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderRadius: 14,
    paddingStart: 16,
    backgroundColor: nightColors.errorSurface,
  },
  dismiss: { paddingHorizontal: 14 },
});
