/** Work for a little later. What is new takes the place of what still waits. */
export class WaitingTask {
  private callOff: (() => void) | undefined;

  after(ms: number, task: () => void) {
    this.cancel();
    const timer = setTimeout(() => this.run(task), ms);
    this.callOff = () => clearTimeout(timer);
  }

  afterFrames(count: number, task: () => void) {
    this.cancel();
    const frame = requestAnimationFrame(() => {
      if (count > 1) this.afterFrames(count - 1, task);
      else this.run(task);
    });
    this.callOff = () => cancelAnimationFrame(frame);
  }

  cancel() {
    this.callOff?.();
    this.callOff = undefined;
  }

  private run(task: () => void) {
    this.callOff = undefined;
    task();
  }
}
