import { API_LOG_CONFIG, API_REQUEST_CONFIG } from '@/core/config/ApiConfig';

interface QueuedRequest {
  priority: number;
  start: () => void;
  giveUp: (error: unknown) => void;
}

interface RequestQueue {
  items: QueuedRequest[];
  running: number;
  paused: boolean;
  concurrency: number;
}

export interface QueueStatus {
  pending: number;
  running: number;
  paused: boolean;
}

/** Named queues: each starts its requests by priority, a limited number at a time. */
export class RequestQueues {
  private readonly queues = new Map<string, RequestQueue>();

  /** Settles as the request does, once its turn has come. */
  enqueue<T>(queueId: string, priority: number, execute: () => Promise<T>): Promise<T> {
    const queue = this.open(queueId);
    return new Promise((resolve, reject) => {
      const start = () => {
        const leave = () => {
          queue.running -= 1;
          startPending(queue);
        };
        const run = execute();
        run.then(resolve, reject);
        run.then(leave, leave);
      };
      queue.items.push({ priority, start, giveUp: reject });
      queue.items.sort((a, b) => a.priority - b.priority);
      startPending(queue);
    });
  }

  getQueueStatus(queueId?: string): Record<string, QueueStatus> {
    return Object.fromEntries(
      this.select(queueId).map(([id, { items, running, paused }]) => [
        id,
        { pending: items.length, running, paused },
      ]),
    );
  }

  /** With `rejectPending` false the callers end as after a cancellation, without a message to anybody. */
  clearQueue(queueId?: string, rejectPending = true, reason = '队列已清空'): number {
    let cleared = 0;
    for (const [id, queue] of this.select(queueId)) {
      const items = queue.items.splice(0);
      cleared += items.length;
      for (const item of items) {
        item.giveUp(
          rejectPending ? new Error(reason) : Object.assign(new Error(reason), { code: 'CANCELLED' }),
        );
      }
      if (queueId || items.length > 0) note(`队列 ${id} 已清空，清除了 ${items.length} 个请求`);
    }
    return cleared;
  }

  pauseQueue(queueId?: string): boolean {
    const chosen = this.select(queueId);
    for (const [id, queue] of chosen) {
      queue.paused = true;
      note(`队列 ${id} 已暂停，当前有 ${queue.items.length} 个待处理请求，${queue.running} 个正在运行`);
    }
    return chosen.length > 0;
  }

  resumeQueue(queueId?: string): boolean {
    const chosen = this.select(queueId);
    for (const [id, queue] of chosen) {
      queue.paused = false;
      note(`队列 ${id} 已恢复，当前有 ${queue.items.length} 个待处理请求`);
      startPending(queue);
    }
    return chosen.length > 0;
  }

  setQueueConcurrency(queueId: string, limit: number): boolean {
    if (!(limit >= 1)) {
      console.error(`[Queue] 并发数必须大于0，当前值: ${limit}`);
      return false;
    }
    const queue = this.open(queueId);
    note(`队列 ${queueId} 并发数已从 ${queue.concurrency} 更改为 ${limit}`);
    queue.concurrency = limit;
    startPending(queue);
    return true;
  }

  private open(queueId: string): RequestQueue {
    const known = this.queues.get(queueId);
    if (known) return known;
    const queue = {
      items: [],
      running: 0,
      paused: false,
      concurrency: API_REQUEST_CONFIG.DEFAULT_CONCURRENCY,
    };
    this.queues.set(queueId, queue);
    return queue;
  }

  private select(queueId?: string): [string, RequestQueue][] {
    return [...this.queues].filter(([id]) => !queueId || id === queueId);
  }
}

function startPending(queue: RequestQueue): void {
  while (!queue.paused && queue.running < queue.concurrency) {
    const next = queue.items.shift();
    if (!next) return;
    queue.running += 1;
    next.start();
  }
}

function note(message: string): void {
  if (API_LOG_CONFIG.ENABLED) console.log(`[Queue] ${message}`);
}
