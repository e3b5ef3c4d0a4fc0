import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

export const CardMeta = ({ icon, label }: { icon?: IconSource; label: string }) => (
  <Row gap={5}>
    {icon ? <Icon source={icon} size={14} color="mutedForeground" /> : null}
    <Text size={13} color="mutedForeground" numberOfLines={1}>
      {label}
    </Text>
  </Row>
);

export const CardAuthor = ({ name, avatar }: { name: string; avatar?: string | null }) => (
  <CardMeta icon={<Avatar uri={avatar} size={24} />} label={name} />
);

type CardCoverProps = { id: string; uri: string; wide?: boolean; fallback: ReactNode };

export function CardCover({ id, uri, wide, fallback }: CardCoverProps) {
  const { colors } = useTheme();
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [failed, setFailed] = useState<string>();
  const key = `${accountKey} ${id} ${uri}`;
  const source = failed === key ? null : sourceFor(uri);

  return (
    <View
      aria-hidden
      style={[styles.cover, { aspectRatio: wide ? 16 / 9 : 4 / 3, backgroundColor: colors.muted }]}
    >
      {source ? (
        <RemoteImage
          key={key}
          source={source}
          fit="cover"
          cachePolicy={cachePolicyFor(uri)}
          onError={() => setFailed(key)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { alignItems: 'center', justifyContent: 'center', borderRadius: 16, overflow: 'hidden' },
});
