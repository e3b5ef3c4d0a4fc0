/*
 * Draws a side-scrolling strip with one pill for each open document, and keeps the active one in
 * view. The list, the active id and the ids of new tabs come from the parent, which also carries
 * out switching and closing, so nothing is stored here. Scrolling follows layout events: every
 * pill's wrapper reports its position, but only the active one's moves the strip. A tab is closed
 * by the button on the active pill, or by a long press on any pill, which asks first.
 */
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { artifactIcons } from '@/canvas/components/artifactIcons';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { lookUp } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { SideScroll } from '@/ui/SideScroll';

/** In pixels. */
const VISIBLE_PREVIOUS_TAB = 40;
/**
 * Applies to the visible title only; the accessibility label and the alert get the full one. The
 * `title` style limits the width as well, so wide letters may be cut even earlier.
 */
const LONGEST_TITLE = 15;

/**
 * `CanvasTabBar` collects these with a rest parameter and spreads them onto each `Tab`, so an
 * action added here reaches the tabs without further changes.
 */
type Actions = { onSwitchTab: (tabId: string) => void; onCloseTab: (tabId: string) => void };

/**
 * Shows the open documents, if there are several. A dot marks those that couldn't come to the front because the user
 * was writing in another one (`newTabIds`).
 */
export function CanvasTabBar({
  tabs,
  activeTabId,
  newTabIds,
  ...actions
}: Actions & { tabs: CanvasTab[]; activeTabId: string | null; newTabIds: string[] }) {
  const { colors } = useTheme();
  // Null while there are fewer than two tabs, as the strip isn't rendered then.
  const row = useRef<ScrollView>(null);

  // A tab's size changes when it becomes the active one, as it then has a close button.
  const showActive = (tabId: string, x: number) => {
    // Leaves a piece of the preceding tab visible, as a hint that there is more to that side. A
    // tab at 200 scrolls to 160; one at 12 would give -28, which is held at 0.
    if (tabId === activeTabId) row.current?.scrollTo({ x: Math.max(0, x - VISIBLE_PREVIOUS_TAB) });
  };

  // Must stay below the hooks: the number of tabs can change between renders, but React needs the
  // same hooks in each.
  if (tabs.length < 2) return null;
  return (
    <View style={[styles.bar, { borderColor: colors.border }]}>
      <SideScroll ref={row} contentContainerStyle={styles.tabs}>
        {tabs.map((tab) => (
          <View key={tab.id} onLayout={({ nativeEvent }) => showActive(tab.id, nativeEvent.layout.x)}>
            <Tab
              id={tab.id}
              title={tab.title}
              type={tab.type}
              isActive={tab.id === activeTabId}
              isNew={newTabIds.includes(tab.id)}
              {...actions}
            />
          </View>
        ))}
      </SideScroll>
    </View>
  );
}

type TabProps = Actions & Pick<CanvasTab, 'id' | 'title' | 'type'> & { isActive: boolean; isNew: boolean };

function Tab({ id, title, type, isActive, isNew, onSwitchTab, onCloseTab }: TabProps) {
  const { colors } = useTheme();
  const { closeTab, cancel } = useCopy(getIosSecondarySurfacesCopy).canvas;
  const { newTab } = useCopy(getCanvasToolbarCopy);
  const color = isActive ? 'primary' : 'mutedForeground';
  // The inactive pill has a transparent border instead of none, so that both looks take up the
  // same space and the row doesn't jump on a switch.
  const look = isActive
    ? { backgroundColor: withAlpha(colors.primary, 0.12), borderColor: withAlpha(colors.primary, 0.3) }
    : { backgroundColor: colors.muted, borderColor: 'transparent' };

  // Inactive tabs have no close button, so this is how to close one without switching to it. Only
  // the destructive choice calls `onCloseTab`; cancelling does nothing.
  const offerToClose = () => {
    haptics.mediumImpact();
    showAlert(title, undefined, [
      { text: closeTab, style: 'destructive', onPress: () => onCloseTab(id) },
      { text: cancel, style: 'cancel' },
    ]);
  };

  // The pill is a plain view around two separate targets, so pressing the close button doesn't
  // also press the tab. A type without an icon of its own gets the one for code. The dot has no
  // text, so the label carries its meaning instead: “Tides, new”.
  return (
    <View style={[styles.pill, look]}>
      {/* A `tablist` may only contain tabs, so each tab has its own, without the close button. */}
      <View role="tablist">
        <Pressable
          role="tab"
          accessibilityLabel={isNew ? newTab(title) : title}
          selected={isActive}
          haptic="selection"
          onPress={() => onSwitchTab(id)}
          onLongPress={offerToClose}
          style={[styles.tab, isActive && styles.beforeClose]}
        >
          <Icon source={lookUp(artifactIcons, type) ?? artifactIcons.code} size={12} color={color} />
          <Text
            size={12}
            weight={isActive ? 'semiBold' : undefined}
            color={color}
            numberOfLines={1}
            style={styles.title}
          >
            {shorten(title, LONGEST_TITLE)}
          </Text>
          {isNew && <Dot color={colors.primary} />}
        </Pressable>
      </View>
      {isActive && (
        <IconButton
          icon={X}
          size={24}
          iconSize={10}
          color="mutedForeground"
          label={`${closeTab}: ${title}`}
          haptic="lightImpact"
          onPress={() => onCloseTab(id)}
          style={styles.close}
        />
      )}
    </View>
  );
}

/**
 * `beforeClose` removes the tab's end padding, as `paddingEnd` wins over `paddingHorizontal`. The
 * close button then sits right after the title.
 */
const styles = StyleSheet.create({
  bar: { borderBottomWidth: 0.5 },
  tabs: { gap: 6, paddingHorizontal: 12, paddingVertical: 6 },
  pill: { flexDirection: 'row', alignItems: 'center', borderRadius: 8, borderWidth: 1 },
  tab: { flexDirection: 'row', alignItems: 'center', gap: 5, paddingHorizontal: 10, paddingVertical: 6 },
  title: { maxWidth: 100 },
  beforeClose: { paddingEnd: 0 },
  close: { marginEnd: 2 },
});
