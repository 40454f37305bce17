import { isRecord } from '@/core/util/json';
import type { ApiError, HttpInterceptor, HttpResponse } from './types';

/** Handlers in a fixed order; a place once given out keeps its number. */
export class InterceptorChain<T> {
  protected readonly places: HttpInterceptor<T>[] = [];

  add(interceptor: HttpInterceptor<T>): number {
    return this.places.push(interceptor) - 1;
  }

  remove(position: number): void {
    if (position in this.places) this.places[position] = {};
  }

  /** Passes the value through every handler. With `repairIsFinal` a handler that mends a failure has the last word. */
  async run(value: T, { repairIsFinal = false } = {}): Promise<T> {
    let current = value;
    for (const { onFulfilled, onRejected } of this.places) {
      if (!onFulfilled) continue;
      try {
        current = await onFulfilled(current);
      } catch (error) {
        if (!onRejected) throw error;
        current = await onRejected(error);
        if (repairIsFinal) return current;
      }
    }
    return current;
  }
}

export class ResponseInterceptorChain extends InterceptorChain<HttpResponse> {
  /** Offers a refusal to each handler in turn. The caller learns of the refusal itself, never of a failed repair. */
  async recover(refusal: ApiError): Promise<HttpResponse> {
    for (const { onRejected } of this.places) {
      try {
        const answer: unknown = await onRejected?.(refusal);
        if (isResponse(answer)) return answer;
      } catch {
        // The next one may know better.
      }
    }
    throw refusal;
  }
}

const isResponse = (value: unknown): value is HttpResponse =>
  isRecord(value) && 'data' in value && 'status' in value;
