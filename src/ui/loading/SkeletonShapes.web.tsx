import { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '../theme/ThemeContext';
import type { SkeletonShapesProps } from './SkeletonShapes';
import { useLongWait } from './useLongWait';

const style = document.createElement('style');
style.textContent = '@keyframes breath { 0%, 100% { opacity: 0 } 50% { opacity: 1 } }';
document.head.append(style);

/** They come and go together: a band of light over each would take longer to draw than most pages. */
export function SkeletonShapes({ shapes }: SkeletonShapesProps) {
  const { SKELETON } = useTheme().colors;
  const isStill = useReducedMotion();
  const isLongWait = useLongWait();
  const draw = (backgroundColor: string) =>
    shapes.map((shape) => (
      <div
        key={`${shape.left} ${shape.top}`}
        style={{ position: 'absolute', borderRadius: 3, ...shape, backgroundColor }}
      />
    ));
  return (
    <>
      {draw(SKELETON.BACKGROUNDCOLOR)}
      {!isStill && isLongWait && (
        <div style={{ position: 'absolute', inset: 0, animation: 'breath 2s infinite' }}>
          {draw(SKELETON.FOREGROUNDCOLOR)}
        </div>
      )}
    </>
  );
}
