import type { AlertController } from '@ionic/angular';
import { showOnce } from '@ui/popups/show-once';

/** Says that the devices of a store have no network to join, and where it gets a router. */
export const tellNoRouter = (alerts: AlertController, storeName: string) =>
  showOnce(alerts, {
    header: '温馨提示',
    message: `营业点“${storeName}”尚未绑定可用路由器。\n请切换其他营业点或前往首页-营业点-进入详情-添加路由器`,
    backdropDismiss: false,
    buttons: ['我知道了'],
  });
