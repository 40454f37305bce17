import Svg, { Path } from 'react-native-svg';

interface IconProps {
  color: string;
  size: number;
  strokeWidth: number;
}

const icon = (...lines: string[]) =>
  function Icon({ color, size, strokeWidth }: IconProps) {
    return (
      <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
        {lines.map((line) => (
          <Path
            key={line}
            d={line}
            stroke={color}
            strokeWidth={strokeWidth}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        ))}
      </Svg>
    );
  };

export const HouseIcon = icon(
  'M3.5 10.2 12 3.3l8.5 6.9v8.6a1.9 1.9 0 0 1-1.9 1.9H5.4a1.9 1.9 0 0 1-1.9-1.9z',
  'M9.4 20.7v-6.2h5.2v6.2',
);

export const ArchiveBoxIcon = icon(
  'M3.9 3.8h16.2a.9.9 0 0 1 .9.9v3a.9.9 0 0 1-.9.9H3.9a.9.9 0 0 1-.9-.9v-3a.9.9 0 0 1 .9-.9z',
  'M4.6 8.6v9.7a1.9 1.9 0 0 0 1.9 1.9h11a1.9 1.9 0 0 0 1.9-1.9V8.6',
  'M9.8 12.6h4.4',
);

export const AskIcon = icon(
  'M12 3.4a8.6 8.6 0 1 1-3.7 16.4l-4.6 1.1 1.2-4.3A8.6 8.6 0 0 1 12 3.4z',
  'M9.6 9.8a2.5 2.5 0 1 1 3.6 2.2c-.8.4-1.2.9-1.2 1.6',
  'M12 16.2v.01',
);
