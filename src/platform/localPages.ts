/**
 * Where a page is really read. The local back end gives its pages secure addresses, as the maker's own has them, so
 * that the app treats both alike; but no browser would trust a certificate of its own, and it speaks plain HTTP. Sites
 * have names: a private number with a port can only be a computer at hand.
 */
export const addressToRead = (address: string): string =>
  address.replace(/^https:(?=\/\/(127|10|192\.168|172\.(1[6-9]|2\d|3[01]))\.[\d.]+:\d+(\/|$))/, 'http:');
