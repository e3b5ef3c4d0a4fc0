/*
 * Picks the content of the sign-in card from the store's form: the providers, the email form or a
 * notice about an email. The heading, error, status and legal line surround it in each case.
 * Heading, ErrorRow and StatusLine read their own part of the store, so the card passes them
 * nothing but the login.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import type { Login } from '../stores/login';
import { EmailForm } from './EmailForm';
import { EmailNoticeCard } from './EmailNoticeCard';
import { ErrorRow } from './ErrorRow';
import { LegalLine } from './LegalLine';
import { nightColors } from './nightColors';
import { ProviderSection } from './ProviderSection';
import { useLoginCopy } from './useLoginCopy';

export function SignInCard({ login }: { login: Login }) {
  const form = useStore(login.state, (state) => state.form);
  // When the content changes, the pressed button disappears, and the card takes its keyboard focus.
  const focus = useKeepFocusInside(form);
  // An 'sso' form also lands in the first branch, because ProviderSection draws that form itself.
  // The key on EmailForm makes a change of mode mount a new form, which drops any local state of
  // the old one.
  return (
    <View {...focus} style={styles.card}>
      <Heading login={login} />
      <ErrorRow login={login} />
      {form.kind !== 'email' ? (
        <ProviderSection login={login} />
      ) : form.notice ? (
        <EmailNoticeCard login={login} notice={form.notice} />
      ) : (
        <EmailForm key={form.mode} login={login} mode={form.mode} />
      )}
      <StatusLine login={login} />
      <LegalLine />
    </View>
  );
}

function Heading({ login }: { login: Login }) {
  const { text } = useLoginCopy();
  const form = useStore(login.state, (state) => state.form);
  // The mode completes the copy keys, so 'signin' reads email.title.signin. Null, for the
  // providers and SSO, selects the general texts. A notice leaves the heading of its mode in
  // place.
  const mode = form.kind === 'email' ? form.mode : null;
  return (
    <View style={styles.heading}>
      <Text role="heading" size={32} lineHeight={38} weight="serif" color={nightColors.ink} align="center">
        {text(mode ? `email.title.${mode}` : 'auth.title')}
      </Text>
      <Text lineHeight={21} color={nightColors.quietInk} align="center">
        {text(mode ? `email.subtitle.${mode}` : 'auth.subtitle')}
      </Text>
    </View>
  );
}

/** Shows what is happening or what to do, unless an error or the email notice already says so. */
function StatusLine({ login }: { login: Login }) {
  const copy = useLoginCopy();
  const statusLine = useStore(login.state, (state) => {
    // A notice replaces the status line only once its sent value is set. Until then the status
    // still shows beside it.
    const isShownElsewhere = state.errorLine || (state.form.kind === 'email' && state.form.notice?.sent);
    return isShownElsewhere ? null : state.statusLine;
  });
  // A polite message waits until the screen reader has finished speaking, whereas the error in
  // ErrorRow interrupts it.
  return statusLine ? (
    <Text
      role="status"
      aria-live="polite"
      size={14}
      lineHeight={20}
      color={nightColors.quietInk}
      align="center"
    >
      {statusLine(copy)}
    </Text>
  ) : null;
}

const styles = StyleSheet.create({
  card: {
    gap: 18,
    padding: 20,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: nightColors.line,
    backgroundColor: nightColors.card,
    boxShadow: '0 24px 60px rgba(0, 0, 0, 0.45)',
  },
  heading: { gap: 4 },
});
