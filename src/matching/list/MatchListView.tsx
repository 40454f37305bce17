/*
 * Puts a MatchList on the screen and sends what the user does back to it. The chips, the order
 * switch, the count, the cards and the delete dialog all read the one store, so the view has no
 * copy that could fall out of step. Focus starts a load from the first page, and losing focus
 * makes a running one void. A deletion takes two steps: a card's onDelete sets pendingDeletion,
 * which opens the dialog, and its confirmation calls deletePending.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import Users from 'lucide-react-native/icons/users';
import { useCallback, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import { NextPageFooter } from '@/ui/loading/NextPageFooter';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { LiveText } from '@/ui/util/LiveText';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { madeMatches } from '../madeMatches';
import { MatchingLoader } from '../MatchingPage';
import { useOpenRelationshipMatchChat } from '../useOpenRelationshipMatchChat';
import { MatchCard } from './MatchCard';
import { MatchFilters } from './MatchFilters';
import { MatchList } from './MatchList';

/** The matches of whoever is signed in. They load anew whenever people come back to them. */
export function MatchListView() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const router = useRouter();
  // The initializer makes a single list for the life of the view. A new one on each render would
  // lose the matches and, as a dependency of the focus effect, set off a load every time.
  const [list] = useState(() => new MatchList());
  const state = useStore(list.state);
  const { matches, total, loading, pendingDeletion, isDeleting } = state;
  // A total of 0 is shown only after a load that went well, since during a load or after a failure
  // it may just mean that nothing is known yet. A total of 12 stays visible while the list is
  // refreshed.
  const isCounted = total > 0 || (!loading && !state.hasFailed);
  // One hook serves all the cards: each gets the same isOpeningChat and openingAssetId and can
  // compare the latter with its own match.
  const chat = useOpenRelationshipMatchChat();
  // The callback has to stay the same between renders. A new one would run the effect again, and
  // as load changes the state and so renders the view, that would never come to rest.
  useFocusEffect(
    useCallback(() => {
      // Starts at offset 0, so whoever had scrolled to 30 matches has the first page of 10 again
      // once the answer is there.
      void list.load();
      // The store calls back only on later changes, not on subscribing, which is why the load
      // above is needed as well. This one brings in a match that is finished while the list is in
      // view.
      const unsubscribe = madeMatches.subscribe(() => void list.load());
      return () => {
        unsubscribe();
        // `loading` keeps its value here, as the answer that would clear it is now ignored; the
        // load on the next focus sets it anew.
        list.leave();
      };
    }, [list]),
  );

  // The loader replaces the list only while a first page is awaited and nothing is held, so people
  // who come back see their old cards during the load. Reaching the end and tapping the footer's
  // action may both ask for the same page; loadMore drops the second, because `loading` is set by
  // then. The dialog can't be cancelled while isDeleting holds, which agrees with askToDelete
  // ignoring calls during that time.
  return (
    <>
      <View style={[styles.column, styles.controls]}>
        <MatchFilters selected={state.filter} onSelect={(filter) => list.choose({ filter })} />
        <View style={styles.summary}>
          <TextAction
            label={t(`relationship_match:list.${state.order === -1 ? 'timeDescending' : 'timeAscending'}`)}
            icon={<ArrowUpDown aria-hidden size={14} color={colors.TEXT.QUATERNARY} />}
            onPress={() => list.choose({ order: state.order === -1 ? 1 : -1 })}
          />
          <Text numberOfLines={2} style={styles.total}>
            {isCounted && t('relationship_match:list.totalCount', { total })}
          </Text>
        </View>
      </View>
      {loading === 'initial' && matches.length === 0 ? (
        <MatchingLoader />
      ) : (
        <NoScrollBarFlatList
          data={matches}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <MatchCard
              match={item}
              onView={() => router.push({ pathname: '/relationship/[id]', params: { id: item.id } })}
              onAskAI={() => void chat.openChat(item, { origin: 'list' })}
              onDelete={() => list.askToDelete(item)}
              isOpeningChat={chat.isOpeningChat}
              openingAssetId={chat.openingAssetId}
            />
          )}
          refreshing={loading === 'refresh'}
          onRefresh={() => void list.load('refresh')}
          initialNumToRender={4}
          onEndReachedThreshold={0.25}
          onEndReached={() => list.loadMore()}
          style={styles.list}
          contentContainerStyle={[styles.column, styles.cards]}
          ListEmptyComponent={<NoMatches hasFailed={state.hasFailed} onRetry={() => void list.load()} />}
          ListFooterComponent={
            <NextPageFooter isLoading={loading === 'more'}>
              {matches.length < total && matches.length > 0 && (
                <TextAction
                  label={t('relationship_match:list.loadMore')}
                  icon={<ChevronRight aria-hidden size={16} color={colors.TEXT.QUATERNARY} />}
                  onPress={() => list.loadMore()}
                />
              )}
            </NextPageFooter>
          }
        />
      )}
      <View style={[styles.column, styles.create]}>
        <Button
          size="large"
          leftIcon={<Plus size={20} color={colors.TEXT.QUATERNARY} />}
          onPress={() => router.push('/relationship/create')}
        >
          {t('relationship_match:actions.create')}
        </Button>
      </View>
      <ActionConfirmModal
        visible={pendingDeletion !== undefined}
        title={t('relationship_match:deleteDialog.title')}
        cancelText={t('relationship_match:actions.cancelSelection')}
        confirmText={t('relationship_match:list.deleteRecord')}
        confirmTextStyle={{ color: colors.STATUS.ERROR }}
        cancelDisabled={isDeleting}
        confirmLoading={isDeleting}
        onCancel={() => list.askToDelete(undefined)}
        onConfirm={() => list.deletePending()}
      >
        <Text style={[styles.question, { color: colors.TEXT.SECONDARY }]}>
          {t('relationship_match:deleteDialog.description')}
        </Text>
      </ActionConfirmModal>
    </>
  );
}

