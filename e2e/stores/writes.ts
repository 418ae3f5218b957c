/*
 * Holds one table in which each entry describes a change to a school, a store, a room or a router:
 * the address to open, what to tap and type there, and the path of the request that this leads to.
 * The hands given to `act` carry the whole `page` and its `top`, and the longer sequences are put
 * together from shared helpers such as `save`, `twice` and `asked`. Several entries open the same
 * address or use the same ids. Some also carry a text to expect in `says`, or the mark `isDear`.
 */
import { expect } from '../fixtures';
import { chooseStores, tap, type } from '../hands';
import { asked, confirmTwice, fill, save, twice, type Write } from '../writes';

const ROOMS = '/room-management?storeId=1003&serviceSubjectId=101';
/**
 * Store 1001 is updated and store 1004 deleted through this address, so the deletion does not take
 * away the store that the hours and service phone entries also open.
 */
const storeAt = (storeId: number) =>
  `/outlets-management/detail?serviceSubjectId=101&storeId=${storeId}&storeName=1楼&approvedStatus=02`;

export const STORES: Record<string, Write> = {
  'new school': {
    at: '/edit-service-subject?name=学校',
    act: async hands => {
      const { top, page } = hands;
      await type(top.getByLabel('学校名称'), '青湖大学');
      await top.getByRole('button', { name: '请选择区域' }).click();
      await tap(page, '确定');
      // The wheel names the place twice until it has gone.
      await expect(page.locator('ion-modal.wheel')).toHaveCount(0);
      // The region has to stand on the form before the rest is typed, or the form could be saved
      // without it.
      await expect(top.getByText('北京市')).toBeVisible();
      await type(top.getByLabel('详细地址'), '集贤北路1318号');
      await save(hands);
    },
    path: 'commonality/serviceSubject/create',
  },
  school: {
    at: '/edit-service-subject?serviceSubjectId=101',
    act: save,
    path: 'commonality/serviceSubject/update',
  },
  'school, deleted': {
    at: '/edit-service-subject?serviceSubjectId=104',
    act: asked('删除'),
    path: 'commonality/serviceSubject/delete',
  },
  'new store': {
    at: '/outlets-management/add?serviceSubjectId=102&serviceSubjectName=青禾公寓-滨江店',
    act: async ({ top }) => {
      // Without `exact`, Playwright takes a label that merely contains the text, so a longer label
      // with the same words would match as well.
      await type(top.getByLabel('楼名', { exact: true }), '9号楼');
      await type(top.getByLabel('楼层', { exact: true }), '1楼');
      await top.getByRole('button', { name: '洗烘' }).click();
      await type(top.getByLabel('经度'), '117.04');
      await type(top.getByLabel('纬度'), '30.61');
      await type(top.getByLabel('客服电话'), '400-820-1234');
      await twice(top, '确定');
    },
    path: 'commonality/store/create',
    isDear: true,
  },
  store: { at: storeAt(1001), act: ({ top }) => twice(top, '确定'), path: 'commonality/store/update' },
  'store, deleted': { at: storeAt(1004), act: asked('删除'), path: 'commonality/store/delete' },
  'new room': {
    at: ROOMS,
    act: async ({ top, page }) => {
      await twice(top, '+新建房间');
      await type(page.getByPlaceholder('输入房间号'), '909');
      await confirmTwice(page, '新建');
    },
    path: 'commonality/room/create',
  },
  'next room': {
    at: ROOMS,
    act: ({ top }) => twice(top, '房间号+1'),
    path: 'commonality/room/createNextRoom',
    isDear: true,
  },
  'rooms, deleted': {
    at: ROOMS,
    act: async ({ top, page }) => {
      // Order matters: the batch mode is entered first, so that the tap on 101 ticks the room
      // instead of doing what it does otherwise.
      await tap(top, '批量删除');
      await tap(top, '101');
      await twice(page, '确认并删除');
    },
    path: 'commonality/room/delete',
  },
  hours: {
    at: '/set-business-hours/1/edit?storeId=1001',
    act: ({ top }) => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreBusinessTime',
  },
  'service phone': {
    at: '/set-service-phone/1/edit?storeId=1001&mobile=13800000001',
    act: ({ top }) => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreMobile',
  },
  'place on the map': {
    at: '/bat-set-location',
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await type(hands.top.getByLabel('经度'), '120.12');
      await type(hands.top.getByLabel('纬度'), '30.27');
      await save(hands);
    },
    path: 'commonality/store/updateStorePosition',
    says: '批量修改营业点成功',
  },
  'new router': {
    at: '/shower-home/router-detail',
    act: async hands => {
      await fill(hands.top, 'Longshan-Gym', 'longshan2026', '体育馆');
      await save(hands);
    },
    path: 'commonality/router/create',
    isDear: true,
  },
  router: {
    // The list has counted a device that has gone meanwhile.
    at: '/shower-home/router-detail?id=302&deviceCount=1',
    act: async hands => {
      // With a device counted in the address, saving does not send the change yet; the button that
      // does is looked for in `page`, since it need not lie inside `top`.
      await save(hands);
      await twice(hands.page, '开始执行');
    },
    path: 'commonality/router/update',
    says: '修改成功！',
  },
  'router, deleted': {
    at: '/shower-home/router-detail?id=302&deviceCount=0',
    act: asked('删除', '删除'),
    path: 'commonality/router/delete',
  },
};
