/*
 * Draws a small round portrait, and nothing at all when there is no URL or the picture has failed
 * to load. With `onLongPress` it acts as a button for the message's actions, and without it as a
 * plain picture.
 */
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';

type AIMessageHeaderProps = {
  personaAvatarUrl?: string | null;
  personaAccent?: string | null;
  /**
   * Also decides the role, the label and whether the portrait is disabled, so that screen readers
   * don't announce a button that does nothing.
   */
  onLongPress?: () => void;
};

/** The portrait of a persona (a voice with a character) above what it says in a call, until that is stored. */
export function AIMessageHeader({ personaAvatarUrl, personaAccent, onLongPress }: AIMessageHeaderProps) {
  const { colors } = useTheme();
  const copy = useCopy(getIosSurfaceLabelsCopy);
  // Set by the image's `onError`, so that a broken portrait leaves no empty ring above the
  // message.
  const [hasFailed, setHasFailed] = useState(false);
  if (!personaAvatarUrl || hasFailed) return null;

  return (
    <Pressable
      role={onLongPress ? 'button' : 'none'}
      accessibilityLabel={onLongPress && copy.chat.messageActions}
      disabled={!onLongPress}
      delayLongPress={400}
      onLongPress={onLongPress}
      feedback="none"
      disabledOpacity={1}
      style={styles.header}
    >
      <Image
        source={{ uri: personaAvatarUrl }}
        alt=""
        onError={() => setHasFailed(true)}
        style={[styles.portrait, { borderColor: withAlpha(personaAccent, 0.5, colors.primary) }]}
      />
    </Pressable>
  );
}

/**
 * The radius is half of the 16 by 16 size, which makes the portrait a circle, so change them
 * together.
 */
const styles = StyleSheet.create({
  header: { alignSelf: 'flex-start' },
  portrait: { width: 16, height: 16, borderRadius: 8, borderWidth: 1 },
});
