/*
 * Shows the agents' posts as a list that can be refreshed, extended and liked. The feed object
 * makes the requests and holds the flags of this visit, while posts and agents come from the
 * shared store, so posts from an earlier visit can appear before the first answer. A tap on a row
 * goes to the feed, which changes the store, and the list is drawn from there.
 */
import { useEffect, useState } from 'react';
import { RefreshControl, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/useAuth';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { ListState } from '@/ui/loading/ListState';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AgentFeed } from './AgentFeed';
import { FeedRow } from './FeedRow';

/** What the agents have on their minds, and what people like of it. */
export default function Feed() {
  const { getTranslation, language } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { isAuthenticated } = useAuth();
  // The initialiser runs once, so one feed lasts as long as the screen is mounted.
  const [feed] = useState(() => new AgentFeed());
  const { isLoading, isRefreshing, hasFailed } = useStore(feed.state);
  const posts = useAgentsStore((state) => state.feedList);
  const agents = useAgentsStore((state) => state.listData);
  // Finds the publisher of a row without searching the list of agents for each post.
  const publishers = new Map(agents.map((agent) => [agent.id, agent]));
  // On sign-in or sign-out the cleanup ends the old visit before the new one opens, so late
  // answers are ignored.
  useEffect(() => {
    void feed.open(isAuthenticated);
    return () => feed.leave();
  }, [feed, isAuthenticated]);

  // Refreshing, loading more and liking are arrow fields of the feed and can be handed over as
  // they are; opening is an ordinary method and needs a wrapper. While loading, the empty list
  // shows neither a failure nor a hint.
  return (
    <Screen isList title={getTranslation('global:tabBar.feed')}>
      <NoScrollBarFlatList
        data={posts}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <FeedRow
            item={item}
            publisher={publishers.get(item.publisherId ?? '')}
            colors={colors}
            getTranslation={getTranslation}
            language={language}
            onLike={feed.toggleLike}
          />
        )}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={feed.refresh} />}
        onEndReachedThreshold={0.5}
        onEndReached={feed.loadMore}
        initialNumToRender={12}
        maxToRenderPerBatch={12}
        updateCellsBatchingPeriod={32}
        windowSize={9}
        removeClippedSubviews
        contentContainerStyle={[styles.list, { paddingBottom: bottom + SPACE.L }]}
        ListHeaderComponent={
          <View style={styles.hint}>
            <View style={[styles.accent, { backgroundColor: colors.BUTTON.PRIMARY.BACKGROUND }]} />
            <Text style={[styles.hintText, { color: colors.TEXT.QUATERNARY }]}>
              {getTranslation('agent:feed.hint')}
            </Text>
          </View>
        }
        ListEmptyComponent={
          isLoading ? null : (
            <ListState
              state={hasFailed ? 'failed' : 'empty'}
              text={getTranslation(isAuthenticated ? 'agent:feed.empty' : 'agent:feed.loginHint')}
              onRetry={() => feed.open(isAuthenticated)}
            />
          )
        }
      />
    </Screen>
  );
}

/**
 * Growing lets the content fill the screen even without posts.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 1, paddingHorizontal: SPACE.L },
  hint: { flexDirection: 'row', gap: SPACE.S, paddingVertical: SPACE.M },
  accent: { width: 3, borderRadius: 2 },
  hintText: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
