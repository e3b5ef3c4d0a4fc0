/*
 * Closes the settings with a wrapping row of legal links and a line that gives the app's version.
 * The links open through the same helper as the legal line of the sign-in code.
 */
import { StyleSheet, View } from 'react-native';
import { openLegalPage } from '@/auth/components/LegalLine';
import { useCopy } from '@/i18n/useCopy';
import { buildInfo } from '@/services/device/system/buildInfo';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getSettingsCopy } from '../settings.copy';

/**
 * Each pair holds a copy key and the page to open. The copy key also serves as the React key, so
 * it must be unique, while a page may occur more than once, as "terms" does.
 */
const LINKS = [
  ['settings.termsOfService', 'terms'],
  ['settings.privacyPolicy', 'privacy'],
  ['sidebar.eula', 'terms'],
] as const;

export function SettingsFooter() {
  const { text } = useCopy(getSettingsCopy);
  // The dash stands in only for an undefined version. Version "2.1.0" with build "57" gives "2.1.0
  // (57)", and without a build number just "2.1.0".
  const { version = '—', buildNumber } = buildInfo;
  return (
    <View style={styles.footer}>
      <Row style={styles.links}>
        {LINKS.map(([key, page]) => (
          <Pressable
            key={key}
            role="link"
            accessibilityLabel={text(key)}
            onPress={() => openLegalPage(page)}
            style={styles.link}
          >
            <Text size={12} color="mutedForeground">
              {text(key)}
            </Text>
          </Pressable>
        ))}
      </Row>
      <Text size={11} color="mutedForeground" align="center">
        {text('sidebar.version', { version: buildNumber ? `${version} (${buildNumber})` : version })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { paddingTop: 8 },
  links: { flexWrap: 'wrap', justifyContent: 'center' },
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 8 },
});
