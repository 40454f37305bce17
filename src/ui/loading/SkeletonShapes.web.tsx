import { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '../theme/ThemeContext';
import { Breath } from './Breath.web';
import type { SkeletonShapesProps } from './SkeletonShapes';

/** They breathe together: one breath for each would take longer to draw than most pages. */
export function SkeletonShapes({ shapes }: SkeletonShapesProps) {
  const { SKELETON } = useTheme().colors;
  const isStill = useReducedMotion();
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
      {!isStill && <Breath depth={1}>{draw(SKELETON.FOREGROUNDCOLOR)}</Breath>}
    </>
  );
}
