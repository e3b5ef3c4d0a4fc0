/*
 * Provides the sections of a model's detail page: its description, suggested uses, capabilities
 * and technical figures. Each section takes the model, or just its text, and turns it into keys or
 * formatted values, then looks up the copy, icons and colours for them. They share the Section
 * wrapper and one set of styles. Only the description has state, which is whether it is expanded.
 */
import Brain from 'lucide-react-native/icons/brain';
import Check from 'lucide-react-native/icons/check';
import Code from 'lucide-react-native/icons/code';
import Eye from 'lucide-react-native/icons/eye';
import FileText from 'lucide-react-native/icons/file-text';
import Globe from 'lucide-react-native/icons/globe';
import Image from 'lucide-react-native/icons/image';
import MessageSquare from 'lucide-react-native/icons/message-square';
import PenTool from 'lucide-react-native/icons/pen-tool';
import Video from 'lucide-react-native/icons/video';
import Volume2 from 'lucide-react-native/icons/volume-2';
import Wrench from 'lucide-react-native/icons/wrench';
import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { hasCapability, MODEL_CAPABILITIES, type ModelCapabilityKey } from '@/models/data/catalogue';
import {
  formatModalities,
  formatTokenMetric,
  generateUseCases,
  type UseCase,
} from '@/models/selector/data/modelDetails';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { withAlpha } from '@/theme/colors';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

/**
 * Counted in string length, not in lines. A text of exactly 140 is shown whole, and one of 141 is
 * cut.
 */
const LONGEST_UNCUT_DESCRIPTION = 140;

/**
 * Typed by UseCase, so a new use case can't be added without an icon.
 */
const USE_CASE_ICONS: Record<UseCase, IconComponent> = {
  complexAnalysis: Brain,
  imageUnderstanding: Eye,
  creativeImagery: Image,
  research: Globe,
  longDocuments: FileText,
  coding: Code,
  generalChat: MessageSquare,
  writing: PenTool,
  toolUse: Wrench,
};

/**
 * The colour serves twice: in full for the icon, and at 0.16 opacity for the badge behind it.
 */
const CAPABILITY_LOOKS: Record<ModelCapabilityKey, { icon: IconComponent; color: string }> = {
  vision: { icon: Eye, color: '#60A5FA' },
  reasoning: { icon: Brain, color: '#F472B6' },
  image_gen: { icon: Image, color: '#A78BFA' },
  video_gen: { icon: Video, color: '#34D399' },
  audio_output: { icon: Volume2, color: '#FBBF24' },
  web_search: { icon: Globe, color: '#38BDF8' },
  function_calling: { icon: Wrench, color: '#FB923C' },
};

/**
 * Cuts a long text to three lines and offers a button that expands it or cuts it again. A shorter
 * text has no button and no limit.
 */
export function Description({ text }: { text: string }) {
  const { selector, detail } = useCopy(getModelSelectorCopy);
  const [isExpanded, setExpanded] = useState(false);
  const isLong = text.length > LONGEST_UNCUT_DESCRIPTION;

  // An undefined numberOfLines lifts the limit, so expanding needs no second Text.
  return (
    <Section title={selector.info}>
      <Text size={14} lineHeight={21} align="start" numberOfLines={isLong && !isExpanded ? 3 : undefined}>
        {text}
      </Text>
      {isLong && (
        <Row>
          <Button
            label={isExpanded ? detail.less : detail.more}
            expanded={isExpanded}
            variant="plain"
            size="small"
            onPress={() => setExpanded(!isExpanded)}
            style={styles.expander}
          />
        </Row>
      )}
    </Section>
  );
}

/**
 * Shows a card for each use that generateUseCases finds for the model, in the order it returns
 * them. The same key finds the icon, the label and the description, so the three must keep
 * matching keys.
 */
