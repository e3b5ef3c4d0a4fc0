/*
 * Builds the consent page from five groups: a header, two lists, the reassurances, and a footer
 * with links and a possible error. The two constant tables give the rows of the lists, and their
 * keys are extended to find the translated texts. One consent object is created in the screen and
 * handed to the parts that show or change the answer. The groups slide in one after the other,
 * matched by position to a list of prepared motions, so both lists need the same length and order.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import FileText from 'lucide-react-native/icons/file-text';
import Globe from 'lucide-react-native/icons/globe';
import Image from 'lucide-react-native/icons/image';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Mic from 'lucide-react-native/icons/mic';
import Plug from 'lucide-react-native/icons/plug';
import Search from 'lucide-react-native/icons/search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { Text } from '@/ui/controls/Text';
import { useScreenName } from '@/ui/hooks/useScreenName';
import { IconTile } from '@/ui/IconTile';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { ConsentAnswers } from '../components/consent/ConsentAnswers';
import { ConsentCard } from '../components/consent/ConsentCard';
import { ConsentFailure } from '../components/consent/ConsentFailure';
import { ConsentLinks } from '../components/consent/ConsentLinks';
import { consentColors } from '../components/consent/consentColors';
import { Reassurances } from '../components/consent/Reassurances';
import { useAIConsent, useAIConsentCopy } from '../components/consent/useAIConsent';

/**
 * Each key stands for two texts: 'data.audio' becomes 'data.audio.label' and 'data.audio.detail',
 * so a new row needs both. `as const` keeps the keys as literal types, which lets the compiler
 * check the combined keys instead of seeing any string.
 */
const processedData = [
  { icon: MessageCircle, key: 'data.messages' },
  { icon: FileText, key: 'data.documents' },
  { icon: Mic, key: 'data.audio' },
  { icon: BookOpen, key: 'data.knowledge' },
  { icon: ClipboardList, key: 'data.meetings' },
] as const;

/**
 * The labels are names and are shown untranslated. Each key leads to a `.detail` and a `.purpose`
 * text, which are joined with " · " into the second line of the row.
 */
const providers = [
  { icon: Globe, label: 'OpenRouter', key: 'provider.openrouter' },
  { icon: Mic, label: 'Deepgram', key: 'provider.deepgram' },
  { icon: Image, label: 'FAL', key: 'provider.fal' },
  { icon: Search, label: 'Exa', key: 'provider.exa' },
  { icon: Plug, label: 'Composio', key: 'provider.composio' },
] as const;

/** Shows which data the AI receives and who processes it, and asks the user to agree. */
export function AIConsentScreen() {
  // Read once for the whole screen: the failure message, the answers and the scrolling below must
  // all follow the same progress.
  const consent = useAIConsent();
  const { text } = useAIConsentCopy();
  const insets = useSafeAreaInsets();
  const scroller = useRef<ScrollView>(null);
  useScreenName(text('header.title'));
  // The order here is the order on the screen, and also picks the entrance of each group. A sixth
  // group would get no motion until `entrances` has a sixth delay. The keys are needed because
  // React receives the groups as an array.
  const groups = [
    <Header key="header" />,
    <Section key="data" title={text('section.processed')}>
      <ConsentCard
        rows={processedData.map(({ icon, key }) => ({
          icon,
          label: text(`${key}.label`),
          detail: text(`${key}.detail`),
        }))}
      />
    </Section>,
    <Section key="providers" title={text('section.providers')}>
      <ConsentCard
        rows={providers.map(({ icon, label, key }) => ({
          icon,
          label,
          detail: `${text(`${key}.detail`)} · ${text(`${key}.purpose`)}`,
        }))}
      />
    </Section>,
    <Section key="safe" title={text('section.safe')}>
      <Reassurances />
    </Section>,
    <View key="footer">
      <ConsentLinks />
      <ConsentFailure consent={consent} />
    </View>,
  ];

  // `ConsentAnswers` stands outside the scroll view, so it stays in place while the texts move.
  // The extra padding lets the last group scroll well clear of the bottom edge: with a bottom
  // inset of 34, it is 194. The scroll to an error waits for the change of the content's size
  // because, before the message is laid out, the end of the content would still be the old one.
  return (
    <View style={[styles.screen, gradient]}>
      <ScrollView
        ref={scroller}
        // An error appears at the very end, so this scrolls there.
        onContentSizeChange={() => consent.progress?.outcome === 'failed' && scroller.current?.scrollToEnd()}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingTop: insets.top + 40, paddingBottom: insets.bottom + 160 },
        ]}
      >
        <Entering>{groups}</Entering>
      </ScrollView>
      <ConsentAnswers consent={consent} />
    </View>
  );
}

function Header() {
  const { text } = useAIConsentCopy();
  return (
    <View style={styles.header}>
      <IconTile icon={Sparkles} color="primary" size={60} iconSize={30} />
      <Text
        role="heading"
        size={30}
        lineHeight={36}
        weight="bold"
        color={consentColors.ink}
        align="center"
        style={styles.title}
      >
        {text('header.title')}
      </Text>
      <Text lineHeight={22} color={consentColors.subtitle} align="center">
        {text('header.subtitle')}
      </Text>
    </View>
  );
}

/**
 * Its heading has level 2, below the heading of the page, so that screen readers get the
 * structure. The title sits 10 from its content, while the groups are 28 apart, which shows what
 * belongs together.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text
        role="heading"
        aria-level={2}
        size={14}
        lineHeight={20}
        weight="semiBold"
        color={consentColors.label}
        align="start"
      >
        {title}
      </Text>
      {children}
    </View>
  );
}

/** Moves its children up into place, one after the other. */
function Entering({ children }: { children: ReactNode[] }) {
  // The children must be a real array, as a single element has no `map`. The index serves both as
  // the key and to find the motion, and a group beyond the prepared motions gets `null`.
  return children.map((child, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the groups never change
    <MotionView key={index} motion={entrances[index] ?? null}>
      {child}
    </MotionView>
  ));
}

/**
 * Built once when the module loads, so a new render doesn't define the motions again. The last
 * group starts after 480 ms and is in place at 980 ms. It rises by 20 px, the others by 24. The
 * fill mode 'backwards' applies the first frame during the delay too: without it, a late group
 * would be visible at once, then vanish and fade in.
 */
const entrances = [0, 120, 240, 360, 480].map((delay, index, { length }) =>
  defineMotion({
    frames: {
      from: { opacity: 0, transform: `translateY(${index === length - 1 ? 20 : 24}px)` },
      to: { opacity: 1, transform: 'translateY(0px)' },
    },
    animationDuration: '500ms',
    animationDelay: `${delay}ms`,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'backwards',
  }),
);

/**
 * The gradient begins and ends in the plain background colour that `styles.screen` also sets, and
 * only its middle differs. A change to `consentColors.background` therefore reaches both, but the
 * middle colour has to be adapted by hand.
 */
const { background } = consentColors;
const gradient = backgroundGradient(`linear-gradient(${background}, #161210, ${background})`);

/**
 * On a phone 390 wide, the content is 342 wide after the padding. On a wide window the column
 * stops at 560, padding included, and stays centred.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: consentColors.background },
  content: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    gap: 28,
    paddingHorizontal: 24,
  },
  header: { alignItems: 'center', gap: 12 },
  title: { marginTop: 4, letterSpacing: -0.6 },
  section: { gap: 10 },
});