/**
 * Fills the list's place when there are no cards, with one text for a failure and another for a
 * user without matches. A retry loads as 'initial', so with nothing held the loader takes over
 * until the answer comes.
 */
function NoMatches({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => void }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // A hook has to run on every render, so the failure is passed in as a condition instead of
  // standing in an if around the call.
  useRetryOnReturn(hasFailed, onRetry);
  return (
    <View style={styles.empty}>
      <Users aria-hidden size={44} color={colors.TEXT.QUINARY} strokeWidth={1.4} />
      <LiveText style={styles.emptyText}>
        {t(`relationship_match:states.${hasFailed ? 'error' : 'empty'}`)}
      </LiveText>
      {hasFailed && (
        <TextAction
          label={t('relationship_match:actions.retry')}
          icon={<ChevronRight aria-hidden size={16} color={colors.TEXT.QUATERNARY} />}
          onPress={onRetry}
        />
      )}
    </View>
  );
}

/**
 * The label is also the accessible name, so the icons passed in are hidden from screen readers.
 * The minimum height of 32 and a hitSlop of 8 above and below give a touch area at least 48 high.
 */
function TextAction({ label, icon, onPress }: { label: string; icon: ReactNode; onPress: () => void }) {
  const { colors } = useTheme();
  return (
    <NativePressable accessibilityLabel={label} hitSlop={8} onPress={onPress} style={styles.action}>
      <Text numberOfLines={2} style={[styles.actionText, { color: colors.TEXT.QUATERNARY }]}>
        {label}
      </Text>
      {icon}
    </NativePressable>
  );
}

/**
 * `cards` and `empty` both need flexGrow: the first stretches the content to the height of the
 * list, the second fills that height and so centres its text. flexShrink on `total` and
 * `actionText` lets long translations wrap to their two lines instead of pushing their neighbour
 * out of the row.
 */
const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 760, alignSelf: 'center' },
  controls: { gap: SPACE.S, paddingVertical: SPACE.S },
  summary: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingHorizontal: SPACE.L,
  },
  total: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: PAPER_TEXT },
  list: { flex: 1 },
  cards: { flexGrow: 1, gap: SPACE.M, padding: SPACE.L, paddingTop: SPACE.XS },
  create: { paddingHorizontal: SPACE.L, paddingVertical: SPACE.M },
  question: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.M, padding: SPACE.XL },
  emptyText: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: PAPER_TEXT },
  action: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.XS,
  },
  actionText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '500' },
});
