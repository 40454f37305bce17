/** Another address of the same picture, so that nothing on the way answers from memory. Signed addresses stay valid. */
export function retryAddress(address: string, now: number): string {
  const [, path = address, query, place = ''] = /^([^?#]*)(?:\?([^#]*))?(#[^]*)?$/.exec(address) ?? [];
  const kept = (query ?? '').split('&').filter((part) => part !== '' && !part.startsWith('_retry='));
  return `${path}?${[...kept, `_retry=${now}`].join('&')}${place}`;
}
