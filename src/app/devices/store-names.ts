import type { Id } from '@api/values';

/** Names stores so that none reads like another: every school has a first floor, so those of one name say whose they are. */
export function storeNames(subjects: { id: Id; name: string; stores?: { storeName: string }[] }[]) {
  const bearers = new Map<string, number>();
  for (const { stores = [] } of subjects) {
    for (const name of new Set(stores.map(({ storeName }) => storeName))) {
      bearers.set(name, (bearers.get(name) ?? 0) + 1);
    }
  }
  return (storeName: string, subjectId: Id) => {
    const isShared = (bearers.get(storeName) ?? 0) > 1;
    const subject = isShared && subjects.find(({ id }) => String(id) === String(subjectId));
    return subject ? `${storeName}（${subject.name}）` : storeName;
  };
}

/** The same for the stores of devices that know theirs. */
export function storeNamesAmong(devices: { serviceSubject: string; storeName: string }[]) {
  const subjects = [...new Set(devices.map(({ serviceSubject }) => serviceSubject))];
  const nameOf = storeNames(
    subjects.map(name => ({
      id: name,
      name,
      stores: devices.filter(({ serviceSubject }) => serviceSubject === name),
    })),
  );
  return ({ serviceSubject, storeName }: (typeof devices)[number]) => nameOf(storeName, serviceSubject);
}
