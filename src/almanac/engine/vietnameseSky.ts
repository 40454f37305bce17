// New moons and the sun's place in the sky at UTC+7, after Jean Meeus's series as the Vietnamese calendar uses them.
// Nothing finer may take their place: the calendar's months follow from these very figures.

/** UTC+7 as a part of a day. */
const ZONE = 7 / 24;

/** The day number on which a new moon falls, counted from the new moon of January 1900. */
export function getNewMoonDay(lunation: number): number {
  const k = lunation;
  const t = k / 1236.85;
  const sun = 359.2242 + 29.10535608 * k + t * t * (-0.0000333 - 0.00000347 * t);
  const moon = 306.0253 + 385.81691806 * k + t * t * (0.0107306 + 0.00001236 * t);
  const latitude = 21.2964 + 390.67050646 * k + t * t * (-0.0016528 - 0.00000239 * t);
  const mean =
    2415020.75933 +
    29.53058868 * k +
    t * t * (0.0001178 - 0.000000155 * t) +
    0.00033 * sine(166.56 + t * (132.87 - 0.009173 * t));
  const correction =
    (0.1734 - 0.000393 * t) * sine(sun) +
    0.0021 * sine(2 * sun) -
    0.4068 * sine(moon) +
    0.0161 * sine(2 * moon) -
    0.0004 * sine(3 * moon) +
    0.0104 * sine(2 * latitude) -
    0.0051 * sine(sun + moon) -
    0.0074 * sine(sun - moon) +
    0.0004 * sine(2 * latitude + sun) -
    0.0004 * sine(2 * latitude - sun) -
    0.0006 * sine(2 * latitude + moon) +
    0.001 * sine(2 * latitude - moon) +
    0.0005 * sine(2 * moon + sun);
  return Math.floor(mean + correction - clockDrift(t) + 0.5 + ZONE);
}

/** The twelfth of the sun's way, 0 to 11, at the beginning of a day. 9 begins with the winter solstice. */
export function getSunLongitudeSector(dayNumber: number): number {
  const t = (dayNumber - 0.5 - ZONE - 2451545) / 36525;
  const anomaly = 357.5291 + t * (35999.0503 - t * (0.0001559 + 0.00000048 * t));
  const longitude =
    280.46645 +
    t * (36000.76983 + 0.0003032 * t) +
    (1.9146 - t * (0.004817 + 0.000014 * t)) * sine(anomaly) +
    (0.019993 - 0.000101 * t) * sine(2 * anomaly) +
    0.00029 * sine(3 * anomaly);
  return Math.floor((longitude - 360 * Math.floor(longitude / 360)) / 30);
}

/** How far the even time of the sky has run ahead of the earth's turning, in days. */
function clockDrift(t: number): number {
  return t < -11
    ? 0.001 + t * (0.000839 + t * (0.0002261 - t * (0.00000845 + 0.000000081 * t)))
    : -0.000278 + t * (0.000265 + 0.000262 * t);
}

const sine = (degrees: number): number => Math.sin((degrees * Math.PI) / 180);
