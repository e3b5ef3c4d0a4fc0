/*
 * Lets the user enter a web address, choose what kind of source it is and have the server check
 * it. The state lives in a hook apart from the form, so the component that owns it can also read
 * the targets and save or discard them. A target exists only after a successful check, and every
 * change to the form resets that check. To add a source, the address therefore has to be checked
 * after the last edit.
 */
import { useMutation } from '@tanstack/react-query';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useState } from 'react';
import { Section } from '@/contexts/components/own/DetailPieces';
import { ChoiceCard, ChoiceCards } from '@/contexts/components/share/ChoiceCard';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { reloadContextIfRefused } from '@/contexts/data/contextReads';
import {
  type LiveSourceTarget,
  type LiveSourceValidation,
  SOURCE_FORM,
  validateLiveSource,
} from '@/contexts/data/live/liveSources';
import { useCopy } from '@/i18n/useCopy';
import { hasStatus } from '@/services/apiErrors';
import type { ContextId } from '@/services/ids';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { TextField } from '@/ui/controls/TextField';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { ProblemCard, SOURCE_ICONS } from './sourcePieces';

/**
 * The choices in the order shown. Each `type` must also be a key of `SOURCE_ICONS`. A `label` of
 * null means that the name comes from `sourceType` instead of a text of its own.
 */
const WEB_TYPES = [
  { type: 'page', label: 'source.webPage', description: 'source.webPageDescription' },
  { type: 'sitemap', label: 'source.sitemap', description: 'source.sitemapDescription' },
  { type: 'rss', label: 'source.rssFeed', description: 'source.rssDescription' },
  { type: 'youtube', label: null, description: 'source.youtubeDescription' },
] as const;

/** The state of the form for a web address. The device keeps the address until its source has been added. */
export function useWebSource(projectId: ContextId) {
  // Just the address is part of the unsent form. The type is plain component state, so it is back
  // at `page` when the hook is mounted again.
  const form = useUnsentForm(projectId, SOURCE_FORM, { url: '' });
  const [type, setType] = useState('page');
  const input = { url: form.fields.url, source_type: type };
  const url = input.url.trim();
  // The failure is only logged here, as the form reads `error` from this mutation and shows the
  // message itself.
  const validation = useMutation({
    mutationFn: () => reloadContextIfRefused(projectId, validateLiveSource(projectId, { ...input, url })),
    onError: (error) => console.warn('[LiveSources] URL validation failed:', error),
  });
  const { data } = validation;
  // The type that the server detected wins over the chosen one: with `page` chosen and `rss`
  // detected, the target is an `rss` source. Without a check, or when the answer isn't valid, the
  // list is empty and there is nothing to add.
  const targets: LiveSourceTarget[] = data?.valid
    ? [{ source_category: 'web', source_type: data.detected_type ?? input.source_type, url }]
    : [];

  return {
    input,
    validation,
    targets,
    isSaving: form.isSaving,
    save: form.save,
    discard: form.discard,
    /** Changes the form, and resets the validation, whose result belongs to the old input. */
    change(changes: Partial<typeof input>) {
      // Merging with the present input lets callers pass one field: `{ source_type: 'rss' }` keeps
      // the address. The reset also covers a check that is still running, whose late result then
      // no longer reaches the form.
      const next = { ...input, ...changes };
      form.change({ url: next.url });
      setType(next.source_type);
      validation.reset();
    },
  };
}

/**
 * Holds no state of its own and works on the object from `useWebSource`, so its owner sees the
 * same address, check and targets.
 */
export function WebSourceForm({ web }: { web: ReturnType<typeof useWebSource> }) {
  const { text, sourceType } = useCopy(getContextDetailCopy);
  const { input, change } = web;
  const { data, error, isPending, mutate } = web.validation;
  const isBlank = !input.url.trim();
  // An address can be refused in two ways: by an answer with `valid: false` or by a status of 400.
  // Any other error says nothing about the address, so it gets the message for a failed check. The
  // strict comparison keeps a missing answer from counting as a refusal.
  const isRefused = data?.valid === false || hasStatus(error, 400);

  // Pressing the type already selected does nothing, as a change would throw away the result of
  // the check. Submitting from the keyboard bypasses the button, so it repeats the conditions that
  // the button expresses as `disabled` and `busy`.
  return (
    <>
      <Section label={text('source.type')}>
        <ChoiceCards label={text('source.type')}>
          {WEB_TYPES.map(({ type, label, description }) => (
            <ChoiceCard
              key={type}
              icon={SOURCE_ICONS[type]}
              label={label ? text(label) : sourceType(type)}
              description={text(description)}
              selected={type === input.source_type}
              onPress={() => type === input.source_type || change({ source_type: type })}
            />
          ))}
        </ChoiceCards>
      </Section>
      <Section label={text('source.url')}>
        <TextField
          accessibilityLabel={text('source.url')}
          placeholder="https://example.com/news"
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
          value={input.url}
          onChangeText={(url) => change({ url })}
          onSubmitEditing={() => isBlank || isPending || mutate()}
        />
        <Button
          variant="soft"
          label={text('source.validateUrl')}
          disabled={isBlank}
          busy={isPending}
          onPress={() => mutate()}
        />
        {isRefused || error ? (
          <ProblemCard message={text(isRefused ? 'source.invalidUrl' : 'source.validationFailed')} />
        ) : null}
        {data?.valid ? <Accepted validation={data} /> : null}
      </Section>
    </>
  );
}

/**
 * Shown for an answer with `valid: true`, and names the detected type, or a page if none was
 * detected.
 */
function Accepted({ validation }: { validation: LiveSourceValidation }) {
  const { text, sourceType } = useCopy(getContextDetailCopy);
  const { detected_type, page_count: count, robots_txt_allows } = validation;
  // Passed into the description as a placeholder, and empty when robots.txt allows reading, so the
  // same sentence serves both cases.
  const robots = robots_txt_allows ? '' : text('source.robotsRestricted');
  // A count of null means that the number is unknown and hides the description, whereas 0 is a
  // real count. The singular is used for exactly 1, so 0 and 12 both take the plural.
  return (
    <Card tint="success" style={{ padding: 0 }}>
      <ListRow
        icon={<Icon source={CircleCheck} size={20} color="success" />}
        labelProps={{ role: 'status' }}
        label={text('source.looksGood', { type: sourceType(detected_type ?? 'page') })}
        description={
          count === null
            ? null
            : text(count === 1 ? 'source.itemDiscovered' : 'source.itemsDiscovered', { count, robots })
        }
      />
    </Card>
  );
}
