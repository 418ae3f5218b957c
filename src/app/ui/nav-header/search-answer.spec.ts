import { parseSearchAnswer } from './search-answer';

describe('a search answer', () => {
  it.each([
    ['store_一楼', { key: 'store', text: '一楼' }],
    ['store_A_12', { key: 'store', text: 'A_12' }],
    ['A_12', { key: '', text: 'A_12' }],
    ['一楼', { key: '', text: '一楼' }],
    ['_12', { key: '', text: '_12' }],
  ])('%s', (answer, read) => expect(parseSearchAnswer(answer, 'deviceNo,store')).toEqual(read));
});
