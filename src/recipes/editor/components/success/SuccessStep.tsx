/*
 * Ends the editor with a confirmation: a headline that depends on the visibility, the preview
 * card, the next actions and confetti. The actions derive everything from the saved recipe: its
 * slug and id give the link, its visibility decides which ways of sharing are offered, and its
 * variables and contexts decide whether trying it opens the recipe's screen or a chat. Feedback
 * after copying is temporary and kept in two separate flags, one for the link and one for the
 * share tile.
 */
import { router } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Library from 'lucide-react-native/icons/library';
import Link from 'lucide-react-native/icons/link';
import Play from 'lucide-react-native/icons/play';
import Share2 from 'lucide-react-native/icons/share-2';
import { StyleSheet, View } from 'react-native';
import { markAsFromApp } from '@/chat/screen/data/chatRouteEntry';
import { showChat } from '@/chat/screen/data/showChat';
import { useSelectableContexts } from '@/contexts/data/selectableContexts';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import {
  canManageRecipeRecipients,
  canShareRecipeLink,
  recipeShareDisplay,
  recipeShareSlug,
  recipeShareUrl,
} from '@/recipes/data/recipeShareLinks';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { chatEntryOf } from '@/recipes/editor/data/recipeDraft';
import type { SavedRecipe } from '@/recipes/editor/stores/editorState';
import { shareLink } from '@/services/device/files/downloads';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import type { IconSource } from '@/ui/controls/Icon';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { useTemporaryFlag } from '@/ui/hooks/useTemporaryFlag';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { layout, Note, StepPage } from '../editorParts';
import { SuccessConfetti } from './SuccessConfetti';
import { SuccessHeroCard } from './SuccessHeroCard';

/**
 * Groups the five visibilities into three wordings. The value becomes part of two text keys:
 * 'team' gives success.shared for the headline and success.sharedBody for the text below it. A new
 * wording therefore needs both texts.
 */
const STATUS = {
  private: 'saved',
  unlisted: 'published',
  public: 'published',
  team: 'shared',
  enterprise: 'shared',
} as const;

/**
 * Spread over an icon tile or action tile in place of its usual look, so it must keep the property
 * names icon, color and fill. The link card also uses its colour for the "copied" label.
 */
const COPIED = { icon: Check, color: '#16a34a', fill: withAlpha('#22c55e', 0.15) };

/** Shown after saving. `edited` is undefined for a new recipe. */
export function SuccessStep({ saved, edited }: { saved: SavedRecipe; edited?: RecipeRecord }) {
  const { text } = useEditorTexts();
  const status = STATUS[saved.fields.visibility];

  // The confetti comes last because later siblings are drawn over earlier ones.
  return (
    <StepPage>
      <View style={styles.headline}>
        <Text role="heading" size={28} weight="serif" align="center">
          {text(`success.${status}`, { title: saved.fields.title.trim() })}
        </Text>
        <Note size={14} lineHeight={20} align="center" style={styles.body}>
          {text(`success.${status}Body`)}
        </Note>
      </View>
      <SuccessHeroCard saved={saved} edited={edited} />
      <Actions {...saved} />
      <SuccessConfetti />
    </StepPage>
  );
}

/**
 * Offers the ways to continue. The row of tiles holds two or three: the view tile, then either
 * sharing or the library depending on canManageRecipients, and the link tile if the visibility
 * allows a link.
 */
