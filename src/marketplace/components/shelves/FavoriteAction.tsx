/*
 * Draws the heart on a card and runs the change behind it. The heart is coloured by `isFavorite`
 * alone, so it changes when the parent's record does and not by the press itself. A failed change
 * adds a note and a retry button, which goes through the same single flight as the heart.
 */
import Heart from 'lucide-react-native/icons/heart';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { getRecipesTabCopy } from '@/recipes/recipesTab.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { CardNote } from '../CardParts';

/**
 * `onToggle` gets the state before the change: `false` asks for the record to become a favourite.
 * Its promise must reject on failure, or no retry is offered.
 */
type Props = { label: string; isFavorite: boolean; onToggle: (wasFavorite: boolean) => Promise<unknown> };

/** The heart that marks a favourite. A grid reuses its cells, so pass the record's id as the `key`. */
export function FavoriteAction({ label, isFavorite, onToggle }: Props) {
  const { colors } = useTheme();
  const { isRtl } = useReadingDirection();
  const { text } = useCopy(getRecipesTabCopy);
  const { retry } = useCopy(getLibraryCopy);
  // A retry repeats the change that failed, even if the heart has changed since then.
  const [failure, setFailure] = useState<{ wasFavorite: boolean } | null>(null);
  const [isBusy, toggle] = useSingleFlight((wasFavorite: boolean) => {
    // Removes the note of an earlier failure, so it doesn't stay on while the new attempt runs.
    setFailure(null);
    return onToggle(wasFavorite).catch(() => setFailure({ wasFavorite }));
  });

  // Only the heart is laid over the card's corner. The failure note is its sibling and stays in
  // the normal layout, so it takes up room rather than covering the picture.
  return (
    <>
      <View style={[styles.corner, isRtl ? styles.left : styles.right]}>
        <IconButton
          icon={
            <Heart
              size={16}
              color={isFavorite ? colors.primary : colors.foreground}
              fill={isFavorite ? colors.primary : 'none'}
            />
          }
          size={30}
          fill="popover"
          color="primary"
          label={label}
          selected={isFavorite}
          busy={isBusy}
          switchesBack
          onPress={() => toggle(isFavorite)}
        />
      </View>
      {failure ? (
        <View style={styles.failure}>
          <CardNote role="alert">{text('favoriteUpdateFailed')}</CardNote>
          <Button variant="plain" label={retry} onPress={() => toggle(failure.wasFavorite)} />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 1, padding: 7 },
  left: { left: 1 },
  right: { right: 1 },
  failure: { paddingHorizontal: 12 },
});
