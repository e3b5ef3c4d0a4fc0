/*
 * Moves the login between the welcome step and the sign-in step, over a scene that both share. The
 * store's loginStep says which step is current, and useStepProgress turns it into an animated
 * value and a reached step. While the two steps differ, both are drawn. Opacity, offsets and the
 * veil over the scene all derive from that one animated value, so they stay in time with each
 * other.
 */
import { useEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { settings } from '@/services/settings';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { lazyPart } from '@/ui/lazyPart';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import type { Login } from '../stores/login';
import { nightColors } from './nightColors';
import { LoginScene } from './scene/LoginScene';
import { useStepProgress } from './useStepProgress';
import { WelcomeStep } from './WelcomeStep';

const SignInStep = lazyPart(
  () => import('./SignInStep'),
  'SignInStep',
  () => <ActivityIndicator color={nightColors.accent} />,
);
const TurnstileChallenge = lazyPart(() => import('./TurnstileChallenge'), 'TurnstileChallenge');
/**
 * Without a site key the captcha is not mounted at all. The setting is read once, when the module
 * loads.
 */
const TURNSTILE_ENABLED = settings.captchaSiteKey !== '';

export function LoginSteps({ login }: { login: Login }) {
  const insets = useSafeAreaInsets();
  const loginStep = useStore(login.state, (state) => state.loginStep);
  const isSigningIn = useStore(login.state, ({ activeMethod }) => activeMethod !== null);
  const { progress, reachedStep } = useStepProgress(loginStep, !useReduceMotion());
  // Requests the sign-in step's code while the welcome step is still on screen, ahead of the press
  // that needs it.
  useEffect(() => SignInStep.preload(), []);

  // Progress 1 gives the first value and 2 the second. Halfway, at 1.5, the veil has an opacity of
  // 0.275 and the sign-in step sits 12 below its final place.
  const between = (first: number, second: number) =>
    progress.interpolate({ inputRange: [1, 2], outputRange: [first, second] });

  const steps = [
    {
      step: 1,
      content: <WelcomeStep onStart={() => login.update({ loginStep: 2 })} />,
      motion: { opacity: between(1, 0), transform: [{ translateY: between(0, -18) }] },
    },
    {
      step: 2,
      content: <SignInStep login={login} />,
      motion: { opacity: between(0, 1), transform: [{ translateY: between(24, 0) }] },
    },
  ];

  // The step that isn't current takes no touches and is hidden from screen readers, even while it
  // is still visible. Going back to step 1 unmounts the captcha.
  return (
    <>
      <LoginScene isMoving={loginStep === 1 && !isSigningIn} />
      <Animated.View style={[StyleSheet.absoluteFill, styles.veil, { opacity: between(0, 0.55) }]} />
      <View style={[styles.stage, { marginTop: insets.top }]}>
        {steps
          // During the transition, both steps are drawn.
          .filter(({ step }) => step === loginStep || step === reachedStep)
          .map(({ step, content, motion }) => (
            <Animated.View
              key={step}
              aria-hidden={step !== loginStep}
              style={[StyleSheet.absoluteFill, step !== loginStep && styles.untouchable, motion]}
            >
              {content}
            </Animated.View>
          ))}
      </View>
      {TURNSTILE_ENABLED && loginStep === 2 && <TurnstileChallenge login={login} />}
    </>
  );
}

const styles = StyleSheet.create({
  veil: { backgroundColor: '#000', pointerEvents: 'none' },
  stage: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
