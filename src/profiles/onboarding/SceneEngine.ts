import { scheduler, type CancelTask } from '@/platform/scheduler';

/** 1 leads on, -1 back. */
export type Direction = 1 | -1;

/** What is on screen. */
export interface SceneState<Scene> {
  /** `previous` only while it goes out. */
  scenes: { current: Scene; previous?: Scene };
  /** Those to render, the later ones on top. */
  mountedScenes: readonly Scene[];
  /** "preparing": the next scene is there, unseen, and not yet ready to come in. */
  phase: 'idle' | 'preparing' | 'running';
  /** Counts the changes. */
  change: number;
}

/** The hands of the engine. */
export interface Stage {
  hideKeyboard(): void;
  /** Puts the incoming scene at its start, unseen. */
  prepare(change: number, direction: Direction): void;
  /** Moves both scenes, and tells when that has ended or was stopped. */
  play(change: number, direction: Direction, onEnd: () => void): void;
  /** Puts the current scene in its place at once. */
  settle(change: number): void;
}

interface PendingChange<Scene, Part> {
  scene: Scene;
  isCommitted: boolean;
  reported: Set<Part>;
  /** It has waited long enough. */
  isDue: boolean;
}

const LONGEST_WAIT_MS = 1500;
const IDLE_SUBSTITUTE_MS = 100;

/**
 * Changes scenes that lie on top of each other: the next one is built unseen, comes in once it has reported its parts,
 * and nothing else is accepted meanwhile. Scenes that are likely to be opened are built ahead in idle moments.
 */
export class SceneEngine<Scene extends string, Part extends string> {
  /** True from a request until the scene has come in. To be asked before any change is requested. */
  readonly busyRef = { current: false };
  state: SceneState<Scene>;

  private readonly listeners = new Set<() => void>();
  private isMounted = false;
  private target: Scene;
  private direction: Direction = 1;
  private onComplete?: () => void;
  private pending?: PendingChange<Scene, Part>;
  private isBackgroundReady = false;
  private reduceMotion = false;
  private mountOrder: Scene[];
  private readonly prewarmed = new Set<Scene>();
  private readonly reported = new Map<Scene, Set<Part>>();
  private patience?: ReturnType<typeof setTimeout>;
  private cancelPrewarm?: CancelTask;

  constructor(
    initialScene: Scene,
    private readonly getReadyParts: (scene: Scene) => readonly Part[],
    private readonly prewarmScenes: readonly Scene[],
    private readonly stage: Stage,
  ) {
    this.target = initialScene;
    this.mountOrder = [initialScene];
    if (prewarmScenes.includes(initialScene)) this.prewarmed.add(initialScene);
    this.state = {
      scenes: { current: initialScene },
      mountedScenes: [initialScene],
      phase: 'idle',
      change: 0,
    };
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  mount() {
    this.isMounted = true;
    this.planPrewarm();
  }

  unmount() {
    this.isMounted = false;
    clearTimeout(this.patience);
    this.cancelPrewarm?.();
  }

  /** Asks for another scene. Ignored during a change. */
  transitionTo(scene: Scene, direction: Direction = 1, onComplete?: () => void) {
    if (!this.isMounted || this.busyRef.current || scene === this.target) return;
    this.stage.hideKeyboard();
    this.busyRef.current = true;
    this.direction = direction;
    this.onComplete = onComplete;
    const reported = new Set(this.reported.get(scene));
    this.pending = { scene, isCommitted: false, reported, isDue: false };
    const previous = this.target;
    this.target = scene;
    this.enter(scene);
    const change = this.state.change + 1;
    this.stage.prepare(change, direction);
    this.show({ scenes: { current: scene, previous }, phase: 'preparing', change });
    // Whatever keeps a scene from getting ready, nobody gets stuck in front of it.
    this.patience = setTimeout(() => {
      if (this.pending) this.pending.isDue = true;
      this.tryStart();
    }, LONGEST_WAIT_MS);
  }

  /** The incoming scene is in the tree, and about to be drawn. */
  markCommitted() {
    if (!this.pending) return;
    this.pending.isCommitted = true;
    this.tryStart();
  }

  markReady(scene: Scene, part: Part) {
    if (!this.isMounted) return;
    if (this.prewarmScenes.includes(scene)) {
      this.reported.set(scene, new Set(this.reported.get(scene)).add(part));
      this.planPrewarm();
    }
    if (this.pending?.scene === scene) {
      this.pending.reported.add(part);
      this.tryStart();
    }
  }

  markBackgroundReady() {
    this.isBackgroundReady = true;
    this.tryStart();
  }

  setReduceMotion(reduceMotion: boolean) {
    this.reduceMotion = reduceMotion;
    if (reduceMotion && this.state.phase === 'running') this.end(this.state.change);
  }

  private tryStart() {
    if (!this.isMounted || !this.pending?.isCommitted) return;
    const { scene, reported, isDue } = this.pending;
    const isReady = this.isBackgroundReady && this.hasReportedAll(scene, reported);
    if (!isReady && !isDue) return;

    this.pending = undefined;
    clearTimeout(this.patience);
    const { change } = this.state;
    if (this.reduceMotion) {
      this.end(change);
      return;
    }
    this.show({ phase: 'running' });
    this.stage.play(change, this.direction, () => this.end(change));
  }

  /** Late news of an older change, or of the same one, change nothing. */
  private end(change: number) {
    if (!this.isMounted || !this.busyRef.current || change !== this.state.change) return;
    this.stage.settle(change);
    this.busyRef.current = false;
    this.show({ scenes: { current: this.target }, phase: 'idle' });
    const { onComplete } = this;
    this.onComplete = undefined;
    onComplete?.();
    this.planPrewarm();
  }

  /** One scene at a time, each once the one before it is complete. */
  private planPrewarm() {
    this.cancelPrewarm?.();
    this.cancelPrewarm = undefined;
    if (!this.isMounted || this.busyRef.current) return;
    const isBuilding = [...this.prewarmed].some(
      (scene) => !this.hasReportedAll(scene, this.reported.get(scene)),
    );
    const next = this.prewarmScenes.find((scene) => !this.prewarmed.has(scene));
    if (isBuilding || next === undefined) return;

    this.cancelPrewarm = whenIdle(() => {
      if (!this.isMounted || this.busyRef.current) return;
      this.enter(next);
      this.show({});
    });
  }

  private enter(scene: Scene) {
    if (!this.mountOrder.includes(scene)) this.mountOrder.push(scene);
    if (this.prewarmScenes.includes(scene)) this.prewarmed.add(scene);
  }

  private hasReportedAll(scene: Scene, reported?: ReadonlySet<Part>) {
    return this.getReadyParts(scene).every((part) => reported?.has(part));
  }

  private show(news: Partial<SceneState<Scene>>) {
    const state = { ...this.state, ...news };
    const { current, previous } = state.scenes;
    state.mountedScenes = this.mountOrder.filter(
      (scene) => scene === current || scene === previous || this.prewarmed.has(scene),
    );
    this.state = state;
    this.listeners.forEach((tell) => tell());
  }
}

function whenIdle(task: () => void): CancelTask {
  if (scheduler.idle) return scheduler.idle(task, LONGEST_WAIT_MS);
  const timer = setTimeout(task, IDLE_SUBSTITUTE_MS);
  return () => clearTimeout(timer);
}
