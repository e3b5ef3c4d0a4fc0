/*
 * Lets the user publish a context, invite people and manage who has access. Two kinds of change
 * meet here: the publishing form is a draft that is saved with the button, while changes to people
 * are sent at once. Publishing first sends pending invitations, then saves the form, and then
 * closes the sheet or replaces the form with a page for the link. The draft and the invitation
 * share one key, so the sheet can check for unsent input and discard it in one go.
 */
import Ban from 'lucide-react-native/icons/ban';
import Link from 'lucide-react-native/icons/link';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import Users from 'lucide-react-native/icons/users';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ReadFailure, Section, SectionHeading } from '@/contexts/components/own/DetailPieces';
import { usePublishContext } from '@/contexts/data/contextChanges';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { ALWAYS_STALE, useOwnContext } from '@/contexts/data/ownContexts';
import {
  isTooLongToPublish,
  managerOf,
  type PublishForm,
  seedPublishForm,
  toPublication,
} from '@/contexts/data/sharing/publishRules';
import {
  contextLink,
  readPublishForm,
  readShareState,
  useContextShareState,
} from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { discardUnsentForms, hasUnsentForms } from '@/services/unsent';
import { Card } from '@/ui/Card';
import { Avatar } from '@/ui/controls/Avatar';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ChoiceCard, ChoiceCards } from './ChoiceCard';
import { InvitedPeople } from './InvitedPeople';
import { BlockedRow, LinkUserRow } from './PeopleRows';
import { PublishingFields } from './PublishingFields';
import { CopyableLink, LinkAccess, ShareLinkBox } from './ShareLink';
import { confirmSharing, failureTexts } from './shareAlerts';
import { useInvitation } from './useInvitation';

/**
 * Stands in for the share state until it is loaded, so the code below can read its lists and
 * permissions without checking for undefined.
 */
const NOT_LOADED = readShareState({});
/**
 * The visibilities under which a stored context has a working link. They also decide whether the
 * button says that it shares or updates.
 */
const LINK_VISIBILITIES = ['unlisted', 'public'];
/** Fields that the device doesn't store, because after a restart an unsaved choice would look like the saved one. */
const FORM_OPTIONS = { memoryOnly: ['visibility', 'sourceVisibility'] };

type Props = { context: ContextRecord; onClose: () => void };

