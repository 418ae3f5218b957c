/** What only some brands and models of water devices have, by their number. */
const BRANDS = {
  /** Filters whose life is known. */
  filterLife: [1, 2, 4, 6, 12, 15],
  /** A page of its own for the codes of the outlets. */
  tapCodesPage: [5, 8, 9, 14, 15],
  /** Each outlet's code is copied by itself. */
  splitTapCodes: [3, 5],
  /** One new code for all outlets, right in the detail. */
  newTapCode: [11],
  /** A screen whose settings ask for a password. */
  adminPassword: [1, 3, 7, 12],
  drains: [1, 15],
  controlBar: [1, 2, 3, 4, 5, 6, 12, 15],
  heats: [2, 3, 4, 5, 6, 12, 15],
};

export type WaterFeature = keyof typeof BRANDS;

export const hasFeature = (brandId: number | string | undefined, feature: WaterFeature) =>
  BRANDS[feature].includes(Number(brandId));