export function UseCases({ model }: { model: ModelInfo }) {
  const { detail, useCases } = useCopy(getModelSelectorCopy);
  return (
    <Section title={detail.bestFor}>
      <Row align="stretch" style={styles.grid}>
        {generateUseCases(model).map((key) => (
          <Card key={key} style={[styles.card, styles.useCase]}>
            <Row>
              <Icon source={USE_CASE_ICONS[key]} size={18} color="primary" />
            </Row>
            <Text size={14} weight="semiBold" align="start">
              {useCases[key].label}
            </Text>
            <SecondaryText align="start">{useCases[key].description}</SecondaryText>
          </Card>
        ))}
      </Row>
    </Section>
  );
}

/**
 * Lists what the model can do, in the order of MODEL_CAPABILITIES and not that of the model's own
 * data. Capabilities it lacks are left out rather than crossed out, which is why each card has a
 * check mark. With none, just the heading remains.
 */
export function Capabilities({ model }: { model: ModelInfo }) {
  const { detail, capabilityDetails } = useCopy(getModelSelectorCopy);
  return (
    <Section title={detail.capabilities}>
      {MODEL_CAPABILITIES.filter((key) => hasCapability(model, key)).map((key) => {
        const { icon, color } = CAPABILITY_LOOKS[key];
        return (
          <Card key={key} style={styles.card}>
            <Row style={styles.line}>
              <View style={[styles.badge, { backgroundColor: withAlpha(color, 0.16) }]}>
                <Icon source={icon} size={16} color={color} />
              </View>
              <Text size={14} weight="semiBold" align="start" style={styles.wide}>
                {capabilityDetails[key].label}
              </Text>
              <Icon source={Check} size={16} color="success" />
            </Row>
            <SecondaryText align="start">{capabilityDetails[key].supported}</SecondaryText>
          </Card>
        );
      })}
    </Section>
  );
}

/**
 * Shows the token limits and the input and output types as a table of labels and values.
 */
export function TechnicalDetails({ model }: { model: ModelInfo }) {
  const copy = useCopy(getModelSelectorCopy);
  const { detail } = copy;
  const { inOwnDigits } = useLocalization();
  // Only the token figures go through inOwnDigits, since the other two rows are lists of words.
  // The label is also the React key, so the four labels must differ in each language.
  const rows = [
    [detail.contextWindow, inOwnDigits(formatTokenMetric(model.context_length, copy))],
    [detail.maxOutput, inOwnDigits(formatTokenMetric(model.max_completion_tokens, copy))],
    [detail.inputTypes, formatModalities(model.input_modalities, copy)],
    [detail.outputTypes, formatModalities(model.output_modalities, copy)],
  ] as const;

  // The replacement raises the first character of the value and each one after a space, and leaves
  // the rest alone: "text, image" becomes "Text, Image".
  return (
    <Section title={detail.technicalDetails}>
      <Card style={[styles.card, styles.table]}>
        {rows.map(([label, value]) => (
          <Row key={label} style={styles.line}>
            <Text size={14} color="mutedForeground">
              {label}
            </Text>
            <Text size={14} weight="medium" align="end" style={styles.wide}>
              {/* Not `textTransform`, because iOS would turn "128K" into "128k". */}
              {value.replace(/(^|\s)\S/g, (start) => start.toUpperCase())}
            </Text>
          </Row>
        ))}
      </Card>
    </Section>
  );
}

/**
 * The components above can use this constant although it is defined after them, because they read
 * it only when they render, once the module has loaded.
 */
const Section = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.section}>
    <SectionLabel role="heading" size={12} style={styles.title}>
      {title}
    </SectionLabel>
    {children}
  </View>
);

/**
 * Two use cases fit on a line: on a grid 300 wide each takes 146.4, and space-between leaves 7.2
 * between them. With a width of 50% there would be no gap. The table style comes after the card
 * style in its array, so its wider gap and padding win.
 */
const styles = StyleSheet.create({
  section: { gap: 8 },
  title: { letterSpacing: 0.6 },
  expander: { minHeight: 20, paddingHorizontal: 0, paddingVertical: 0 },
  card: { gap: 6, padding: 12, borderRadius: 14, borderWidth: StyleSheet.hairlineWidth },
  grid: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  useCase: { width: '48.8%' },
  line: { gap: 10 },
  badge: { width: 28, height: 28, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  wide: { flex: 1 },
  table: { gap: 12, padding: 14 },
});
