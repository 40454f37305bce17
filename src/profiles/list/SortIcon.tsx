import Svg, { Path } from 'react-native-svg';

/** Z to A, beside an arrow down. */
export const SortIcon = ({ size, color }: { size: number; color: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
    <Path
      d="M6.5 4v15.5m-3.5-3.5 3.5 3.5 3.5-3.5M14.5 4.5h6l-6 6.5h6M14 20l3.25-7L20.5 20m-5.4-2.2h4.3"
      stroke={color}
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
