/*
 * Renders the inputs of a publication form: description, tagline, category, tags and access to the
 * sources. It keeps no form values of its own. Each edit leaves through `onChange` as a partial
 * form, and its result shows once the parent passes the changed `form` back. The length limits are
 * only displayed, as a counter and a warning, and don't stop the typing here. What the last
 * section offers depends on both the form's visibility and the link's role.
 */
import Eye from 'lucide-react-native/icons/eye';
import { useState } from 'react';
import { View } from 'react-native';
import { Section } from '@/contexts/components/own/DetailPieces';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { CONTEXT_CATEGORIES } from '@/contexts/data/contextRecord';
import { PUBLICATION_LIMITS, type PublishForm } from '@/contexts/data/sharing/publishRules';
import type { ContextShareState } from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { Card } from '@/ui/Card';
import { ListRow } from '@/ui/controls/ListRow';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Picker } from './Picker';

type Props = {
  form: PublishForm;
  linkRole: ContextShareState['linkRole'];
  onChange: (changes: Partial<PublishForm>) => void;
};

/**
 * Both ends at 0 put the cursor before the first character, without marking any text.
 */
const AT_START = { start: 0, end: 0 };

export function PublishingFields({ form, linkRole, onChange }: Props) {
  const { text } = useCopy(getPublishContextCopy);
  const { category } = useCopy(getContextDetailCopy);
  // Until the user focuses one of the fields, each shows a long text from its beginning.
  const [isUsed, setUsed] = useState(false);

  // Builds the props that the three text fields share. With a limit of 80, a text of 12 characters
  // gets the hint "12/80". The tags are passed without a limit and so have no counter.
  const field = (name: 'description' | 'tagline' | 'tags', limit?: number) => ({
    label: text(`field.${name}`),
    placeholder: text(`field.${name}Placeholder`),
    hint: limit ? `${form[name].length}/${limit}` : undefined,
    value: form[name],
    onChangeText: (typed: string) => onChange({ [name]: typed }),
    selection: isUsed ? undefined : AT_START,
    // One flag serves all three fields, so focusing any of them releases the selection of the
    // others too. If the selection stayed fixed, the cursor would be held at the start while
    // typing.
    onFocus: () => setUsed(true),
  });

  function sourceAccess() {
    // Visibility is checked first: unless it is 'unlisted', the link's role makes no difference.
    if (form.visibility !== 'unlisted') return <Text {...NOTE}>{text('source.unlistedOnly')}</Text>;
    // An editing link leaves nothing to choose, so a fixed row and a note replace the control.
    // `form.sourceVisibility` isn't touched here.
    if (linkRole === 'edit') {
      return (
        <>
          <Card tint="primary" style={{ padding: 0 }}>
            <ListRow icon={Eye} label={text('source.open')} description={text('source.documentsVisible')} />
          </Card>
          <Text {...NOTE}>{text('source.editNeedsOpen')}</Text>
        </>
      );
    }
    return (
      <SegmentedControl
        label={text('section.sourceAccess')}
        options={[
          { value: 'open', label: text('source.openSource'), accessibilityLabel: text('a11y.openDocuments') },
          { value: 'closed', label: text('source.ragOnly'), accessibilityLabel: text('a11y.ragOnly') },
        ]}
        value={form.sourceVisibility}
        onChange={(sourceVisibility) => onChange({ sourceVisibility })}
      />
    );
  }

  return (
    <>
      <TextField multiline numberOfLines={4} {...field('description', PUBLICATION_LIMITS.description)} />
      <TooLongWarning text={form.description} limit={PUBLICATION_LIMITS.description} />
      <TextField {...field('tagline', PUBLICATION_LIMITS.tagline)} />
      <TooLongWarning text={form.tagline} limit={PUBLICATION_LIMITS.tagline} />
      <View style={{ gap: 6 }}>
        <Text {...NOTE} size={13} weight="medium">
          {text('field.category')}
        </Text>
        <Picker
          align="left"
          label={category(form.category)}
          accessibilityLabel={text('a11y.selectCategory')}
          options={CONTEXT_CATEGORIES.map((value: string) => ({ value, label: category(value) }))}
          selectedValue={form.category}
          onSelect={(value) => onChange({ category: value })}
        />
      </View>
      <TextField autoCapitalize="none" {...field('tags')} />
      <Section label={text('section.sourceAccess')}>{sourceAccess()}</Section>
    </>
  );
}

/**
 * Defined below the component, but set before any rendering, because the module has run to its end
 * by then.
 */
const NOTE = { size: 12, color: 'mutedForeground', align: 'start' } as const;
