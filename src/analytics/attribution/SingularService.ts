import { device } from '@/platform/device';
import {
  isSingularNativeModuleAvailable,
  loadSingularSdk,
  type SingularConfig,
  type SingularSdk,
} from '@/platform/singularSdk';
import { trackingPermission } from '@/platform/trackingPermission';
import {
  AppRegion,
  isDevelopmentEnv,
  isSingularEnabled,
  isSingularSupportedPackage,
  SingularAttWaitSeconds,
  SingularDdlTimeoutSeconds,
  SingularDistributionChannel,
  SingularLimitDataSharing,
  SingularSdkKey,
  SingularSdkSecret,
} from '@/core/config/RuntimeConfig';
import { serializeErrorForDiagnostics } from '@/core/logs/AuthDiagnostics';
import type { JsonRecord } from '@/core/util/json';
import { SingleFlight } from '@/core/util/singleFlight';
import { withinTime } from '@/core/util/withinTime';
import { InstallAttribution } from './InstallAttribution';
import {
  logAttribution,
  summarizeSingularConfigForDiagnostics,
  warnAttribution,
} from './singularDiagnostics';
import { buildSingularMetadata, type SingularMetadataRecord } from './SingularMetadata';

const SDK_LOAD_LIMIT_MS = 1000;

/**
 * Runs Singular's attribution SDK. Before `initialize`, which the start of the app calls once the privacy gate has
 * passed, and in a build without the SDK, nothing is loaded, kept or sent. No operation fails its caller.
 */
export class SingularService extends InstallAttribution {
  private sdk: SingularSdk['Singular'] | null = null;
  private readonly starting = new SingleFlight<boolean>();
  private hasBoundUserId = false;
  private readonly registeredUserIds = new Set<string>();

  constructor(
    private readonly native = { isAvailable: isSingularNativeModuleAvailable, load: loadSingularSdk },
    private readonly permission = trackingPermission,
  ) {
    super();
  }

  /** Answers whether the SDK runs. After a start that failed, the next call tries again. */
  async initialize(): Promise<boolean> {
    return this.initialized || this.starting.run(() => this.start());
  }

  private async start(): Promise<boolean> {
    const nativeAvailable = this.native.isAvailable();
    const configuration = summarizeSingularConfigForDiagnostics(nativeAvailable);
    const { platform, distributionChannel } = configuration;
    logAttribution('singular_init_attempt', configuration);
    if (!nativeAvailable) {
      return skip('singular_init_skipped_native_unavailable', { platform }, '当前安装包未包含原生 SDK');
    }
    if (!isSingularSupportedPackage) {
      return skip(
        'singular_init_skipped_unsupported_package',
        { platform, distributionChannel },
        '当前发行渠道不在首发接入范围内',
      );
    }
    if (!isSingularEnabled) {
      return skip(
        'singular_init_skipped_disabled',
        configuration,
        '测试包、配置关闭或缺少 SDK Key/Secret，跳过初始化',
      );
    }
    try {
      await this.hydrateStoredMetadataWithTimeout();
      logAttribution('singular_stored_metadata_hydrated', this.summarizeInstall());
      const sdk = await withinTime(SDK_LOAD_LIMIT_MS, this.native.load());
      if (!sdk) throw new Error('This build has no attribution SDK');
      sdk.Singular.init(this.configure(new sdk.SingularConfig(SingularSdkKey, SingularSdkSecret)));
      this.sdk = sdk.Singular;
      this.initialized = true;
    } catch (error) {
      warnAttribution('singular_init_failed', { error: serializeErrorForDiagnostics(error) });
      console.warn('[Singular] SDK 初始化失败:', error);
      return false;
    }
    this.source.startSourceResolution(this.getActiveDeepLink(), this.deviceAttribution.current);
    logAttribution('singular_init_success', { ...configuration, ...this.summarizeInstall() });
    return true;
  }

