/*
 * Draws the small parts that cards share: notes, facts with an icon, an author line and a cover
 * picture. `CardAuthor` builds on `CardMeta`, which builds on `CardNote`, so they share one text
 * style. `CardCover` only picks a key, and `Cover` does the work: it tries the small picture, then
 * the full one, then shows the fallback. It forgets its failures when the connection returns or a
 * list is refreshed.
 */
import User from 'lucide-react-native/icons/user';
import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { onBackOnline } from '@/services/useNetworkStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text, type TextProps } from '@/ui/controls/Text';
import { refreshCount } from '@/ui/list/useRefresh';
import { Row } from '@/ui/Row';

export const NOTE_LINE_HEIGHT = 16;

/**
 * `text` is spread last, so a caller can override each default, such as the colour.
 */
export const CardNote = (text: TextProps) => (
  <Text size={12} lineHeight={NOTE_LINE_HEIGHT} color="mutedForeground" align="start" {...text} />
);

export const CardMeta = ({ icon, label }: { icon?: IconSource; label: string }) => (
  <Row gap={5} style={styles.meta}>
    {icon ? (
      <View>
        <Icon source={icon} size={13} color="mutedForeground" />
      </View>
    ) : null}
    <CardNote style={styles.shrinks}>{label}</CardNote>
  </Row>
);

/**
 * With the address as its `key`, the avatar starts afresh for another picture and keeps no state
 * from the last one.
 */
export const CardAuthor = ({ name, avatar }: { name: string; avatar?: string | null }) => (
  <CardMeta
    icon={
      avatar ? (
        <Avatar key={avatar} uri={avatar} icon={User} size={22} fill="inputSurface" color="mutedForeground" />
      ) : (
        <Icon source={User} size={14} color="mutedForeground" />
      )
    }
    label={name}
  />
);

export type CardCoverProps = {
  id: string;
  uri?: string | null;
  /** Shown if `uri` can't be loaded. */
  originalUri?: string | null;
  /** 16:9 instead of 4:3. */
  wide?: boolean;
  fallback: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A grid reuses its cells, so the `key` makes each record try its own pictures. */
export function CardCover(cover: CardCoverProps) {
  const { accountKey } = useProtectedMedia();
  // The account is part of the key too, so a picture that failed for one account is tried again
  // for the next.
  return <Cover key={`${accountKey} ${cover.id} ${cover.uri} ${cover.originalUri}`} {...cover} />;
}

function Cover({ id, uri, originalUri, wide, fallback, style }: CardCoverProps) {
  const { colors } = useTheme();
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [failed, setFailed] = useState<string[]>([]);
  useEffect(() => onBackOnline(() => setFailed([])), []);
  useEffect(() => refreshCount.subscribe(() => setFailed([])), []);
  // Missing addresses are skipped. Once `uri` has failed, `failed` is `[uri]` and `originalUri` is
  // next; if both are the same address, one failure rules out both.
  const shown = [uri, originalUri].find((candidate) => candidate && !failed.includes(candidate));
  // Without a source, the fallback is shown but the address doesn't count as failed, so a later
  // render can still load it.
  const source = shown ? sourceFor(shown) : null;

  return (
    <View
      aria-hidden
      style={[
        styles.cover,
        { aspectRatio: wide ? 16 / 9 : 4 / 3, backgroundColor: colors.inputSurface },
        style,
      ]}
    >
      {shown && source ? (
        <RemoteImage
          key={shown}
          source={source}
          fit="cover"
          fadeMs={150}
          recyclingKey={`${accountKey} ${id} ${shown}`}
          cachePolicy={cachePolicyFor(shown)}
          onError={() => setFailed([...failed, shown])}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  meta: { maxWidth: '100%' },
  shrinks: { flexShrink: 1 },
  cover: { width: '100%', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
