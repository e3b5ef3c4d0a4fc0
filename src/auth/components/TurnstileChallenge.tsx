/*
 * Links a captcha page to the login through one turnstile object. That object gives the login its
 * token function, takes the page's messages and tells whether the user has to act. Until then the
 * page runs in a view of 1 by 1, and afterwards the same page appears in a card over a dark layer.
 * A press beside the card cancels the challenge.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { authTexts } from '@/auth/authTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { WidgetPage } from '@/services/device/pages/WidgetPage';
import { getAppBaseUrl } from '@/services/requests';
import { settings } from '@/services/settings';
import { Text } from '@/ui/controls/Text';
import { Backdrop } from '@/ui/overlay/Backdrop';
import { createTurnstilePage } from '../data/turnstilePage';
import type { Login } from '../stores/login';
import { createTurnstile } from '../stores/turnstile';
import { nightColors } from './nightColors';

/** Runs the captcha out of sight, and shows it only if the user has to do something. */
export function TurnstileChallenge({ login }: { login: Login }) {
  const text = useIosUiCopy(authTexts);
  // React calls the function for the first render and keeps its result, so the effects and the
  // page share one object for as long as this is mounted.
  const [turnstile] = useState(createTurnstile);
  const isInteractive = useStore(turnstile.isInteractive);
  // Whatever connectCaptcha returns becomes the effect's cleanup, which runs on unmount or when
  // the login changes.
  useEffect(() => login.connectCaptcha(turnstile.getToken), [login, turnstile]);
  // Returns cancel without calling it, so it runs only as the cleanup, for instance when
  // LoginSteps leaves step 2 during a challenge.
  useEffect(() => turnstile.cancel, [turnstile]);

  // The captcha's page would reload if it moved in the component tree. So it has a key, and its parents stay.
  return (
    <View aria-hidden={!isInteractive} style={isInteractive ? styles.overlay : styles.hidden}>
      <View style={isInteractive && styles.card}>
        {isInteractive && (
          <Text role="heading" size={17} weight="semiBold" color={nightColors.ink} align="center">
            {text("Quick check that you're human")}
          </Text>
        )}
        <WidgetPage
          key="page"
          connect={turnstile.connectPage}
          html={createTurnstilePage(settings.captchaSiteKey, settings.captchaHost)}
          baseUrl={`${getAppBaseUrl()}/`}
          onMessage={turnstile.handleMessage}
          title={text("Quick check that you're human")}
          style={isInteractive ? styles.widget : styles.tinyWidget}
        />
      </View>
      {isInteractive && <Backdrop label={text('Dismiss verification')} onPress={turnstile.cancel} />}
    </View>
  );
}

/**
 * The hidden style shrinks and fades the page instead of removing it, because it has to keep
 * running. The card needs its zIndex, since the backdrop comes after it in the tree and would
 * otherwise lie on top and take its presses. The widget's 308 in a card of 340 leaves 16 on each
 * side.
 */
const styles = StyleSheet.create({
  hidden: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 1,
    height: 1,
    opacity: 0.01,
    pointerEvents: 'none',
  },
  overlay: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  card: {
    zIndex: 1,
    width: 340,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 20,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: nightColors.line,
    backgroundColor: '#26211D',
  },
  widget: { width: 308, maxWidth: '100%', height: 76 },
  tinyWidget: { width: 1, height: 1 },
});
