import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { formatAnswer } from '@/chat/activity/data/questions/cardLayout';
import { quizPosition } from '@/chat/activity/data/questions/quiz';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useQuestionViewport } from '@/chat/screen/components/list/QuestionViewport';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useKeepRowRendered } from '@/ui/list/keepRowRendered';
import { Notice } from '@/ui/Notice';
import { CardFrame } from '../CardFrame';
import { useQuestionCard } from './CardContext';
import { SmallText } from './cardParts';

const TITLES = {
  questionnaire: 'A few quick choices',
  next_steps: 'Where next?',
  quiz: 'Check your understanding',
} as const;

/** `parked`: the run has ended without an answer. The user can still answer. */
type Props = PropsWithChildren<{ requestId: string; parked?: boolean }>;

/** The frame of all question cards. */
export function QuestionCardFrame({ requestId, parked, children }: Props) {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { questions, draft, layout, isLocked, inferring, hasComposerText } = useQuestionCard();
  const { mode, stepped, stepIndex, onReview, answersView } = layout;
  const [collapsed, setCollapsed] = useState(false);
  // An upload ends with the card.
  useKeepRowRendered(isLocked);
  const keepInViewProps = useKeepInView(
    requestId,
    `${stepIndex} ${onReview} ${draft.index}`,
    hasComposerText,
  );

  // The first question also describes the whole card.
  const { title = t(TITLES[mode]), description } = questions[0]?.presentation ?? {};
  const count =
    questions.length === 1 ? t('1 question') : t('{{count}} questions', { count: questions.length });
  // A quiz has no steps, but counts its questions in `draft.index`.
  const isAtStart = stepped ? stepIndex === 0 && !onReview : draft.index === 0 && !draft.results;
  const summary = Object.values(answersView).map(formatAnswer).join(' · ');

  return (
    <CardFrame aria-label={title} {...keepInViewProps}>
      <View style={styles.head}>
        <View style={styles.titles}>
          <Notice role="status">
            <Text role="heading" aria-level={3} size={16} lineHeight={22} weight="semiBold">
              {title}
            </Text>
          </Notice>
          {mode === 'quiz' && (
            <SmallText>{`${t(quizPosition(questions, draft).isPractice ? 'Practice' : 'Test')} · ${count}`}</SmallText>
          )}
          {collapsed && summary ? <SmallText numberOfLines={1}>{summary}</SmallText> : null}
          {!collapsed && isAtStart && description ? (
            <SmallText numberOfLines={3}>{description}</SmallText>
          ) : null}
          {!collapsed && parked && <SmallText>{t('Waiting for your answer')}</SmallText>}
          {!collapsed && inferring && <SmallText role="status">{t('Reading your answers…')}</SmallText>}
        </View>
        {!collapsed && isLocked && <ActivityIndicator color={colors.primary} />}
        <IconButton
          icon={collapsed ? ChevronDown : ChevronUp}
          label={t(collapsed ? 'Expand questions' : 'Collapse questions')}
          expanded={!collapsed}
          size={24}
          iconSize={18}
          color="mutedForeground"
          onPress={() => setCollapsed(!collapsed)}
        />
      </View>
      {!collapsed && children}
    </CardFrame>
  );
}

/** Scrolls the card into view whenever it shows another page or changes its height. */
function useKeepInView(requestId: string, page: string, hasComposerText: boolean) {
  const viewport = useQuestionViewport();
  const ref = useRef<View>(null);
  const lastHeight = useRef<number | null>(null);
  const lastPage = useRef(page);

  useEffect(
    () => (ref.current ? viewport?.registerQuestion(requestId, ref.current) : undefined),
    [viewport, requestId],
  );
  useEffect(() => {
    if (lastPage.current !== page) viewport?.revealQuestion(requestId);
    lastPage.current = page;
  }, [viewport, requestId, page]);

  function onLayout({ nativeEvent }: LayoutChangeEvent) {
    const height = Math.round(nativeEvent.layout.height);
    // A new height scrolls the card into view, even if the user has scrolled away. But while they answer in the
    // composer, the card changes at every pause: it says that it reads the text, and which answers it has found.
    const hasNewHeight = lastHeight.current !== null && lastHeight.current !== height;
    if (hasNewHeight && !hasComposerText) viewport?.revealQuestion(requestId);
    else viewport?.layoutChanged();
    lastHeight.current = height;
  }
  return { ref, onLayout };
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  titles: { flex: 1, gap: 2 },
});
