import { StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import type { Login } from '../stores/login';
import { EmailForm } from './EmailForm';
import { EmailNoticeCard } from './EmailNoticeCard';
import { ErrorRow } from './ErrorRow';
import { LegalLine } from './LegalLine';
import { night } from './nightColors';
import { ProviderSection } from './ProviderSection';
import { useLoginCopy } from './useLoginCopy';

export function SignInCard({ login }: { login: Login }) {
  const form = useStore(login.state, (state) => state.form);
  return (
    <View style={styles.card}>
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
  const { fontFamily } = useTheme();
  const typography = useSurfaceTypography(textStyles);
  const form = useStore(login.state, (state) => state.form);
  const mode = form.kind === 'email' ? form.mode : null;
  const isWaitingForMail = form.kind === 'email' && form.notice !== null;
  return (
    <View style={styles.heading}>
      <DynamicText role="heading" style={[typography.title, { fontFamily: fontFamily.serif }]}>
        {text(mode ? `email.title.${mode}` : 'auth.title')}
      </DynamicText>
      {!isWaitingForMail && (
        <DynamicText style={typography.subtitle}>
          {text(mode ? `email.subtitle.${mode}` : 'auth.subtitle')}
        </DynamicText>
      )}
    </View>
  );
}

/** Says what goes on, unless an error or the notice of a mail says it already. */
function StatusLine({ login }: { login: Login }) {
  const copy = useLoginCopy();
  const typography = useSurfaceTypography(textStyles);
  const statusLine = useStore(login.state, (state) => {
    const isSaid = state.errorLine || (state.form.kind === 'email' && state.form.notice?.sent);
    return isSaid ? null : state.statusLine;
  });
  return statusLine ? (
    <DynamicText role="status" aria-live="polite" style={typography.status}>
      {statusLine(copy)}
    </DynamicText>
  ) : null;
}

const textStyles = {
  title: { fontSize: 32, lineHeight: 38, textAlign: 'center', color: night.ink },
  subtitle: { fontSize: 15, lineHeight: 21, textAlign: 'center', color: night.quietInk },
  status: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: night.quietInk },
} as const;

const styles = StyleSheet.create({
  card: {
    gap: 18,
    padding: 20,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: night.line,
    backgroundColor: night.card,
    boxShadow: '0 24px 60px rgba(0, 0, 0, 0.45)',
  },
  heading: { gap: 4 },
});