export function PublishContextSheet({ context: givenContext, onClose }: Props) {
  const { text } = useCopy(getPublishContextCopy);
  const { text: preview } = useCopy(getContextDetailCopy);
  // Shows the caller's context until it is loaded again, as another device may have shared it since.
  const [openedAt] = useState(Date.now);
  // Loaded data may come from a cache, so its timestamp is compared with the time the sheet
  // opened. If that was 1000, data from 900 is passed over for the caller's context, and data from
  // 1200 is used.
  const { data, dataUpdatedAt } = useOwnContext(givenContext.id, ALWAYS_STALE);
  const context = (dataUpdatedAt >= openedAt && data) || givenContext;
  const { id: projectId, document_count: count } = context;
  const sharing = useContextShareState(projectId);
  const { data: share = NOT_LOADED } = sharing;
  const publishing = usePublishContext();
  // Contains the context's id, so drafts for two contexts don't mix.
  const unsentFormsKey = `sharing ${projectId}`;
  const publication = useUnsentForm(unsentFormsKey, 'publication', seedPublishForm(context), FORM_OPTIONS);
  const invitation = useInvitation(projectId, unsentFormsKey);
  const isUnsaved = useStore(hasUnsentForms(unsentFormsKey));
  // Also decides the page: once this holds a link, the sheet shows the link instead of the form,
  // and nothing here sets it back.
  const [publishedUrl, setPublishedUrl] = useState<string | null>(null);
  // Asked after the save, when the user may have closed the sheet in the meantime.
  const isStillOpen = useIsStillActive();

  // Whether the user has just let people with the link edit. That is saved at once, and also lets them open the
  // documents. So the form shows it, but not as an unsaved change.
  const [hasAllowedEditing, setAllowedEditing] = useState(false);
  // Lays 'open' over the draft without changing the draft, which therefore doesn't count as
  // unsaved because of it.
  const form = hasAllowedEditing
    ? { ...publication.fields, sourceVisibility: 'open' as const }
    : publication.fields;
  function change(changes: Partial<PublishForm>) {
    // An explicit choice about the documents ends the overlay. Otherwise 'open' would keep hiding
    // a newly chosen 'closed'.
    if (changes.sourceVisibility) setAllowedEditing(false);
    publication.change(changes);
  }

  // This is the choice in the form, which may not be saved yet. `hasLink` also needs the stored
  // visibility: with 'unlisted' chosen but 'private' stored, there is no link box.
  const isUnlisted = form.visibility === 'unlisted';
  // The link only works once the context is stored as unlisted or public.
  const hasLink = isUnlisted && LINK_VISIBILITIES.includes(share.visibility ?? context.visibility);
  // An address from the service comes first. One built here includes the share token only while
  // the form says unlisted.
  const shareUrl = share.shareUrl ?? contextLink(projectId, isUnlisted ? share.shareToken : null);
  // If the context belongs to a team or an organization, its visibility can't be changed here.
  const managedBy = managerOf(context, share);
  const peopleWithLink = share.equipped;
  // The form can't keep a context public.
  const delists = isUnlisted && (share.visibility ?? context.visibility) === 'public';
  // An unlisted context needs at least one document. A private one can be saved without any, for
  // example to withdraw the link.
  const lacksDocuments = isUnlisted && count === 0;

  const [isPublishing, publish] = useSingleFlight(async () => {
    // The user wants to invite the addresses that are still in the field.
    if (!(await invitation.invite())) return;
    // Starts with the choice in the form and is replaced by the service's answer, which is what
    // decides the next page. It lives outside the callback because `save` only reports whether
    // saving worked.
    let outcome = { visibility: form.visibility as string, shareUrl: null as string | null };
    const isSaved = await publication.save(
      async (latest) => {
        // `latest` doesn't know of the overlay, so the 'open' it shows has to be added again.
        // Otherwise the save could send the older setting and close the documents to people who
        // may now edit.
        const fields = hasAllowedEditing ? { ...latest, sourceVisibility: form.sourceVisibility } : latest;
        outcome = await publishing.mutateAsync({ projectId, body: toPublication(fields, share.linkRole) });
      },
      () => failureTexts('update visibility'),
      {
        isFailureShownInForm: false,
        // Changes are merged into the latest settings, as the service only accepts complete ones.
        loadLatest: () => readPublishForm(projectId),
      },
    );
    // After a failed save the form stays open with its draft. If the sheet is gone, a success
    // gives no feedback and doesn't call `onClose` a second time.
    if (!isSaved || !isStillOpen()) return;
    haptics.success();
    // A private context has no link to present, so the sheet closes. Otherwise the address from
    // the answer is shown, or the one known before if the answer has none.
    if (outcome.visibility === 'private') onClose();
    else setPublishedUrl(outcome.shareUrl ?? shareUrl);
  });

  // Common to both pages. Once there is a link to show, the sheet no longer counts as unsaved, so
  // leaving that page isn't treated as losing a draft.
  const sheet = {
    visible: true,
    avoidKeyboard: true,
    unsaved: isUnsaved && !publishedUrl,
    // Clears the drafts under the common key, the publication and the invitation alike.
    onDiscard: () => discardUnsentForms(unsentFormsKey),
    onClose,
    title: text('header.shareContext'),
    contentStyle: styles.content,
  };
  if (publishedUrl) {
    return (
      <BottomSheet
        {...sheet}
        // With another `page`, the sheet shrinks to its new, shorter content.
        page="ready"
        closeLabel={text('a11y.closeShareLink')}
        footer={<Button size="large" label={text('link.done')} onPress={onClose} />}
      >
        <EmptyState
          icon={<Avatar icon={Link} size={56} />}
          title={text('link.readyTitle')}
          description={text('link.readyDescription')}
          style={styles.ready}
        />
        <CopyableLink url={publishedUrl} />
      </BottomSheet>
    );
  }

  // The button is disabled without a needed document, for a context managed elsewhere, or if a
  // text is too long. Going from public to unlisted asks first, as the form offers no way back to
  // public. If the share state can't be loaded, a retry replaces the link box. InvitedPeople gets
  // the form's source visibility, so the roles it shows follow a choice that isn't saved yet.
  // LinkAccess reports its role here, and any role but 'edit' removes the overlay.
  return (
    <BottomSheet
      {...sheet}
      page="form"
      closeLabel={text('a11y.closeShareSheet')}
      style={styles.sheet}
      footer={
        <View style={styles.publish}>
          {lacksDocuments ? (
            <Text role="alert" size={13} color="destructive" align="center">
              {text('publish.needsDocument')}
            </Text>
          ) : null}
          <Button
            size="large"
            label={text(LINK_VISIBILITIES.includes(context.visibility) ? 'publish.update' : 'publish.share')}
            disabled={lacksDocuments || managedBy !== null || isTooLongToPublish(form)}
            busy={isPublishing}
            onPress={() => (delists ? confirmSharing('unlist', publish) : publish())}
          />
        </View>
      }
    >
      <Card style={styles.preview}>
        <SectionHeading label={text('preview.context')} />
        <Text weight="semiBold" align="start" numberOfLines={1}>
          {context.name || text('preview.untitled')}
        </Text>
        <Text size={12} color="mutedForeground" align="start">
          {text(count === 1 ? 'preview.documentReady' : 'preview.documentsReady', { count })}
        </Text>
      </Card>
      {sharing.isLoadingError ? (
        <ReadFailure
          message={preview('preview.failed')}
          error={sharing.error}
          busy={sharing.isFetching}
          onRetry={() => sharing.refetch()}
        />
      ) : hasLink ? (
        <ShareLinkBox projectId={projectId} url={shareUrl} share={share} isLoading={!sharing.data} />
      ) : null}
      {managedBy ? (
        <Card tint="info" style={styles.preview}>
          <Text size={14} weight="semiBold" align="start">
            {text('organization.managed')}
          </Text>
          <Text size={13} align="start">
            {text('organization.description', { scope: text(`organization.${managedBy}`) })}
          </Text>
        </Card>
      ) : null}
      <Section label={text('section.visibility')}>
        <ChoiceCards label={text('section.visibility')}>
          {(['private', 'unlisted'] as const).map((visibility) => (
            <ChoiceCard
              key={visibility}
              icon={visibility === 'private' ? LockKeyhole : Link}
              label={text(`visibility.${visibility}.label`)}
              description={text(`visibility.${visibility}.description`)}
              selected={visibility === form.visibility}
              haptic="selection"
              onPress={() => change({ visibility })}
            />
          ))}
        </ChoiceCards>
      </Section>
      {isUnlisted && share.canManage ? (
        <LinkAccess
          projectId={projectId}
          linkRole={share.linkRole}
          onChange={(role) => setAllowedEditing(role === 'edit')}
        />
      ) : null}
      <InvitedPeople
        projectId={projectId}
        invitation={invitation}
        share={share}
        sourceVisibility={form.sourceVisibility}
      />
      {isUnlisted && share.canManage && peopleWithLink.length > 0 ? (
        <Section
          label={text('equipped.peopleWithLink')}
          icon={<Icon source={Users} size={14} color="mutedForeground" />}
        >
          {peopleWithLink.map((person) => (
            <LinkUserRow key={person.id} projectId={projectId} person={person} />
          ))}
        </Section>
      ) : null}
      {share.canManage && share.blocked.length > 0 ? (
        <Section label={text('blocked.title')} icon={<Icon source={Ban} size={14} color="destructive" />}>
          {share.blocked.map((person) => (
            <BlockedRow key={person.id} projectId={projectId} person={person} />
          ))}
        </Section>
      ) : null}
      <PublishingFields form={form} linkRole={share.linkRole} onChange={change} />
    </BottomSheet>
  );
}

/**
 * The maximum height applies to the form alone. The page with the link doesn't use `sheet`, as its
 * content is short.
 */
const styles = StyleSheet.create({
  sheet: { maxHeight: '88%' },
  content: { gap: 14, paddingHorizontal: 20, paddingBottom: 4 },
  preview: { gap: 2 },
  ready: { padding: 12 },
  publish: { gap: 8 },
});
