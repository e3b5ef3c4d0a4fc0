import { Redirect } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRecipe } from '@/recipes/data/recipes';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { goBack } from '@/ui/ScreenHeader';
import { EditorHeader } from '../components/EditorHeader';
import { RecipeEditor } from '../components/RecipeEditor';
import { useEditorTexts } from '../data/editorTexts';

const MAX_REFETCH_MS = 1000;

/** The id "new" opens an editor for a new recipe. */
export function RecipeEditScreen({ id }: { id: string }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.fill, { paddingTop: top, paddingBottom: bottom }]}>
      <View style={styles.fill}>
        <KeyboardAwareView bottomInsetApplied>
          {id === 'new' ? <RecipeEditor /> : <StoredRecipe id={id} />}
        </KeyboardAwareView>
      </View>
    </View>
  );
}

function StoredRecipe({ id }: { id: string }) {
  const { text } = useEditorTexts();
  const { colors } = useTheme();
  const userId = useAuth().user?.id;
  const { data, error, isPending, isFetching, failureCount, refetch } = useRecipe(id);
  // The editor reads the recipe only once. As the cached one may be outdated, this waits for a running refetch, but not
  // for long: on a bad connection, the author can begin with the cached one. Saving merges it with later changes.
  const isSlow = useHasLasted(isFetching ? 'fetching' : null, MAX_REFETCH_MS);
  const isReady = !isFetching || failureCount > 0 || isSlow;
  const [firstLoaded, setFirstLoaded] = useState(isReady ? data : undefined);
  if (data && isReady && !firstLoaded) setFirstLoaded(data);
  // If the recipe is deleted elsewhere, the editor stays open, so its content can be saved as a new one.
  const recipe = firstLoaded && (data ?? firstLoaded);
  if (recipe && recipe.user_id !== userId)
    return <Redirect href={{ pathname: '/recipe/[id]', params: { id } }} />;
  if (recipe) return <RecipeEditor recipe={recipe} />;

  return (
    <>
      <EditorHeader title={text('editor.edit')} onBack={goBack} />
      {isPending || data ? (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color={colors.primary} />
          <Text color="mutedForeground">{text('editor.loading')}</Text>
        </View>
      ) : (
        <ErrorState
          variant="screen"
          title={text('editor.loadError')}
          error={error}
          retrying={isFetching}
          onRetry={() => refetch()}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
});
