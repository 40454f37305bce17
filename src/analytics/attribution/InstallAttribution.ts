import { keyValue } from '@/platform/keyValue';
import { fingerprintStringForDiagnostics } from '@/core/logs/AuthDiagnostics';
import {
  SINGULAR_DEEP_LINK_STORAGE_KEY,
  SINGULAR_DEVICE_ATTRIBUTION_STORAGE_KEY,
} from '@/core/storage/StorageKeys';
import { isRecord } from '@/core/util/json';
import { SerialQueue } from '@/core/util/serialQueue';
import { withinTime } from '@/core/util/withinTime';
import { queueSingularDeepLink } from './DeepLinkCoordinator';
import { InstallSource } from './InstallSource';
import { ATTRIBUTION_WAIT_MS, LateValue } from './LateValue';
import { logAttribution, summarizeDeepLinkForDiagnostics } from './singularDiagnostics';
import {
  isSingularDeepLinkMetadataActive,
  normalizeSingularDeepLink,
  normalizeSingularDeviceAttribution,
  normalizeStoredSingularDeepLink,
  normalizeStoredSingularDeviceAttribution,
  urlParameterEntries,
  type SingularDeepLinkMetadata,
  type SingularDeviceAttribution,
} from './SingularMetadata';
import { readStoredSdid, readStoredValue, storeSdid, storeValue, toSdid } from './storedAttribution';

const STORED_RECORDS_LIMIT_MS = 300;

/**
 * What the attribution SDK knows of this install: its name for the device (SDID), the campaign and the latest link.
 * All of it comes when it likes, in any order, is kept over restarts, and outlives the user who is signed in.
 */
export class InstallAttribution {
  protected initialized = false;
  protected readonly sdid = new LateValue<string>();
  protected readonly deviceAttribution = new LateValue<SingularDeviceAttribution>();
  protected deepLink: SingularDeepLinkMetadata | null = null;
  protected readonly source = new InstallSource(
    () => this.warmAttributionMetadata(),
    () => this.summarizeHeld(),
  );
  private deepLinkStateGeneration = 0;
  private readonly deepLinkStorage = new SerialQueue();

  getSdid(timeoutMs = ATTRIBUTION_WAIT_MS): Promise<string | null> {
    return this.sdid.get(this.initialized ? timeoutMs : 0);
  }

  getDeviceAttribution(timeoutMs = ATTRIBUTION_WAIT_MS): Promise<SingularDeviceAttribution | null> {
    return this.deviceAttribution.get(this.initialized ? timeoutMs : 0);
  }

  getActiveDeepLink(): SingularDeepLinkMetadata | null {
    if (this.deepLink && !isSingularDeepLinkMetadataActive(this.deepLink)) {
      this.deepLink = null;
      this.source.refreshSourceStateAfterDeepLinkCleared(this.deviceAttribution.current, 'expired_deep_link');
    }
    return this.deepLink;
  }

  /** The waits begin as soon as there is something to wait for, so that a sign-in seldom has to. */
  private warmAttributionMetadata(): void {
    void this.getSdid();
    void this.getDeviceAttribution();
  }

  // What the SDK delivers

  protected handleSdidReceived(value: unknown): void {
    const sdid = toSdid(isRecord(value) ? value.sdid : value);
    if (!sdid) return;
    logAttribution('singular_sdid_received', summarizeSdid(sdid));
    // Memory keeps what can't be stored.
    storeSdid(sdid).catch(() => undefined);
    this.sdid.arrive(sdid);
  }

  protected handleDeviceAttributionReceived(raw: unknown): void {
    const attribution = normalizeSingularDeviceAttribution(raw);
    if (!attribution) {
      const rawKeys = summarizeNames(isRecord(raw) ? Object.keys(raw) : []);
      logAttribution('singular_device_attribution_ignored_empty', { rawKeys });
      return;
    }
    storeValue(SINGULAR_DEVICE_ATTRIBUTION_STORAGE_KEY, attribution).catch(() => undefined);
    this.deviceAttribution.arrive(attribution);
    this.source.updateFromDeviceAttribution(attribution, 'device_attribution');
    logAttribution('singular_device_attribution_received', {
      network: attribution.network,
      hasCampaignId: attribution.campaignId !== undefined,
      hasCampaignName: attribution.campaignName !== undefined,
      hasClickTimestamp: attribution.clickTimestamp !== undefined,
      receivedAt: attribution.receivedAt,
    });
  }

