import type { PropsWithChildren, ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Actor } from '@/contexts/data/collaboration';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { initials } from '@/contexts/data/contextLabels';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Avatar } from '@/ui/controls/Avatar';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { Row } from '@/ui/Row';

type ReadFailureProps = {
  message: string;
  description?: string;
  busy: boolean;
  onRetry: () => void;
  variant?: 'inline' | 'screen';
};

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
  /** Before and after the label. */
  icon?: ReactNode;
  trailing?: ReactNode;
}>;

export const Section = ({ label, icon, trailing, children }: SectionProps) => (
  <View style={styles.section}>
    <Row gap={6}>
      {icon}
      <View style={styles.fill}>
        <SectionLabel label={label} />
      </View>
      {trailing}
    </Row>
    {children}
  </View>
);

export function SectionLabel({ label, count }: { label: string; count?: number }) {
  const { formatNumber } = useLocalization();
  return (
    <Text
      role="heading"
      size={11}
      weight="semiBold"
      color="mutedForeground"
      align="start"
      style={styles.label}
    >
      {label}
      {count === undefined ? null : <Text color="primary">{`  ${formatNumber(count)}`}</Text>}
    </Text>
  );
}

/** A card whose rows have a hairline between them. */
export function RowsCard({ rows }: { rows: ReactElement[] }) {
  const { colors } = useTheme();
  return (
    <Card style={styles.rows}>
      {rows.map((row, index) => (
        <View key={row.key} style={index > 0 && [styles.divided, { borderColor: colors.border }]}>
          {row}
        </View>
      ))}
    </Card>
  );
}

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
  label: { textTransform: 'uppercase' },
  rows: { gap: 0, padding: 0 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
});