function Actions({ id, slug, fields }: SavedRecipe) {
  const { text } = useEditorTexts();
  const { colors } = useTheme();
  const card = useCardStyle();
  const clipboard = useClipboard();
  // Separate from the clipboard's own flag, so a link copied through the share tile does not also
  // mark the link card and link tile as copied. It is meant to last 2000 ms.
  const [isShareCopied, showShareCopied] = useTemporaryFlag(2000);
  // Shared by the link card and the link tile, which both call copyLink, so they switch to the
  // copied look together.
  const { isCopied } = clipboard;
  // The same slug feeds the copied address and the shorter form on the card, so the two can't
  // point to different recipes.
  const shareSlug = recipeShareSlug(slug, id);
  const url = recipeShareUrl(shareSlug);
  const hasLink = canShareRecipeLink(fields.visibility);
  const canManageRecipients = canManageRecipeRecipients(fields.visibility);

  // Goes back to the recipe's screen if the editor was opened there.
  const view = () => router.dismissTo({ pathname: '/recipe/[id]', params: { id } });
  // Keeps just the recipe's contexts that are in the user's lists. While the lists are still
  // incomplete, this comes out shorter than the recipe's own list, which the next check relies on.
  const contexts = useSelectableContexts().contexts.filter((one) => fields.bakedContextIds.includes(one.id));
  // Variables are filled in on the recipe's screen, which also finds contexts that the user's lists lack. Otherwise, the
  // prompt goes directly into a chat.
  const needsScreen = fields.variables.length > 0 || contexts.length < fields.bakedContextIds.length;
  const tryNow = () => (needsScreen ? view() : showChat(markAsFromApp(chatEntryOf(fields), contexts)));

  // The controls that call this set no haptic of their own, so the vibration confirms an actual
  // copy and not merely the press.
  async function copyLink() {
    if (await clipboard.copy(url)) haptics.success();
  }

  // A rejected share becomes null and passes without a message. The copied look appears just for
  // the result 'copied'; any other outcome leaves the tile unchanged.
  async function share() {
    const title = fields.title.trim();
    const message = [title, text('success.description'), url].join('\n');
    if ((await shareLink({ title, message }).catch(() => null)) === 'copied') showShareCopied();
  }

  return (
    <>
      {hasLink && (
        <Pressable accessibilityLabel={text('success.shareLink')} onPress={copyLink} style={card}>
          <Row gap={12}>
            <IconTile {...(isCopied ? COPIED : { icon: Copy, color: 'foreground', fill: 'muted' })} />
            <View style={[layout.fill, layout.tight]}>
              <SectionLabel>{text('success.shareLink')}</SectionLabel>
              <Note color="foreground" numberOfLines={1}>
                {recipeShareDisplay(shareSlug)}
              </Note>
            </View>
            <Note testID="link-copied" weight="semiBold" color={isCopied ? COPIED.color : 'primary'}>
              {text(isCopied ? 'success.copied' : 'success.copy')}
            </Note>
          </Row>
        </Pressable>
      )}
      <Button
        size="large"
        icon={<Play size={16} color={colors.primaryForeground} fill={colors.primaryForeground} />}
        label={text('success.tryNow')}
        haptic="mediumImpact"
        onPress={tryNow}
      />
      <Row gap={10} align="stretch">
        <ActionTile
          icon={ExternalLink}
          color="#0284c7"
          fill={withAlpha('#0ea5e9', 0.15)}
          title={text('success.view')}
          subtitle={text('success.viewSubtitle')}
          haptic="lightImpact"
          onPress={view}
        />
        {canManageRecipients && (
          <ActionTile
            {...(isShareCopied
              ? COPIED
              : { icon: Share2, color: '#7c3aed', fill: withAlpha('#8b5cf6', 0.15) })}
            title={text(isShareCopied ? 'success.copiedShort' : 'success.share')}
            subtitle={text(hasLink ? 'success.shareSubtitle' : 'success.manageAccess')}
            haptic="mediumImpact"
            onPress={share}
          />
        )}
        {hasLink && (
          <ActionTile
            {...(isCopied ? COPIED : { icon: Link })}
            title={text(isCopied ? 'success.copiedShort' : 'success.link')}
            subtitle={text(isCopied ? 'success.linkCopiedSubtitle' : 'success.linkSubtitle')}
            onPress={copyLink}
          />
        )}
        {!canManageRecipients && (
          <ActionTile
            icon={Library}
            title={text('success.library')}
            subtitle={text('success.librarySubtitle')}
            haptic="lightImpact"
            onPress={() => router.dismissTo('/recipes')}
          />
        )}
      </Row>
    </>
  );
}

/**
 * The press properties are limited to these two and passed straight on to Pressable. The
 * accessibility label is always built from the title and subtitle, so the changed texts after
 * copying reach screen readers as well.
 */
type ActionTileProps = Pick<PressableProps, 'haptic' | 'onPress'> & {
  icon: IconSource;
  title: string;
  subtitle: string;
  color?: string;
  fill?: string;
};

/**
 * The defaults give a neutral tile, which the library tile and the link tile before copying rely
 * on by passing just an icon.
 */
function ActionTile({
  icon,
  title,
  subtitle,
  color = 'foreground',
  fill = 'muted',
  ...press
}: ActionTileProps) {
  const card = useCardStyle();
  // Placed after the card style in the list, so this softer border colour wins over the card's
  // own.
  const borderColor = withAlpha(useTheme().colors.border, 0.6);
  return (
    <Pressable
      {...press}
      accessibilityLabel={`${title}. ${subtitle}`}
      style={[card, styles.tile, { borderColor }]}
    >
      <IconTile icon={icon} color={color} fill={fill} />
      <Text size={14} weight="semiBold" numberOfLines={1}>
        {title}
      </Text>
      <Note size={11} lineHeight={15} align="center" numberOfLines={2}>
        {subtitle}
      </Note>
    </Pressable>
  );
}

/**
 * Equal flex gives the tiles the same width whether there are two or three, and the row's stretch
 * alignment gives them the same height.
 */
const styles = StyleSheet.create({
  headline: { alignItems: 'center', gap: 6 },
  body: { maxWidth: 360 },
  tile: { flex: 1, alignItems: 'center', gap: 4, paddingHorizontal: 6 },
});
