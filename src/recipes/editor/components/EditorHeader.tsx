/*
 * Draws the bar at the top of the recipe editor: a one-line title between two side slots. Each
 * slot holds its button only if the matching handler was passed, so the caller chooses between
 * back, close, both or neither. The title also goes to `useScreenName`, so the bar and the
 * screen's name come from the same text.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { centredColumn } from '@/ui/centredColumn';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { useScreenName } from '@/ui/hooks/useScreenName';
import { Row } from '@/ui/Row';

type EditorHeaderProps = { title: string; onBack?: () => void; onClose?: () => void };

export function EditorHeader({ title, onBack, onClose }: EditorHeaderProps) {
  const { t } = useLocalization();
  const { isRtl } = useReadingDirection();
  useScreenName(title);
  return (
    <Row style={[centredColumn, styles.header]}>
      <View style={styles.side}>
        {onBack && (
          <IconButton
            icon={isRtl ? ChevronRight : ChevronLeft}
            iconSize={24}
            label={t('actions.back')}
            onPress={onBack}
          />
        )}
      </View>
      <Text
        role="heading"
        aria-level={1}
        size={17}
        weight="semiBold"
        align="center"
        numberOfLines={1}
        style={styles.title}
      >
        {title}
      </Text>
      <View style={styles.side}>
        {onClose && <IconButton icon={X} iconSize={22} label={t('actions.close')} onPress={onClose} />}
      </View>
    </Row>
  );
}

/**
 * `side` has a fixed width and both slots are rendered even when empty. Without that, the title,
 * which takes the remaining width, would move off centre whenever just one button is shown.
 */
const styles = StyleSheet.create({
  header: { minHeight: 52, paddingHorizontal: 8 },
  side: { width: 44 },
  title: { flex: 1 },
});