  protected handleSingularLink(given: unknown): void {
    this.deepLinkStateGeneration += 1;
    const params = isRecord(given) ? given : {};
    const link = normalizeSingularDeepLink(params);
    const urlParameters = urlParameterEntries(params.urlParameters);
    logAttribution('singular_link_callback_received', {
      hasRawDeeplink: Boolean(params.deeplink),
      rawIsDeferred: params.isDeferred === true,
      hasRawPassthrough: Boolean(params.passthrough),
      urlParameterCount: urlParameters.length,
      urlParameterKeys: summarizeNames(urlParameters.map(([name]) => name)),
      normalizedDeepLink: summarizeDeepLinkForDiagnostics(link),
    });
    if (link) {
      this.deepLink = link;
      this.source.confirmSingularSource('deep_link');
      void this.queueDeepLinkStorageOperation(() => storeValue(SINGULAR_DEEP_LINK_STORAGE_KEY, link));
    }
    const queuedForNavigation = queueSingularDeepLink(params);
    const storedDeepLink = summarizeDeepLinkForDiagnostics(this.deepLink);
    logAttribution('singular_link_callback_processed', { queuedForNavigation, storedDeepLink });
  }

  /** Writes and removals in the order of their causes. */
  private queueDeepLinkStorageOperation(operation: () => Promise<void>): Promise<void> {
    return this.deepLinkStorage.run(operation).catch(() => undefined);
  }

  // What earlier runs stored

  /** A slow store doesn't hold up the start: what comes later still counts, unless the SDK was quicker. */
  protected async hydrateStoredMetadataWithTimeout(): Promise<void> {
    const loads = Promise.allSettled([
      this.loadStoredSdid(),
      this.loadStoredDeviceAttribution(),
      this.loadStoredDeepLink(),
    ]);
    await withinTime(STORED_RECORDS_LIMIT_MS, loads).catch(() => undefined);
  }

  private async loadStoredSdid(): Promise<void> {
    const sdid = await readStoredSdid();
    if (!sdid || this.sdid.current) return;
    logAttribution('singular_stored_sdid_loaded', summarizeSdid(sdid));
    this.sdid.arrive(sdid);
  }

  private async loadStoredDeviceAttribution(): Promise<void> {
    const value = await readStoredValue(SINGULAR_DEVICE_ATTRIBUTION_STORAGE_KEY);
    const attribution = normalizeStoredSingularDeviceAttribution(value);
    if (!attribution || this.deviceAttribution.current) return;
    this.deviceAttribution.arrive(attribution);
    this.source.updateFromDeviceAttribution(attribution, 'stored_device_attribution');
  }

  private async loadStoredDeepLink(): Promise<void> {
    const generation = this.deepLinkStateGeneration;
    const value = await readStoredValue(SINGULAR_DEEP_LINK_STORAGE_KEY);
    if (value === undefined || generation !== this.deepLinkStateGeneration || this.deepLink) return;
    const link = normalizeStoredSingularDeepLink(value);
    if (link && isSingularDeepLinkMetadataActive(link)) {
      this.deepLink = link;
      this.source.confirmSingularSource('stored_deep_link');
    } else {
      await this.queueDeepLinkStorageOperation(() => keyValue.remove(SINGULAR_DEEP_LINK_STORAGE_KEY));
    }
  }

  // Diagnostics

  protected summarizeHeld() {
    return {
      hasSdid: this.sdid.current !== null,
      hasDeviceAttribution: this.deviceAttribution.current !== null,
      activeDeepLink: summarizeDeepLinkForDiagnostics(this.deepLink),
    };
  }

  protected summarizeInstall() {
    return {
      ...this.summarizeHeld(),
      sdidFingerprint: fingerprintStringForDiagnostics(this.sdid.current),
      sourceState: this.source.state,
    };
  }
}

const summarizeSdid = (sdid: string) => ({
  sdidFingerprint: fingerprintStringForDiagnostics(sdid),
  sdidLength: sdid.length,
});

/** Anybody can write a link with endless names, which would push everything else out of the log. */
const summarizeNames = (names: unknown[]) => names.slice(0, 20).map((name) => String(name).slice(0, 128));
