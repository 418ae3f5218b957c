/*
 * Checks that a store's name gains its subject's name only when another subject has a store of
 * that name, first from subjects with their stores, then from devices.
 */
import { storeNames, storeNamesAmong } from './store-names';

it('says whose a store is where two schools have one of that name', () => {
  const subjects = [
    { id: 1, name: '青湖大学', stores: [{ storeName: '1号楼' }, { storeName: '2号楼' }] },
    { id: 2, name: '云栖里酒店', stores: [{ storeName: '1号楼' }] },
    { id: 3, name: '滨江店' },
  ];
  const nameOf = storeNames(subjects);
  // The id '2' still finds subject 2, because ids are compared as strings.
  expect([nameOf('1号楼', 1), nameOf('1号楼', '2'), nameOf('2号楼', 1)]).toEqual([
    '1号楼（青湖大学）',
    '1号楼（云栖里酒店）',
    '2号楼',
  ]);
});

it('says whose the store of a device is where others stand in one of that name elsewhere', () => {
  const at = (serviceSubject: string, storeName: string) => ({ serviceSubject, storeName });
  // Two devices in one store count once per subject, so "1号楼" stays short until `elsewhere` joins.
  const devices = [at('青湖大学', '1号楼'), at('青湖大学', '1号楼'), at('青湖大学', '2号楼')];
  const elsewhere = at('云栖里酒店', '1号楼');
  expect(devices.map(storeNamesAmong(devices))).toEqual(['1号楼', '1号楼', '2号楼']);
  expect([...devices, elsewhere].map(storeNamesAmong([...devices, elsewhere]))).toEqual([
    '1号楼（青湖大学）',
    '1号楼（青湖大学）',
    '2号楼',
    '1号楼（云栖里酒店）',
  ]);
});
