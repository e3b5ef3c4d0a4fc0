// The cards on the marketplace's shelves: recipes, contexts, and documents published as pages (artifacts).

import { router } from 'expo-router';
import Atom from 'lucide-react-native/icons/atom';
import Bot from 'lucide-react-native/icons/bot';
import Braces from 'lucide-react-native/icons/braces';
import Check from 'lucide-react-native/icons/check';
import CodeXml from 'lucide-react-native/icons/code-xml';
import Download from 'lucide-react-native/icons/download';
import FileCode from 'lucide-react-native/icons/file-code';
import FileText from 'lucide-react-native/icons/file-text';
import Library from 'lucide-react-native/icons/library';
import MessageSquare from 'lucide-react-native/icons/message-square';
import PenTool from 'lucide-react-native/icons/pen-tool';
import Star from 'lucide-react-native/icons/star';
import Workflow from 'lucide-react-native/icons/workflow';
import type { CommunityContext } from '@/contexts/data/communityContexts';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { useToggleFavoriteContext } from '@/contexts/data/contextToggles';
import { useCopy } from '@/i18n/useCopy';
import type { PublishedArtifact } from '@/library/data/publishedArtifacts';
import { getMarketplaceCardCopy } from '@/marketplace/data/cardCopy';
import { storageThumbUrl } from '@/marketplace/data/storageThumbUrl';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { useToggleFavorite } from '@/recipes/data/recipeChanges';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { categoryIdOf } from '@/recipes/data/recipeLabels';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { getRecipeDetailCopy } from '@/recipes/recipeDetail.copy';
import { showAlert } from '@/services/alerts';
import { asOneOf, lookUp } from '@/services/parse';
import { useAuth } from '@/services/session/AuthProvider';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { CardAuthor, CardMeta } from '../CardParts';
import { FavoriteAction } from './FavoriteAction';
import { ShelfCard } from './ShelfCard';

/**
 * `as const` keeps the exact words as types, so a value checked against this list can form the key
 * of its label, such as `output.image`.
 */
const OUTPUT_TYPES = ['chat', 'image', 'video', 'audio'] as const;

/**
 * Looked up by the artifact's type; one that isn't listed gets the braces.
 */
const TYPE_ICONS = {
  html: CodeXml,
  react: Atom,
  javascript: FileCode,
  python: FileCode,
  mermaid: Workflow,
  svg: PenTool,
  markdown: FileText,
};

/**
 * An empty emoji counts as none. The emoji doesn't grow with the text size, so it stays as large
 * as the icon it replaces.
 */
const Emblem = ({ emoji, icon }: { emoji?: string | null; icon: IconSource }) =>
  emoji ? (
    <Text size={30} scaled={false}>
      {emoji}
    </Text>
  ) : (
    <Icon source={icon} size={30} color="mutedForeground" />
  );

/**
 * Serves the two cards whose covers have a stored original. The resized copy is tried first, and
 * `url` itself is left for `CardCover` to fall back on. For a wide card, 900 × 9 / 16 is 506.25,
 * hence 506; 560 by 420 is exactly 4:3. `wide` is passed on with them, so the cover's shape and
 * the crop can't differ.
 */
const storedCover = (id: string, url: string | null, wide: boolean) => ({
  id,
  wide,
  // The cover's proportions, because the storage crops the picture to this size.
  uri: storageThumbUrl(url, wide ? { width: 900, height: 506 } : { width: 560, height: 420 }),
  originalUri: url,
});

/**
 * Joins the parts of a spoken label. Missing ones are dropped first, so no stray full stop is
 * left: `Soup`, `undefined` and `5 uses` give `Soup. 5 uses`.
 */
const sentences = (...texts: (string | false | null | undefined)[]) => texts.filter(Boolean).join('. ');

/**
 * Shows a recipe, which a press opens by its id. The heart sends the wanted state rather than a
 * toggle, so `FavoriteAction` can repeat a failed request without undoing one that did go through.
 */
export function MarketplaceRecipeCard({ recipe, wide }: { recipe: RecipeRecord; wide: boolean }) {
  const { format, categories, common, recipe: copy } = useCopy(getMarketplaceCardCopy);
  const { scopes } = useCopy(getMarketplaceCopy);
  const { text } = useCopy(getRecipeDetailCopy);
  const { user } = useAuth();
  // `mutateAsync` returns a promise that rejects on failure, which `FavoriteAction` needs for its
  // retry; `mutate` would return nothing to wait for.
  const { mutateAsync: setFavorite } = useToggleFavorite();
  const { id, title, icon, avg_rating, is_favorite } = recipe;
  // A type outside the list gives no label, so it is left out of both the facts and the spoken
  // text.
  const outputType = asOneOf(OUTPUT_TYPES, recipe.output_type);
  const output = outputType && text(`output.${outputType}`);
  const uses = copy.uses(format.compactNumber(recipe.use_count));

  // A rating of 0 is left out like a missing one, so an unrated recipe doesn't seem badly rated.
  // The heart's `key` is the recipe's id, so a failure note can't move to another recipe shown in
  // the same cell.
  return (
    <ShelfCard
      accessibilityLabel={sentences(copy.aria(title), output, uses)}
      cover={{
        ...storedCover(id, recipe.cover_image_url, wide),
        fallback: <Emblem emoji={icon && getRecipeIcon(icon)} icon={MessageSquare} />,
      }}
      category={lookUp(categories.all, categoryIdOf(recipe.category ?? ''))}
      title={title}
      description={recipe.description}
      facts={
        <>
          {output ? <CardMeta label={output} /> : null}
          <CardMeta label={uses} />
          {avg_rating && avg_rating > 0 ? <CardMeta icon={Star} label={format.rating(avg_rating)} /> : null}
          {recipe.is_agentic ? <CardMeta icon={Bot} label={copy.agent} /> : null}
          {recipe.user_id === user?.id ? <CardMeta label={scopes.mine} /> : null}
        </>
      }
      action={
        <FavoriteAction
          key={id}
          label={`${is_favorite ? common.unfavorite : common.favorite}: ${title}`}
          isFavorite={is_favorite}
          onToggle={(wasFavorite) => setFavorite({ recipeId: id, isFavorite: !wasFavorite })}
        />
      }
      onPress={() => router.push({ pathname: '/recipe/[id]', params: { id } })}
    />
  );
}

