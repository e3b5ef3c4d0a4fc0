import ArrowUp from 'lucide-react-native/icons/arrow-up';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { TextInput } from '@/ui/controls/TextInput';
import { Row } from '@/ui/Row';

type Props = { visible: boolean; canSend: boolean; onSend: (text: string) => void; onClose: () => void };

/** Types into the call. Its text waits until there is one, also while it is hidden. */
export function OverlayComposer({ visible, canSend, onSend, onClose }: Props) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { live } = useCopy(getIosSurfaceLabelsCopy);
  const [text, setText] = useState('');
  const message = canSend && text.trim();
  if (!visible) return null;

  return (
    <Row
      gap={8}
      align="flex-end"
      style={[styles.row, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}
    >
      <TextInput
        multiline
        grows
        ringless
        autoFocus
        value={text}
        onChangeText={setText}
        placeholder={live.typeMessagePlaceholder}
        accessibilityLabel={live.messageToAssistant}
        style={styles.field}
      />
      <IconButton
        icon={X}
        label={live.closeComposer}
        size={34}
        iconSize={18}
        color="mutedForeground"
        hitSlop={10}
        onPress={() => {
          setText('');
          onClose();
        }}
      />
      <IconButton
        icon={ArrowUp}
        label={t('chat.sendMessage')}
        size={34}
        iconSize={18}
        fill={message ? 'primary' : 'muted'}
        color={message ? 'primaryForeground' : 'mutedForeground'}
        disabled={!message}
        disabledOpacity={1}
        haptic="lightImpact"
        onPress={() => {
          if (!message) return;
          onSend(message);
          setText('');
        }}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 50,
    marginTop: 14,
    marginHorizontal: 20,
    padding: 7,
    paddingStart: 18,
    borderRadius: 25,
    borderWidth: 1,
  },
  field: { flex: 1, alignSelf: 'center', minHeight: 22, maxHeight: 92, paddingVertical: 0 },
});
