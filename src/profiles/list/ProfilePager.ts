// A list of profiles that loads page by page, is searched while the user types, and shows what it showed last time until
// the server has answered. The list screen and the dialog that picks people both stand on it.
import { createStore } from 'zustand/vanilla';
import type { SearchQuery, SearchResultPage } from '@/core/http/search';
import { pinDefaultProfile } from '../profileList';
import { tellOfProfile, withoutDeleted } from '../profileChanges';
import {
  changeProfileListInCache,
  loadProfileListFromCache,
  saveProfileListToCache,
} from '../profileListCache';
import { buildProfilesPayload, PROFILE_SEARCH_PAGE_SIZE } from '../profileSearch';
import type { Profile, ProfileSortRule } from '../types';

export type LoadReason = 'init' | 'search' | 'sort' | 'refresh' | 'load-more' | 'delete-default-refresh';
export type ProfilePage = SearchResultPage<Profile>;

export interface PagerSetup {
  /** Where the profiles are kept. Others may change them too. */
  shelf: {
    read(): { profiles: readonly Profile[]; total: number };
    write(profiles: Profile[], pagination: ProfilePage['pagination']): void;
  };
  /** Asks the server. It reports a failure itself, and then answers nothing. */
  ask(query: SearchQuery, reason: LoadReason): Promise<ProfilePage | undefined>;
  sortRule(): ProfileSortRule;
  /** Whether the next opening may begin with what this load has brought. */
  isWorthKeeping(load: { reason: LoadReason; searchText: string }): boolean;
  /** A fresh start brings as many profiles as were there, so that nobody loses their place. */
  keepsLength: boolean;
}

export interface PagerActivity {
  searchText: string;
  /** A first page is on its way, and the user waits for it. */
  isLoading: boolean;
  isLoadingMore: boolean;
  isRefreshing: boolean;
  /** Why the first page was wanted that never came. Until it comes, what is shown has no next page. */
  missing: LoadReason | undefined;
  /** Another one for every other search and order. */
  listNumber: number;
}

const SEARCH_DELAY_MS = 500;
const atRest: Omit<PagerActivity, 'listNumber'> = {
  searchText: '',
  isLoading: false,
  isLoadingMore: false,
  isRefreshing: false,
  missing: undefined,
};