/** "Equipped" means that the user has added it to their own contexts. */
export function MarketplaceContextCard({ context, wide }: { context: CommunityContext; wide: boolean }) {
  const { format, categories, common, context: copy } = useCopy(getMarketplaceCardCopy);
  const { text } = useCopy(getContextDetailCopy);
  // The request takes only the id, so the `wasFavorite` that `FavoriteAction` passes isn't used.
  // Because its failure is caught below and shown as an alert, `FavoriteAction` sees a promise
  // that resolves and shows no note of its own.
  const { mutateAsync: toggleFavorite } = useToggleFavoriteContext();
  const { id, name, author, is_equipped, is_favorited } = context;
  // This number is written in full, while the count of users who equipped the context is
  // shortened.
  const documents = copy.documentCount(format.number(context.document_count));

  // The description falls back in steps: a tagline of spaces is trimmed to nothing and gives way
  // to the description, and a blank description gives way to a general phrase. A category without
  // a label is shown as `other`, unlike on the other two cards, which pass on no label. Without an
  // author, the author line is left out.
  return (
    <ShelfCard
      accessibilityLabel={sentences(copy.aria(name), documents, is_equipped && copy.equipped)}
      cover={{
        ...storedCover(id, context.cover_image_url, wide),
        fallback: <Emblem emoji={context.icon} icon={Library} />,
      }}
      category={lookUp(categories.context, context.category) ?? categories.context.other}
      title={name}
      description={context.tagline?.trim() || context.description?.trim() || copy.communityKnowledgeBase}
      facts={
        <>
          <CardMeta label={documents} />
          <CardMeta icon={Download} label={format.compactNumber(context.equip_count)} />
          {is_equipped ? <CardMeta icon={Check} label={copy.equipped} /> : null}
        </>
      }
      author={
        author && (
          <CardAuthor
            name={author.display_name ?? author.username ?? common.anonymous}
            avatar={author.avatar_url}
          />
        )
      }
      action={
        <FavoriteAction
          key={id}
          label={`${is_favorited ? copy.removeFavorite : copy.addFavorite}: ${name}`}
          isFavorite={is_favorited}
          // Offers no retry: the request toggles the favourite, so a second one could undo the first.
          onToggle={() =>
            toggleFavorite(id).catch(() => showAlert(text('alert.error'), text('alert.failedUpdate')))
          }
        />
      }
      onPress={() => router.push({ pathname: '/context/[id]', params: { id } })}
    />
  );
}

/**
 * Shows a published artifact, whose `token` is both the cover's id and the route's parameter.
 * There is no heart, and no full picture is passed to the cover, so a thumbnail that can't be
 * loaded gives way to the emblem at once.
 */
export function MarketplaceArtifactCard({ artifact, wide }: { artifact: PublishedArtifact; wide: boolean }) {
  const { format, categories, common, artifact: copy } = useCopy(getMarketplaceCardCopy);
  const { token, title, author } = artifact;
  // A missing count is shown as 0, so the fact and the spoken label have a number either way.
  const views = copy.views(format.compactNumber(artifact.viewCount ?? 0));

  // `||` skips empty names as well as missing ones: an author with an empty display name appears
  // under the username, and one with neither as anonymous.
  return (
    <ShelfCard
      accessibilityLabel={sentences(title, views)}
      cover={{
        id: token,
        wide,
        uri: artifact.thumbnailUrl,
        fallback: <Emblem icon={lookUp(TYPE_ICONS, artifact.type) ?? Braces} />,
      }}
      category={lookUp(categories.artifact, artifact.category)}
      title={title}
      facts={
        <>
          <CardMeta label={views} />
          {artifact.featured ? <CardMeta icon={Star} label={common.featured} /> : null}
        </>
      }
      author={
        <CardAuthor
          name={author.displayName || author.username || common.anonymous}
          avatar={author.avatarUrl}
        />
      }
      onPress={() => router.push({ pathname: '/artifact/[token]', params: { token } })}
    />
  );
}
