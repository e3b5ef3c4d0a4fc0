/*
 * Draws a titled box with a link on one line and a button that copies it. It keeps no state of its
 * own: the parent copies in `onCopy` and tells through `isCopied` how long the button shows the
 * check mark and the "copied" label.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

/**
 * In milliseconds. `RecipeShareSheet` and `useRecipeSharing` both pass it to `useClipboard`, so
 * that the check mark lasts equally long in both sheets.
 */
export const COPIED_MS = 1800;

type RecipeLinkBoxProps = { title: string; url: string; isCopied: boolean; onCopy: () => void };

export function RecipeLinkBox({ title, url, isCopied, onCopy }: RecipeLinkBoxProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  return (
    <View style={styles.section}>
      <SectionLabel>{title}</SectionLabel>
      <Row
        gap={10}
        style={[styles.box, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}
      >
        <Text size={13} color="mutedForeground" numberOfLines={1} ellipsizeMode="middle" style={styles.link}>
          {url}
        </Text>
        <Button
          size="small"
          icon={isCopied ? Check : Copy}
          label={text(isCopied ? 'action.copied' : 'action.copy')}
          onPress={onCopy}
        />
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  box: { padding: 6, paddingStart: 14, borderRadius: 14, borderWidth: StyleSheet.hairlineWidth },
  link: { flex: 1 },
});
