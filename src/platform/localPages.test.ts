import { addressToRead } from './localPages';

test.each([
  ['https://127.0.0.1:8787/wiki/jia/?theme=light', 'http://127.0.0.1:8787/wiki/jia/?theme=light'],
  ['https://192.168.1.5:8787/wiki/', 'http://192.168.1.5:8787/wiki/'],
  ['https://172.31.0.2:80', 'http://172.31.0.2:80'],
])('%s is read in the clear', (address, read) => {
  expect(addressToRead(address)).toBe(read);
});

test.each([
  'https://site.example/127.0.0.1:80/',
  'https://127.0.0.1/',
  'https://172.32.0.2:80/',
  'https://10.site.example:80/',
  'https://10.0.0.1:80@site.example/',
])('%s stays secure', (address) => {
  expect(addressToRead(address)).toBe(address);
});
