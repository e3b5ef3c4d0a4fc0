/*
 * Draws a small pill that says a recipe is selected and that sending the message comes next, with
 * a line below it saying that more context is optional. It takes no props and keeps no state.
 * Nothing in it can be pressed: the send icon is only a hint.
 */
import Send from 'lucide-react-native/icons/send';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/** Fills an empty conversation while a recipe is waiting to be sent. */
export function RecipePreSendState() {
  const { colors } = useTheme();
  const { t } = useLocalization();
  return (
    <View style={styles.page}>
      <Row gap={6} style={[styles.pill, { backgroundColor: colors.card, borderColor: colors.border }]}>
        <Sparkles size={14} color={colors.primary} />
        <Text size={13} weight="medium">{`${t('sidebar.recipe')} · ${t('composerTools.selected')}`}</Text>
        <View style={[styles.dot, { backgroundColor: colors.mutedForeground }]} />
        <Send size={13} color={colors.mutedForeground} />
        <Text size={13} color="mutedForeground">
          {t('chat.sendMessage')}
        </Text>
      </Row>
      <Text size={12} color="mutedForeground" align="center">
        {t('chat.addContextOptionalPlaceholder')}
      </Text>
    </View>
  );
}

/**
 * `flex-end` puts the content at the bottom of the free space. The pill wraps, so that long
 * translations go on to a second line instead of running off the screen.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 8, padding: 16 },
  pill: {
    flexWrap: 'wrap',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
  },
  dot: { width: 3, height: 3, marginHorizontal: 2, borderRadius: 2 },
});
