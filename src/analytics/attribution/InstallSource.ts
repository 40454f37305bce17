import type { JsonRecord } from '@/core/util/json';
import { ATTRIBUTION_WAIT_MS } from './LateValue';
import { logAttribution } from './singularDiagnostics';
import type { SingularDeepLinkMetadata, SingularDeviceAttribution } from './SingularMetadata';

export interface AttributionSourceState {
  status:
    'not_started' | 'resolving' | 'unconfirmed_timeout' | 'confirmed_singular' | 'confirmed_non_singular';
  evidence?: SourceEvidence;
  /** When the evidence came, or ran out. */
  resolvedAt?: string;
}

type AttributionEvidence = 'device_attribution' | 'stored_device_attribution';
type SourceEvidence =
  AttributionEvidence | 'deep_link' | 'stored_deep_link' | 'organic_attribution' | 'timeout';

/**
 * Whether a link or campaign brought this install. A confirmation stands as long as its evidence; everything else
 * gives way to better evidence, however late that comes.
 */
export class InstallSource {
  state: AttributionSourceState = { status: 'not_started' };
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly onSingularConfirmed: () => void,
    private readonly summarizeEvidence: () => JsonRecord,
  ) {}

  /** Once, when the SDK has started. */
  startSourceResolution(
    link: SingularDeepLinkMetadata | null,
    attribution: SingularDeviceAttribution | null,
  ): void {
    if (link) return this.confirmSingularSource('stored_deep_link');
    if (attribution) this.updateFromDeviceAttribution(attribution, 'stored_device_attribution');
    if (this.state.status !== 'not_started') return;

    const timeoutMs = ATTRIBUTION_WAIT_MS;
    this.enter('singular_source_resolution_started', 'resolving', undefined, { timeoutMs });
    this.timer = setTimeout(() => {
      const extra = { timeoutMs, ...this.summarizeEvidence() };
      this.enter('singular_source_unconfirmed_timeout', 'unconfirmed_timeout', 'timeout', extra);
    }, timeoutMs);
  }

  confirmSingularSource(evidence: SourceEvidence): void {
    const { state } = this;
    if (state.status !== 'confirmed_singular' || state.evidence !== evidence) {
      this.enter('singular_source_confirmed', 'confirmed_singular', evidence);
    }
    this.onSingularConfirmed();
  }

  updateFromDeviceAttribution(attribution: SingularDeviceAttribution, evidence: AttributionEvidence): void {
    const source = sourceShownBy(attribution);
    if (source === 'singular') this.confirmSingularSource(evidence);
    if (source === 'organic' && this.state.status !== 'confirmed_singular') this.markNonSingularSource();
  }

  /** A link that no longer counts may have been the only evidence. */
  refreshSourceStateAfterDeepLinkCleared(
    attribution: SingularDeviceAttribution | null,
    reason: string,
  ): void {
    const { evidence } = this.state;
    if (evidence !== 'deep_link' && evidence !== 'stored_deep_link') return;
    const source = attribution && sourceShownBy(attribution);
    if (source === 'singular') {
      this.enter('singular_source_confirmed', 'confirmed_singular', 'device_attribution', { reason });
    } else if (source === 'organic') {
      this.markNonSingularSource();
    } else {
      this.enter('singular_source_reset_after_deep_link_cleared', 'not_started', undefined, { reason });
    }
  }

  private markNonSingularSource(): void {
    this.enter('singular_source_confirmed_non_singular', 'confirmed_non_singular', 'organic_attribution');
  }

  private enter(
    message: string,
    status: AttributionSourceState['status'],
    evidence?: SourceEvidence,
    extra?: JsonRecord,
  ): void {
    clearTimeout(this.timer);
    const previousState = this.state;
    this.state = evidence ? { status, evidence, resolvedAt: new Date().toISOString() } : { status };
    logAttribution(message, { previousState, nextState: this.state, ...extra });
  }
}

/** `null` when the attribution shows neither. */
function sourceShownBy({
  network = '',
  campaignId,
  campaignName,
  clickTimestamp,
}: SingularDeviceAttribution): 'singular' | 'organic' | null {
  if (campaignId || campaignName || clickTimestamp) return 'singular';
  switch (network.trim().toLowerCase()) {
    case 'organic':
      return 'organic';
    case 'unattributed':
    case '':
      return null;
    default:
      return 'singular';
  }
}
