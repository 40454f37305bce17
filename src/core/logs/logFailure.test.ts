import { logFailure } from './logFailure';

test('a logged failure tells nothing of its request', () => {
  const complaints = jest.spyOn(console, 'error').mockImplementation();
  const error = { message: 'no', status: 500, code: 7, config: { headers: { Authorization: 'secret' } } };
  logFailure('失败:', { ...error, data: 'birth data' });
  expect(complaints).toHaveBeenCalledWith('失败:', { message: 'no', status: 500, code: 7 });
});
