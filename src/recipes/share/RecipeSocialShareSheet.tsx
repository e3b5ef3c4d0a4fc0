/*
 * Draws the sheet from which the link to a recipe is copied, handed to the device or sent to a
 * social network. The logic is in `useRecipeSharing`: presses call its `share` with a platform,
 * and the sheet draws the state that comes back, such as blocked contexts, the copied mark and a
 * running change of visibility. For a private recipe, `share` sends nothing yet but opens the
 * dialog, and confirming it makes the recipe unlisted and shares it with the platform chosen
 * before.
 */
import Lock from 'lucide-react-native/icons/lock';
import QrCode from 'lucide-react-native/icons/qr-code';
import Share2 from 'lucide-react-native/icons/share-2';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { ConfirmDialog } from '@/ui/dialog/ConfirmDialog';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { RecipeTile } from '../components/RecipeTile';
import { resolveRecipeColor } from '../data/recipeColors';
import { getRecipeIcon } from '../data/recipeIcon';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { RecipeLinkBox } from './RecipeLinkBox';
import { SocialTargets } from './SocialTargets';
import type { SharedRecipe } from './shareTargets';
import { type BlockedShareContext, useRecipeSharing } from './useRecipeSharing';

type RecipeSocialShareSheetProps = {
  visible: boolean;
  onClose: () => void;
  /** From `useRecipe`, to show changes of its visibility. */
  recipe: SharedRecipe;
  /**
   * If left out, the button that makes the recipe private isn't drawn, whatever the recipe's
   * visibility.
   */
  canManageAccess?: boolean;
};

/** Shares the link to a recipe, through the device or a social network. */
export function RecipeSocialShareSheet({
  visible,
  onClose,
  recipe,
  canManageAccess,
}: RecipeSocialShareSheetProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  // The hook calls `onClose` only after the recipe has become private. If that fails, it shows an
  // alert and the sheet stays open.
  const { share, changingTo, ...sharing } = useRecipeSharing(recipe, onClose);
  const [showsQrHint, setShowsQrHint] = useState(false);

  // The first press shows the hint and shares, the second only hides it, so that closing the hint
  // doesn't copy the link again. `showsQrHint` keeps its old value throughout this function,
  // because the setter only affects the next render. That is why false means "opening" in the
  // check after it.
  function toggleQrHint() {
    setShowsQrHint(!showsQrHint);
    // The app draws no QR code. It copies the link, and recommends a generator.
    if (!showsQrHint) share('qr');
  }

  // The button for private stays while `changingTo` is "private", even if the recipe already shows
  // the new visibility, so that its spinner lasts until the request ends. Making the recipe
  // unlisted and making it private use the same mutation, so the button and the dialog are busy
  // during either. `BlockedContexts` expects a list that isn't empty, as it draws its title and
  // text in any case.
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      opensWithFade
      backdropColor="rgba(0, 0, 0, 0.5)"
      icon={<Share2 size={20} color={colors.primary} />}
      title={text('share.title')}
      closeLabel={text('a11y.closeShare')}
      style={styles.sheet}
      contentStyle={styles.content}
      footer={
        <Row gap={6} style={styles.footer}>
          <Sparkles size={13} color={colors.mutedForeground} />
          <Text size={12} color="mutedForeground" style={styles.shrinks}>
            {text('share.footer')}
          </Text>
        </Row>
      }
    >
      {sharing.blockedContexts.length > 0 && <BlockedContexts contexts={sharing.blockedContexts} />}
      <Preview recipe={recipe} />
      <RecipeLinkBox
        title={text('section.shareLink')}
        url={sharing.url}
        isCopied={sharing.isCopied}
        onCopy={() => share('link')}
      />
      <Button variant="soft" icon={Share2} label={text('share.device')} onPress={() => share('native')} />
      <View style={styles.section}>
        <SectionLabel>{text('section.shareSocial')}</SectionLabel>
        <SocialTargets onPress={share} />
      </View>
      <View>
        <ListRow
          icon={QrCode}
          label={text('share.qr')}
          value={text(showsQrHint ? 'share.hide' : 'share.copyLink')}
          expanded={showsQrHint}
          onPress={toggleQrHint}
          style={styles.qr}
        />
        {showsQrHint && (
          <Text size={12} color="mutedForeground" align="start">
            {text('share.qrHint')}
          </Text>
        )}
      </View>
      {canManageAccess && (recipe.visibility !== 'private' || changingTo === 'private') && (
        <View style={styles.section}>
          <Button
            variant="secondary"
            icon={Lock}
            label={text('share.private')}
            busy={changingTo !== null}
            spinnerReplaces="icon"
            onPress={sharing.stopSharing}
          />
          <Text size={12} color="mutedForeground" align="center">
            {text('share.stopHint')}
          </Text>
        </View>
      )}
      <ConfirmDialog
        visible={sharing.asksToMakeUnlisted}
        title={text('share.title')}
        message={text('share.linkDescription')}
        confirmLabel={text(changingTo ? 'share.updating' : 'share.makeUnlisted')}
        cancelLabel={text('action.cancel')}
        busy={changingTo !== null}
        onConfirm={sharing.makeUnlistedAndShare}
        onCancel={sharing.cancelUnlisting}
      />
    </BottomSheet>
  );
}

/**
 * An empty description is left out like a missing one. The condition has to give null and not the
 * description itself, because React Native allows text only inside a Text, and an empty string
 * would become a direct child of the View.
 */
function Preview({ recipe: { icon, color, title, description } }: { recipe: SharedRecipe }) {
  const { colors } = useTheme();
  return (
    <Card style={styles.card}>
      <Row gap={12}>
        <RecipeTile icon={getRecipeIcon(icon)} color={resolveRecipeColor(color, colors.muted)} size={44} />
        <View style={styles.shrinks}>
          <Text weight="semiBold" align="start" numberOfLines={1}>
            {title}
          </Text>
          {description ? (
            <Text size={13} color="mutedForeground" align="start" numberOfLines={2}>
              {description}
            </Text>
          ) : null}
        </View>
      </Row>
    </Card>
  );
}

/**
 * Names the private contexts for which the service refused the last share. The hook empties the
 * list when a later report is answered without a refusal, and then the card disappears. A report
 * that fails or takes too long leaves it as it was.
 */
function BlockedContexts({ contexts }: { contexts: BlockedShareContext[] }) {
  const { text } = useCopy(getRecipeDetailCopy);
  return (
    <Card tint="destructive" style={styles.card}>
      <Text weight="semiBold" align="start">
        {text('share.blockedTitle')}
      </Text>
      <Text size={13} align="start">
        {text('share.blockedBody')}
      </Text>
      {contexts.map(({ id, name, reason }) => (
        <Text
          key={id}
          size={13}
          weight="medium"
          align="start"
          numberOfLines={1}
        >{`${name} (${reason})`}</Text>
      ))}
    </Card>
  );
}

/**
 * The negative margin of `qr` lets its row reach 12 further out on each side than the rest of the
 * content, so of the padding of 20, 8 remain beside it.
 */
const styles = StyleSheet.create({
  sheet: { maxHeight: '90%' },
  content: { gap: 14, paddingHorizontal: 20 },
  section: { gap: 8 },
  card: { gap: 4, padding: 12 },
  qr: { marginHorizontal: -12 },
  footer: { justifyContent: 'center' },
  shrinks: { flexShrink: 1 },
});
