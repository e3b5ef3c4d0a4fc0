/*
 * Shows the picture of a recipe's workflow in a section of its own, or nothing if the recipe has
 * no URL for one. The picture starts in a 16:9 box that takes on its real proportions after
 * loading. If loading fails, a retry button replaces it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { ProtectedImage } from '@/media/components/ProtectedImage';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import type { RecipeRecord } from '../data/recipeRecord';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

/** A picture of the recipe's steps. */
export const RecipeWorkflowFlow = ({
  recipe: { workflow_image_url: uri, title },
}: {
  recipe: RecipeRecord;
}) => (uri ? <WorkflowImage key={uri} uri={uri} title={title} /> : null);

/**
 * The URL is also this component's `key`, so a new picture starts afresh, without the error or
 * proportions of the last one.
 */
function WorkflowImage({ uri, title }: { uri: string; title: string }) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  // Setting this unmounts the image. Retrying only clears it again, which mounts a new image that
  // starts loading from the beginning.
  const [hasFailed, setFailed] = useState(false);
  // A picture of 1200 by 800 changes this to 1.5. Sizes of 0 are ignored, since they would give a
  // ratio of 0, `Infinity` or `NaN`.
  const [aspectRatio, setAspectRatio] = useState(16 / 9);

  return (
    <View style={styles.section}>
      <SectionLabel>{text('section.workflow')}</SectionLabel>
      {hasFailed ? (
        <Button variant="plain" label={t('actions.retry')} onPress={() => setFailed(false)} />
      ) : (
        <ProtectedImage
          uri={uri}
          alt={text('workflow.alt', { title })}
          fit="contain"
          onLoad={({ width, height }) => width > 0 && height > 0 && setAspectRatio(width / height)}
          onError={() => setFailed(true)}
          style={[styles.image, { aspectRatio, backgroundColor: colors.inputSurface }]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  image: { width: '100%', borderRadius: 14, overflow: 'hidden' },
});