  private configure(config: SingularConfig): SingularConfig {
    const complete = config
      .withSingularLink((params) => this.handleSingularLink(params))
      .withDeviceAttributionCallbackHandler((attributes) => this.handleDeviceAttributionReceived(attributes))
      .withCustomSdid(undefined, undefined, (sdid) => this.handleSdidReceived(sdid))
      .withLimitDataSharing(SingularLimitDataSharing)
      .withGlobalProperty('distribution_channel', SingularDistributionChannel, true)
      .withGlobalProperty('app_region', AppRegion, true)
      .withDDLTimeoutInSec(SingularDdlTimeoutSeconds);
    // Only where the question comes: the SDK would wait in vain for its answer.
    return this.permission.canAsk()
      ? complete.withWaitForTrackingAuthorizationWithTimeoutInterval(SingularAttWaitSeconds)
      : complete;
  }

  /** Asks the user where the system has such a question, and where there is an SDK to ask for. */
  async requestTrackingAuthorization(): Promise<void> {
    const { initialized } = this;
    if (!initialized || !this.permission.canAsk()) {
      logAttribution('singular_att_request_skipped', { initialized, platform: device.os().name });
      return;
    }
    await this.permission.ask().catch(ignore);
  }

  /** What a sign-in tells the back end of this install. Waits for the SDK once, and not for long. */
  async getAttributionMetadata(): Promise<Partial<SingularMetadataRecord>> {
    if (!this.initialized) {
      const nativeAvailable = this.native.isAvailable();
      logAttribution('singular_metadata_skipped_unavailable', {
        initialized: false,
        isSingularEnabled,
        nativeAvailable,
        ...this.summarizeHeld(),
      });
      return {};
    }
    const [sdid, deviceAttribution] = await Promise.all([this.getSdid(), this.getDeviceAttribution()]);
    const deepLink = this.getActiveDeepLink();
    logAttribution('singular_metadata_built', {
      ...this.summarizeInstall(),
      didExhaustSdidWait: this.sdid.didExhaustWait,
      didExhaustDeviceAttributionWait: this.deviceAttribution.didExhaustWait,
    });
    return buildSingularMetadata({
      distributionChannel: SingularDistributionChannel,
      sdid,
      deviceAttribution,
      deepLink,
    });
  }

  // The user and what they do

  setUserId(userId: string): void {
    const id = userId.trim();
    if (id) this.tellSdk((sdk) => this.bindUserId(sdk, id));
  }

  unsetUserId(): void {
    if (!this.hasBoundUserId) return;
    this.tellSdk((sdk) => {
      sdk.unsetCustomUserId();
      this.hasBoundUserId = false;
    });
  }

  /** For a sign-out. What is known of the install stays: it is as true for the next user. */
  async clearUserScopedMetadata(): Promise<void> {
    this.unsetUserId();
    const summary = { preservedInstallAttribution: true, ...this.summarizeInstall() };
    logAttribution('singular_user_scope_cleared', summary);
  }

  /** Once for each new account. */
  trackSignUp(userId: string, method: string): void {
    const id = userId.trim();
    if (!id || this.registeredUserIds.has(id)) return;
    this.tellSdk((sdk) => {
      this.bindUserId(sdk, id);
      sdk.eventWithArgs('sng_complete_registration', { sng_attr_registration_method: method });
      this.registeredUserIds.add(id);
    });
  }

  trackLogin(method: string): void {
    this.tellSdk((sdk) => sdk.eventWithArgs('sng_login', { login_method: method }));
  }

  private bindUserId(sdk: SingularSdk['Singular'], id: string): void {
    sdk.setCustomUserId(id);
    this.hasBoundUserId = true;
  }

  /** The SDK only looks on: what it fails at is of no concern to the app. */
  private tellSdk(action: (sdk: SingularSdk['Singular']) => void): void {
    try {
      if (this.sdk) action(this.sdk);
    } catch {
      // Steps behind the failed one have not happened, and a later call repeats them.
    }
  }
}

export default new SingularService();

function skip(message: string, fields: JsonRecord, explanation: string): false {
  warnAttribution(message, fields);
  if (isDevelopmentEnv) console.log(`[Singular] ${explanation}`);
  return false;
}

const ignore = () => undefined;
