import { Skeleton } from './Skeleton';

export interface SkeletonShape {
  left: number | `${number}%`;
  top: number;
  width: number | `${number}%`;
  height: number;
  borderRadius?: number;
}

export interface SkeletonShapesProps {
  shapes: readonly SkeletonShape[];
}

/** Many shapes at their places in the view around them, for the picture of a whole page. */
export const SkeletonShapes = ({ shapes }: SkeletonShapesProps) =>
  shapes.map((shape) => (
    <Skeleton key={`${shape.left} ${shape.top}`} style={[{ position: 'absolute' }, shape]} />
  ));
