import type { View } from 'react-native';

export interface SnapshotOptions {
  /** Draw the view's layers by themselves, not as the screen shows them. Only iOS knows the difference. */
  renderInContext: boolean;
}

/** Draws a view, which may lie off the screen, into a PNG file. `temporaryFiles` releases it. */
export async function takeSnapshot(_view: View, _options: SnapshotOptions): Promise<string> {
  throw new Error('Nothing here draws views');
}
