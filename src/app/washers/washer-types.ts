interface Typed {
  deviceTypeId: number;
}

/** Drum washers heat their water and clean their drum hot. */
export const isDrum = ({ deviceTypeId }: Typed) => [2, 9].includes(deviceTypeId);

export const isDryer = ({ deviceTypeId }: Typed) => [3, 6, 10].includes(deviceTypeId);

export const isShoeWasher = ({ deviceTypeId }: Typed) => deviceTypeId === 4;
