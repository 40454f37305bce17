import { useContext, type ReactElement } from 'react';
import { GestureDetector } from 'react-native-gesture-handler';
import { PanelSwipes } from './useDrawerSwipes';

/**
 * By this a bottom sheet is pulled down: its title row, or what stands in its place. It takes one plain view. Outside
 * a sheet that can be swiped it does nothing.
 */
export function SheetHandle({ children }: { children: ReactElement }) {
  const swipes = useContext(PanelSwipes);
  if (!swipes) return children;
  return (
    // A title row inside needs no swipe of its own.
    <PanelSwipes value={null}>
      <GestureDetector gesture={swipes.byHandle()}>{children}</GestureDetector>
    </PanelSwipes>
  );
}
