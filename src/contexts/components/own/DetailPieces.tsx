/*
 * Small building blocks for the panels of a context's workspace: a read error with a retry, a
 * labelled section, its heading and a person's avatar. They hold no state and load no context
 * data; what they show comes in as props, apart from localized texts and number formats.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Actor } from '@/contexts/data/collaboration';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { initials } from '@/contexts/data/contextLabels';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Avatar } from '@/ui/controls/Avatar';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { Row } from '@/ui/Row';

type ReadFailureProps = {
  message: string;
  error?: unknown;
  description?: string;
  busy: boolean;
  /** Omit this if a retry can't help. */
  onRetry?: () => void;
  variant?: 'inline' | 'screen';
};

/**
 * Renames `message` and `busy` to what `ErrorState` expects and passes the other props through
 * untouched. The visible label changes during a retry, but the accessibility label stays the same,
 * so the button keeps its name for screen readers.
 */
export function ReadFailure({ message, busy, ...failure }: ReadFailureProps) {
  const { text } = useCopy(getContextDetailCopy);
  return (
    <ErrorState
      {...failure}
      title={message}
      retrying={busy}
      retryLabel={text(busy ? 'preview.loading' : 'action.retry')}
      retryAccessibilityLabel={text('action.retry')}
    />
  );
}

type SectionProps = PropsWithChildren<{
  label: string;
  icon?: ReactNode;
  trailing?: ReactNode;
}>;

/**
 * The heading's wrapper takes up the free width, which pushes `trailing` to the far edge.
 */
export const Section = ({ label, icon, trailing, children }: SectionProps) => (
  <View style={styles.section}>
    <Row gap={6}>
      {icon}
      <View style={styles.fill}>
        <SectionHeading label={label} />
      </View>
      {trailing}
    </Row>
    {children}
  </View>
);

/**
 * Only an undefined `count` is left out; a count of 0 is shown as a number.
 */
export function SectionHeading({ label, count }: { label: string; count?: number }) {
  const { formatNumber } = useLocalization();
  return (
    <SectionLabel role="heading" style={styles.heading}>
      {label}
      {count === undefined ? null : <Text color="primary">{`  ${formatNumber(count)}`}</Text>}
    </SectionLabel>
  );
}

/**
 * `actor.name` may be missing, so `initials` has to cope with that.
 */
export const ActorAvatar = ({ actor, size = 28 }: { actor: Actor; size?: number }) => (
  <Avatar
    uri={actor.avatarUrl}
    initials={initials(actor.name)}
    size={size}
    fill="muted"
    color="mutedForeground"
  />
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  section: { gap: 8, paddingTop: 8 },
  heading: { letterSpacing: 0 },
});
