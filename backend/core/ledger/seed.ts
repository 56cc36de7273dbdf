import { BUSINESS, STORE } from '../cast.ts';
import { paymentTypes, sellers, type Channel } from './paymentTypes.ts';

const { chenguang, feiyu } = BUSINESS;

const addSeller = (businessId: number, name: string, shortName: string, ...storeIds: number[]) =>
  sellers.add({ businessId, name, shortName, storeIds, enabled: true });

const addType = (businessId: number, channel: Channel, name: string, feePerMille = 0) =>
  paymentTypes.add({
    businessId,
    channel,
    name,
    feePerMille,
    sellerId: null,
    reviewerIds: [],
    enabled: true,
  });

export function seedPaymentTypes(): void {
  addSeller(chenguang, '北京晨光朝阳体育发展有限公司', '晨光朝阳', STORE.chaoyang);
  addSeller(chenguang, '北京晨光中关村体育发展有限公司', '晨光中关村', STORE.haidian);
  addSeller(chenguang, '北京晨光望京体育发展有限公司', '晨光望京', STORE.wangjing);
  addSeller(chenguang, '上海晨光滨江体育发展有限公司', '晨光上海', STORE.xuhui);
  const group = addSeller(chenguang, '晨光体育产业集团有限公司', '晨光集团', STORE.closed);
  addSeller(feiyu, '北京飞羽运动管理有限公司', '飞羽运动', STORE.fengtai);
  addSeller(feiyu, '北京飞羽运河体育有限公司', '飞羽通州', STORE.tongzhou);

  for (const businessId of [chenguang, feiyu]) {
    addType(businessId, 'wechat', '微信支付', 6);
    addType(businessId, 'alipay_isv', '支付宝', 6);
    addType(businessId, 'cash', '现金');
    addType(businessId, 'pos', 'POS 刷卡', 5);
    addType(businessId, 'bank', '对公转账');
    addType(businessId, 'meituan', '美团团购', 40);
  }
  addType(chenguang, 'douyin', '抖音团购', 25);
  addType(chenguang, 'bank', '集团账户转账').sellerId = group.id;
  addType(chenguang, 'wechat_offline', '前台微信收款码').enabled = false;
  for (const businessId of [chenguang, feiyu]) {
    addType(businessId, 'transfer_stadium', '转店');
    addType(businessId, 'transfer_project', '转项目');
  }
}
