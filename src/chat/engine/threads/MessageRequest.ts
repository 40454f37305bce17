import { CancelToken } from '@/core/http/cancelToken';

/** The one request for a conversation's messages that may run: whoever wants others ends it first. */
export class MessageRequest {
  private running: CancelToken | null = null;

  get isRunning(): boolean {
    return this.running !== null;
  }

  /** Answers what the new request has to carry. */
  begin(reasonForTheLast: string): CancelToken {
    this.cancel(reasonForTheLast);
    return (this.running = new CancelToken());
  }

  /** With a token only if that request is still the one. */
  cancel(reason: string, token = this.running): void {
    if (!token || token !== this.running) return;
    this.running = null;
    token.cancel(reason);
  }

  end(token: CancelToken): void {
    if (this.running === token) this.running = null;
  }
}
