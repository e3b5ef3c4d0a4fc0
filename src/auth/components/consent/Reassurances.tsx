import Eye from 'lucide-react-native/icons/eye';
import Lock from 'lucide-react-native/icons/lock';
import ServerOff from 'lucide-react-native/icons/server-off';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { consentColors } from './consentColors';
import { useAIConsentCopy } from './useAIConsent';

const reassurances = [
  { icon: ServerOff, text: 'safe.notStored' },
  { icon: Lock, text: 'safe.encrypted' },
  { icon: Eye, text: 'safe.noTraining' },
  { icon: ShieldCheck, text: 'safe.noSale' },
] as const;

/** Says on the AI consent screen how data is protected, in two columns if the texts fit. */
export function Reassurances() {
  const copy = useAIConsentCopy();
  const reading = useReadingDirection();
  const { colors, fontScale, systemFontScale } = useTheme();
  const tint = {
    borderColor: withAlpha(colors.primary, 0.12),
    backgroundColor: withAlpha(colors.primary, 0.06),
  };
  return (
    <View style={[styles.grid, reading.row]}>
      {reassurances.map(({ icon: Icon, text }) => (
        <View key={text} style={[styles.card, tint, { minWidth: 120 * fontScale * systemFontScale }]}>
          <Icon size={18} color={colors.primary} />
          <Text size={13} lineHeight={17} weight="medium" color={consentColors.label} align="start">
            {copy.text(text)}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap', gap: 8 },
  card: {
    flexBasis: '48%',
    flexGrow: 1,
    gap: 8,
    padding: 14,
    borderRadius: 14,
    borderWidth: 1,
  },
});
