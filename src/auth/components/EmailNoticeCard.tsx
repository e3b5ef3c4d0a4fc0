/*
 * Tells the user about an email that was sent or an address that is still unconfirmed, and offers
 * to go back or send it again. The shared login state supplies `resendAt`, which a local hook
 * turns into seconds remaining. While any remain, the resend button is disabled and shows the
 * countdown.
 */
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { resendEmailNotice } from '../stores/emailSignIn';
import type { Login } from '../stores/login';
import { closeEmailForm, type EmailNotice, isDisabled } from '../stores/loginState';
import { LoginButton } from './LoginButton';
import { nightColors } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

export function EmailNoticeCard({ login, notice }: { login: Login; notice: EmailNotice }) {
  const { text, formatNumber } = useLoginCopy();
  const reading = useReadingDirection();
  const disabled = useStore(login.state, isDisabled);
  const isBusy = useStore(login.state, ({ activeMethod }) => activeMethod === 'email');
  // The store holds a point in time, not a count, so a remounted card picks up at the right
  // second.
  const resendSeconds = useSecondsUntil(useStore(login.state, ({ resendAt }) => resendAt));
  const isWaiting = resendSeconds > 0;

  return (
    <View style={styles.notice}>
      <Text role="status" aria-live="polite" lineHeight={22} color={nightColors.ink} align="start">
        {text(notice.sent ? 'email.sent' : 'email.unconfirmed', { email: notice.email })}
      </Text>
      <View style={[styles.buttons, reading.row]}>
        <LoginButton
          look="quiet"
          label={text('action.back')}
          disabled={disabled}
          onPress={() => login.update(closeEmailForm)}
        />
        <View style={styles.resend}>
          <LoginButton
            look={isWaiting ? 'raised' : 'primary'}
            label={
              isWaiting
                ? text('email.resendIn', { seconds: formatNumber(resendSeconds) })
                : text('email.resend')
            }
            accessibilityLabel={text('email.resend')}
            busy={isBusy}
            disabled={disabled || isWaiting}
            onPress={() => resendEmailNotice(login)}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * Counts down to `time`, in milliseconds since the epoch, and returns whole seconds that never
 * fall below 0.
 */
function useSecondsUntil(time: number) {
  // Date.now is passed uncalled, so React calls it once for the initial state.
  const [now, setNow] = useState(Date.now);
  // A layout effect updates `now` before the next frame. With the old `now`, a new countdown would begin too high.
  useLayoutEffect(() => {
    const tick = () => {
      setNow(Date.now());
      // Ends the timer once the time is reached, so a finished countdown causes no more renders.
      if (Date.now() >= time) clearInterval(timer);
    };
    const timer = setInterval(tick, 1000);
    // Has to follow the declaration of `timer`, which `tick` reads if the time has already passed.
    tick();
    // Stops the old timer when `time` changes or the card goes away.
    return () => clearInterval(timer);
  }, [time]);
  // Rounds up, so 400 ms left still counts as 1 and resending stays blocked until the time has
  // come.
  return Math.max(0, Math.ceil((time - now) / 1000));
}

/**
 * `resend` takes the remaining width, so the back button keeps its place as the countdown text
 * changes length.
 */
const styles = StyleSheet.create({
  notice: { gap: 20 },
  buttons: { gap: 12 },
  resend: { flex: 1 },
});
