/*
 * Holds the update and the advertisements that the app is offered, and serves them. Constructing
 * the class puts the pictures and the screens file into the object store, where the relative
 * addresses in the offers point. Offers are then switched on through update and advertise, and the
 * routes read the current state on each request. For advertisements, placements tells which places
 * are filled and under which ids, and bidFor turns such an id back into the advertisement.
 */
import { createHash } from 'node:crypto';
import type { AdBid, AdPlacements } from '../../src/app/api/ad.records';
import type { UpdateOffer } from '../../src/app/api/updates.service';
import type { Api } from '../api';
import { ObjectStore } from '../object-store';
import type { World } from '../world';

/** Where the app shows advertisements. */
const PLACES = {
  splash: { page: 'home', position: 1, placementType: 1 },
  popup: { page: 'home', position: 1, placementType: 0 },
  banner: { page: 'home', position: 3, placementType: 1 },
  'income banner': { page: 'income', position: 3, placementType: 1 },
};
/**
 * A place's id is its position here plus one: splash 1, popup 2, banner 3, income banner 4.
 * Reordering the places above changes the ids.
 */
const PLACE_NAMES = Object.keys(PLACES) as Place[];

const RELEASE = {
  version: '3.7.0',
  releaseNotes: '<p><b>3.7.0 更新内容</b></p><ol><li>设备列表打开更快</li><li>修复已知问题</li></ol>',
  releaseInfoURL: 'help/release',
  url: 'oss/updates/franchisee-3.7.0.apk',
};

const UPDATES: Record<string, UpdateOffer> = {
  forced: { franchisee: { isForceUpdate: true, ...RELEASE } },
  optional: { franchisee: { isForceUpdate: false, ...RELEASE } },
  screens: { h5: { desc: '<p>页面有新内容，更新后即可使用。</p>', url: 'oss/updates/screens.json' } },
};

/** What an advertiser has people read. */
const CREATIVE = {
  creativeNumber: 'A20260520',
  actionButtonText: '我知道了',
  modelContent: `<img src="oss/ads/popup.svg" style="width: 100%"><div style="padding: 16px">
    <h2 style="font-size: 20px">开学季，洗衣液限时优惠</h2><p style="color: #4e5266">即日起至6月30日，订购指定洗衣液满10箱，
    每箱立减20元。</p><p><a href="help/offer" style="color: #4542ce">查看活动规则</a></p></div>`,
};

type Place = keyof typeof PLACES;

/**
 * What the platform puts before an operator unasked: updates and advertisements. There are none until somebody asks,
 * since some can't be closed; by hand `curl localhost:8100/sandbox/offers -d '{"update": "forced"}'` or `{"ad": "popup"}`.
 */
export class Offers {
  /**
   * The empty object stands for no update.
   */
  upgrade: UpdateOffer = {};
  /**
   * One advertisement for each place; filling a place again replaces what was there.
   */
  private readonly bids = new Map<Place, AdBid>();

  constructor(world: World) {
    const { objects } = world.the(ObjectStore);
    const put = (name: string, type: string, text: string) =>
      objects.set(`/oss/${name}`, { type, content: Buffer.from(text) });
    put('ads/popup.svg', 'image/svg+xml', picture(300, 360));
    put('ads/banner.svg', 'image/svg+xml', picture(366, 80));
    const files = 'screens 2.0.35';
    // The digest is taken over the very text stored beside it, so the two have to change together.
    const digest = createHash('sha256').update(files).digest('hex');
    put('updates/screens.json', 'application/json', JSON.stringify({ files, digest }));
  }

  update(kind: keyof typeof UPDATES) {
    // A deep copy, so changing the current offer can't alter the templates.
    this.upgrade = structuredClone(UPDATES[kind]);
  }

  /** Fills a place; `details` say what is special about the advertisement. */
  advertise(place: Place, details: AdBid = {}) {
    const report = (type: number, name: string) => ({ type, url: `collect/ads/${place}/${name}` });
    // The details come last and replace whole fields: passing extend drops both default reports
    // instead of adding to them.
    this.bids.set(place, {
      imageURL: place === 'popup' ? 'oss/ads/popup.svg' : 'oss/ads/banner.svg',
      ...(place === 'splash' ? CREATIVE : { landingURL: 'help/offer' }),
      extend: { events: [report(2, 'impression'), report(501, 'click')] },
      ...details,
    });
  }

  /** The filled places alone: an empty one would hold up the start of the app. */
  placements(): AdPlacements {
    const placements: AdPlacements = {};
    for (const place of this.bids.keys()) {
      const { page, ...where } = PLACES[place];
      // The page becomes the key and is left out of the entry. With only the banner filled, the
      // result is a home list holding id 3, position 3 and placementType 1.
      (placements[page] ??= []).push({ id: PLACE_NAMES.indexOf(place) + 1, ...where });
    }
    return placements;
  }

  bidFor(placementId: number) {
    // Undoes the plus one: id 3 reads index 2, the banner. An unknown id or an empty place gives
    // undefined.
    return this.bids.get(PLACE_NAMES[placementId - 1]);
  }
}

export function offers(api: Api, world: World) {
  const all = world.the(Offers);
  api.post('franchisee/upgrade', { base: 'update', needs: ['userId'] }, () => all.upgrade);
  api.get('ads/placement', { base: 'advertising', needs: ['code'] }, () => all.placements());
  api.get(
    'ads/merchant/bid',
    { base: 'advertising', needs: ['managerId', 'placementId', 'appCode'] },
    query => all.bidFor(Number(query.placementId)),
  );
}

function picture(width: number, height: number) {
  const middle = `x="50%" text-anchor="middle" fill="#ffffff" font-family="Noto Sans CJK SC, sans-serif"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect width="100%" height="100%" fill="#2fa9a0"/><circle cx="85%" cy="15%" r="30%" fill="#ffffff" opacity=".15"/>
    <text y="50%" font-size="24" font-weight="600" ${middle}>洗衣液限时优惠</text>
    <text y="50%" dy="24" font-size="14" ${middle}>满10箱，每箱立减20元</text></svg>`;
}
