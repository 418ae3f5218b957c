/** Where the outlets of a drinking-water device are, seen from the front, by how many there are. */
export const OUTLET_SIDES: Record<number, string[] | undefined> = {
  2: ['左', '右'],
  3: ['左', '中', '右'],
};
