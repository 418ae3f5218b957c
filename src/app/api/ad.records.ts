/** The places for advertisements, by page. */
export type AdPlacements = Record<string, AdPlacement[]>;

export interface AdPlacement {
  id: number;
  position: number;
  placementType: number;
}

/** What the advertising service puts into a place. */
export interface AdBid {
  /** The picture of a banner or popup. */
  imageURL?: string;
  /** Opened by a tap on the picture. */
  landingURL?: string;
  /** Present when there is a page to read, the creative. */
  creativeNumber?: string | number;
  /** The creative's body in HTML, by the advertiser. */
  modelContent?: string;
  /** 2: to be read for `modelReadTime` seconds before it closes. */
  modelForced?: number;
  modelReadTime?: number;
  /** 1: its exit button ends the app. */
  modelClosed?: number;
  /** At the start of the app, 1: closes by a button at the top, 0: by a bar at the bottom. */
  modelClosedPosition?: number;
  actionButtonText?: string;
  /** 102: home opens it unasked. */
  category?: number;
  extend?: { events?: AdEvent[] };
}

/** An address that counts an impression (2) or a click (501). */
export interface AdEvent {
  type: number;
  url?: string;
}

export interface AdBidQuery {
  managerId: number;
  placementId: number;
  appCode: 'MA' | 'MI';
}