export class ProfilePager {
  readonly activity = createStore<PagerActivity>()(() => ({ ...atRest, isLoading: true, listNumber: 0 }));
  private userId: string | undefined;
  /** Counts the requests. An answer to any but the newest is out of date. */
  private newest = 0;
  private isAsking = false;
  private isScrolled = false;
  private openingLimit = PROFILE_SEARCH_PAGE_SIZE;
  private pendingSearch: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly setup: PagerSetup) {}

  /** Shows the list as it was last time, if `fromCache` allows, and then as the server has it. */
  async open(userId: string | undefined, fromCache = true): Promise<void> {
    this.userId = userId;
    const request = this.begin({ isLoading: true });
    const cached = fromCache && userId ? await loadProfileListFromCache(userId) : [];
    if (request !== this.newest) return;

    this.openingLimit = PROFILE_SEARCH_PAGE_SIZE;
    if (cached.length > 0) {
      if (this.setup.keepsLength) this.openingLimit = Math.max(this.openingLimit, cached.length);
      const total = Math.max(this.setup.shelf.read().total, cached.length);
      this.show(cached, { offset: 0, limit: PROFILE_SEARCH_PAGE_SIZE, total });
      this.activity.setState({ isLoading: false });
    }
    await this.askFirstPage(request, 'init', this.openingLimit);
  }

  /** Whatever is still on its way comes too late. */
  close(): void {
    this.cancelSearch();
    this.newest++;
    this.isAsking = false;
    this.activity.setState(atRest);
  }

  /** For every edit of the search text: typing never waits for an answer. */
  search(searchText: string, onSearch?: () => void): void {
    this.cancelSearch();
    this.activity.setState({ searchText });
    this.pendingSearch = setTimeout(
      () => {
        this.pendingSearch = undefined;
        onSearch?.();
        void this.reload('search');
      },
      searchText.trim() ? SEARCH_DELAY_MS : 0,
    );
  }

  /** A first page anew. Answers with what is shown now, and with nothing after a failure or when overtaken. */
  reload(reason: LoadReason, isSeen = true): Promise<Profile[] | undefined> {
    const request = this.begin(isSeen ? { isLoading: true } : {});
    return this.askFirstPage(request, reason, this.limitFor(reason));
  }

  async refresh(): Promise<void> {
    this.activity.setState({ isRefreshing: true });
    await this.reload('refresh', false);
    this.activity.setState({ isRefreshing: false });
  }

  noteScroll(): void {
    this.isScrolled = true;
  }

  /** Since the last first page. */
  hasScrolled = (): boolean => this.isScrolled;

  /** The next page, if there is one and nothing else is going on. */
  async loadMore(): Promise<void> {
    if (this.isAsking || this.pendingSearch) return;
    const { missing } = this.activity.getState();
    if (missing) return void (await this.reload(missing, false));
    const { profiles, total } = this.setup.shelf.read();
    if (total <= profiles.length) return;

    const request = this.begin({ isLoadingMore: true });
    const page = await this.ask('load-more', profiles.length, PROFILE_SEARCH_PAGE_SIZE);
    if (!this.end(request) || !page?.results?.length) return;
    const shown = this.setup.shelf.read().profiles;
    this.take('load-more', withoutRepeats([...shown, ...page.results]), page.pagination);
  }

  /** Takes profiles off the list that no longer exist. */
  async forget(ids: readonly string[]): Promise<void> {
    ids.forEach((id) => tellOfProfile(id));
    const { profiles, total } = this.setup.shelf.read();
    // Some may belong to another search, and were never counted in this one.
    const gone = profiles.length - withoutDeleted(profiles).length;
    const limit = PROFILE_SEARCH_PAGE_SIZE;
    const left = this.show(profiles, { offset: 0, limit, total: Math.max(total - gone, 0) });

    if (this.isWorthKeeping('refresh')) return saveProfileListToCache(left, this.userId);
    await changeProfileListInCache(this.userId, withoutDeleted);
  }

  private async askFirstPage(request: number, reason: LoadReason, limit: number) {
    this.isScrolled = false;
    const page = await this.ask(reason, 0, limit);
    if (!this.end(request)) return undefined;
    this.activity.setState({ missing: page ? undefined : reason });
    if (!page) return undefined;
    if (reason === 'search' || reason === 'sort') {
      this.activity.setState(({ listNumber }) => ({ listNumber: listNumber + 1 }));
    }
    const results = page.results ?? [];
    return this.take(reason, results, page.pagination ?? { offset: 0, limit, total: results.length });
  }

  private ask(reason: LoadReason, offset: number, limit: number) {
    const { searchText } = this.activity.getState();
    const sortRule = this.setup.sortRule();
    return this.setup.ask(buildProfilesPayload({ searchText, sortRule, offset, limit }), reason);
  }

  private begin(doing: Partial<PagerActivity>): number {
    this.isAsking = true;
    this.activity.setState({ isLoadingMore: false, ...doing });
    return ++this.newest;
  }

  /** Whether the request that has come to its end still counts. */
  private end(request: number): boolean {
    if (request !== this.newest) return false;
    this.isAsking = false;
    this.activity.setState({ isLoading: false, isLoadingMore: false });
    return true;
  }

  private take(reason: LoadReason, profiles: readonly Profile[], pagination: ProfilePage['pagination']) {
    const shown = this.show(profiles, pagination);
    if (this.isWorthKeeping(reason)) void saveProfileListToCache(shown, this.userId);
    return shown;
  }

  private show(profiles: readonly Profile[], pagination: ProfilePage['pagination']): Profile[] {
    const shown = pinDefaultProfile(withoutDeleted(profiles));
    this.setup.shelf.write(shown, pagination);
    return shown;
  }

  private isWorthKeeping(reason: LoadReason): boolean {
    const { searchText } = this.activity.getState();
    return this.setup.isWorthKeeping({ reason, searchText: searchText.trim() });
  }

  private limitFor(reason: LoadReason): number {
    if (reason === 'search' || !this.setup.keepsLength) return PROFILE_SEARCH_PAGE_SIZE;
    return Math.max(this.openingLimit, this.setup.shelf.read().profiles.length);
  }

  private cancelSearch(): void {
    clearTimeout(this.pendingSearch);
    this.pendingSearch = undefined;
  }
}

/** Profiles that were added meanwhile push others onto the next page. */
function withoutRepeats(profiles: readonly Profile[]): Profile[] {
  const ids = new Set<string>();
  return profiles.filter(({ id }) => !ids.has(id) && ids.add(id));
}
