/** Settles when the screen is about to be drawn again. */
export const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));
