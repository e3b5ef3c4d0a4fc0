/*
 * Draws one library project as a row that opens the project's files when pressed. Without
 * `attach`, the row also offers the project's site and a menu; with it, a button for attaching
 * takes the menu's place and no site appears. The row owns the menu's visibility and the site's
 * failure, while `useOpenChat` holds the state of a new chat. The menu gets the row's own `site`,
 * `openSite` and `chat.open`, so an action started there shows its progress or failure in the row.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import ExternalLink from 'lucide-react-native/icons/external-link';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatLocaleDate, formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import type { LibraryProject } from '@/library/projects/data/libraryProjects';
import { useProjectSite } from '@/library/projects/data/projectQueries';
import type { LibraryProjectSite } from '@/library/projects/data/projectRequest';
import { openProjectFiles } from '@/library/projects/data/projectRoutes';
import { CHAT_FAILED, useOpenChat } from '@/library/projects/data/useOpenChat';
import { openWebPage } from '@/services/device/pages/webPage';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { ProjectMenu, projectIcon, siteAddress } from './ProjectMenu';

type Props = {
  project: LibraryProject;
  /**
   * The first row has no dividing line above it; the others draw one at their top edge.
   */
  first: boolean;
  /** Shows a button that attaches the project to a chat, instead of the menu. */
  attach?: { isAttached: boolean; isBusy: boolean; onAttach: () => void };
};

/** Library projects are documents and websites that were made in chats. */
export function ProjectRow({ project, first, attach }: Props) {
  const { colors } = useTheme();
  const { intlLocale } = useLocalization();
  const reading = useReadingDirection();
  const ui = useIosUiCopy(libraryProjectTexts);
  // A row for attaching doesn't show the site, so it isn't fetched.
  const site = useProjectSite(attach ? { ...project, site: null } : project);
  // The menu starts the chat, but the row shows its state: while `isOpening`, a spinner replaces
  // the icon and the main area can't be pressed, and `hasFailed` puts a message below the row.
  const chat = useOpenChat(project);
  const [isMenuOpen, setMenuOpen] = useState(false);
  // Set again after each attempt to open the site, so a later success removes the message.
  const [hasSiteFailed, setSiteFailed] = useState(false);

  // The fallback is only for display and for the files screen and menu, which get `title`. The
  // project itself keeps its null, so the rename dialog starts with an empty field instead of this
  // text.
  const title = project.title ?? ui('Untitled project');
  // Adds the title to the action, as in "Visit site: Regatta", because a screen reader would
  // otherwise read out the same button names for row after row.
  const labelFor = (
    action: 'Open project' | 'Preview files' | 'Visit site' | 'More options' | 'Attach' | 'Attached',
  ) => `${ui(action)}: ${title}`;
  // Exactly 1 takes the singular, so an empty project reads "0 files". The number is formatted for
  // the locale before it goes into the translated text.
  const files = ui(project.file_count === 1 ? '{{p0}} file' : '{{p0}} files', {
    p0: formatLocaleNumber(intlLocale, project.file_count),
  });
  // When attaching, the hint takes the place of the date. If the detail turns out empty,
  // `filter(Boolean)` below drops it, so the line ends after the file count without a stray dot.
  const detail = attach ? ui('Tap to preview files') : formatLocaleDate(intlLocale, project.updated_at);
  // Failure can arrive as a false result or as a rejection. The `catch` turns the second into the
  // first, so both set the same flag, and the button, which doesn't wait for the promise, leaves
  // no rejection unhandled.
  const openSite = async ({ url }: LibraryProjectSite) =>
    setSiteFailed(!(await openWebPage(url).catch(() => false)));
  // Serves as both the visible and the spoken label. Without `attach` the value is unused, since
  // the button isn't drawn.
  const attachLabel = attach?.isAttached ? 'Attached' : 'Attach';

  // An attached project's button is disabled but keeps full opacity, because it shows a finished
  // state; a busy one fades to 0.5. There is room for one message below the row, and a failed chat
  // takes precedence over a failed site.
  return (
    <View style={!first && [styles.divided, { borderColor: colors.border }]}>
      <Row style={styles.row}>
        <Pressable
          accessibilityLabel={labelFor(attach ? 'Preview files' : 'Open project')}
          disabled={chat.isOpening}
          // "entry" is the project's main file.
          onPress={() =>
            openProjectFiles({ projectId: project.id, title, ...(!attach && { open: 'entry' }) })
          }
          style={[styles.main, reading.row]}
        >
          <View style={[styles.icon, { backgroundColor: colors.accentSoft }]}>
            {chat.isOpening ? (
              <ActivityIndicator color={colors.primary} />
            ) : (
              <Icon source={projectIcon(project.profile)} size={18} color="primary" />
            )}
          </View>
          <View style={styles.texts}>
            <Text weight="medium" align="start" numberOfLines={2}>
              {title}
            </Text>
            <Text size={12} color="mutedForeground" align="start">
              {[files, detail].filter(Boolean).join(' · ')}
            </Text>
            {site ? (
              <Row gap={6}>
                <Dot color={colors.success} />
                <Text size={12} color="mutedForeground" align="start" numberOfLines={1} style={styles.texts}>
                  {siteAddress(site)}
                </Text>
              </Row>
            ) : null}
          </View>
        </Pressable>
        {site ? (
          <IconButton
            icon={ExternalLink}
            iconSize={18}
            color="mutedForeground"
            label={labelFor('Visit site')}
            onPress={() => openSite(site)}
          />
        ) : null}
        {attach ? (
          <Button
            size="small"
            pill
            variant={attach.isAttached ? 'secondary' : 'outline'}
            fill={attach.isAttached ? withAlpha(colors.foreground, 0.06) : undefined}
            label={ui(attachLabel)}
            accessibilityLabel={labelFor(attachLabel)}
            disabled={attach.isBusy || attach.isAttached}
            disabledOpacity={attach.isAttached ? 1 : 0.5}
            onPress={attach.onAttach}
            style={styles.attach}
          />
        ) : (
          <IconButton
            icon={Ellipsis}
            color="mutedForeground"
            label={labelFor('More options')}
            onPress={() => setMenuOpen(true)}
          />
        )}
      </Row>
      {chat.hasFailed || hasSiteFailed ? (
        <Text role="alert" size={12} color="destructive" align="start" style={styles.error}>
          {ui(chat.hasFailed ? CHAT_FAILED : 'The site could not be opened. Please retry.')}
        </Text>
      ) : null}
      {attach ? null : (
        <ProjectMenu
          visible={isMenuOpen}
          onClose={() => setMenuOpen(false)}
          project={project}
          title={title}
          site={site}
          onVisit={openSite}
          onNewChat={chat.open}
        />
      )}
    </View>
  );
}

/**
 * `main` takes the width that the buttons leave. `texts` serves twice: for the column beside the
 * icon and for the site's address, which must be able to shrink to one line. The attach button's
 * margin of 8 and the row's padding of 4 add up to 12, the same distance from the edge as the icon
 * has on the other side.
 */
const styles = StyleSheet.create({
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  row: { paddingEnd: 4 },
  main: { flex: 1, alignItems: 'center', gap: 12, padding: 12 },
  icon: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  attach: { marginEnd: 8 },
  error: { paddingHorizontal: 12, paddingBottom: 10 },
});
