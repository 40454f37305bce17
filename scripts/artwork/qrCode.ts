import { toQR } from 'toqr';
import { INK } from './pen';

/** Where a shared picture leads people who don't have the app yet. */
const PRODUCT_ADDRESS = 'https://quilmar.example';
/** Scanners ask for four modules of silence around the code. */
const MARGIN = 4;

const modules = toQR(PRODUCT_ADDRESS);
const side = Math.sqrt(modules.length);

export const QR_SIDE = side + 2 * MARGIN;
export const qrCode =
  `<rect width="${QR_SIDE}" height="${QR_SIDE}" fill="${INK.white}"/><path shape-rendering="crispEdges" fill="${INK.line}" d="` +
  [...modules]
    .flatMap((dark, index) =>
      dark ? `M${(index % side) + MARGIN} ${Math.floor(index / side) + MARGIN}h1v1h-1Z` : [],
    )
    .join('') +
  '"/>';
