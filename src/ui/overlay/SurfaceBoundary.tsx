import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '../controls/Button';
import { Text } from '../controls/Text';
import { LocalErrorBoundary } from '../LocalErrorBoundary';
import { ScreenContentContext } from '../ScreenContent';

type Props = PropsWithChildren<{
  /** Closes the screen, sheet or dialog if its content can't be rendered. */
  onLeave: () => void;
  leaveLabel?: 'back' | 'close';
}>;

/** Without this, a list in a sheet or dialog would show the header and refresh control of the screen below. */
const NO_CONTENT_PROPS = {};

/** An error boundary for a screen, sheet or dialog. */
export function SurfaceBoundary({ onLeave, leaveLabel = 'close', children }: Props) {
  const [attempt, setAttempt] = useState(0);
  return (
    <LocalErrorBoundary
      subject={attempt}
      onCatch={(error) => console.error('A surface failed to draw:', error)}
      fallback={
        <SurfaceFailure leaveLabel={leaveLabel} onLeave={onLeave} onRetry={() => setAttempt(attempt + 1)} />
      }
    >
      <ScreenContentContext value={NO_CONTENT_PROPS}>{children}</ScreenContentContext>
    </LocalErrorBoundary>
  );
}

type FailureProps = Required<Omit<Props, 'children'>> & {
  title?: string;
  description?: string;
  retryLabel?: string;
  onRetry: () => void;
};

/** Has no icons, which may be what has failed. */
export function SurfaceFailure(props: FailureProps) {
  const { title, description, retryLabel, leaveLabel, onLeave, onRetry } = props;
  const { t } = useLocalization();
  const { colors } = useTheme();
  const copy = useCopy(getSafeErrorCopy);
  return (
    <View style={[styles.failure, { backgroundColor: colors.background }]}>
      <Text role="alert" size={17} weight="semiBold" align="center">
        {title ?? copy.title}
      </Text>
      {description ? <Text align="center">{description}</Text> : null}
      <View style={styles.buttons}>
        <Button variant="secondary" label={t(`actions.${leaveLabel}`)} onPress={onLeave} />
        <Button label={retryLabel ?? copy.retry} onPress={onRetry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  failure: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
});
