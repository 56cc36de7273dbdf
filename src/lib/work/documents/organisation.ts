// The operating group as its finance department books it: groups, projects, regions, sites and companies.

type Lists = Readonly<Record<string, readonly string[]>>;

/**
 * Each group is also a key of the project lists below; a new one needs its entry there.
 */
export const FINANCE_GROUPS = ['职能', 'Quennel', '其他'];

/**
 * Some projects, such as 瑜伽 and 学练, stand under two groups, so a project alone does not tell its
 * group.
 */
export const FINANCE_PROJECTS_BY_GROUP: Lists = {
  职能: ['网球', '篮球', '体能', '学练', '瑜伽', '长沙', '其他'],
  Quennel: ['Quennel'],
  其他: ['Halvesk', '瑜伽', '体育科技', '长沙', '学练'],
};

export const FINANCE_HALVESK_REGIONS = ['东区', '南区', '北区', '西区', '西北区', '客服中台', '教学培训'];
/**
 * The added regions share their names with projects: choosing project 瑜伽 also sets region 瑜伽. Each
 * region needs either an entry in FINANCE_OTHER_CENTERS or a place among the region-only centres.
 */
export const FINANCE_REGIONS = [...FINANCE_HALVESK_REGIONS, '瑜伽', '体育科技', '长沙', '学练'];

/** Each is its own and only cost centre. */
export const FINANCE_REGION_ONLY_CENTERS = ['客服中台', '教学培训'];

export const FINANCE_DEPARTMENTS = ['财务', '企划', '行政/HR', '综合运营'];
/**
 * Differs from the list above only in its last entry, so a department chosen from the first three
 * fits both.
 */
export const QUENNEL_FINANCE_DEPARTMENTS = ['财务', '企划', '行政/HR', '运营'];

/**
 * The place in brackets is what sets these venues apart; the scope test links a store named with
 * 顺义 to the first.
 */
export const QUENNEL_FINANCE_VENUES = [
  'Quennel 网球俱乐部（顺义）',
  'Quennel 网球俱乐部（昌平）',
  'Quennel 运动会所（东城）',
];

/** By region: a site, perhaps with "-" and a sport, or a line of business with its city. */
export const FINANCE_OTHER_CENTERS: Lists = {
  东区: ['朝阳公园', '望京', '国贸', '四惠-网球', '四惠-体能', '通州-网球', '通州-篮球', '常营', '东坝'],
  南区: ['丰台', '亦庄-健身', '方庄', '大兴', '徐汇'],
  北区: ['奥森', '北苑-网球', '北苑-体能', '天通苑', '回龙观'],
  西区: ['五棵松-网球', '五棵松-篮球', '玉泉路', '石景山'],
  西北区: ['海淀', '上地'],
  瑜伽: ['瑜伽-北京'],
  体育科技: ['体育科技-北京', '体育科技-上海'],
  长沙: ['梅溪湖', '洋湖', '北辰', '红星', '星沙（小晨光）'],
  学练: ['朝阳公园', '望京', '海淀', '五棵松', '奥森'],
};

/**
 * Covers each sport used after a "-" in the centres above. Other endings, as in 瑜伽-北京, are cities,
 * so a new sport there belongs here too.
 */
export const FINANCE_CENTER_SPORTS = ['网球', '篮球', '体能', '健身'];

/** Other words that the stores of a site may have in their names. */
export const FINANCE_CENTER_ALIASES: Lists = {
  海淀: ['中关村'],
  徐汇: ['徐汇滨江'],
  奥森: ['奥森', '奥林匹克森林公园'],
  国贸: ['国贸', 'CBD'],
  上地: ['上地', '西二旗'],
  大兴: ['黄村'],
  北辰: ['北辰三角洲'],
};

/**
 * The short name may be empty, so a display needs the full name to fall back on.
 */
export interface FinanceCompany {
  short: string;
  name: string;
}

const company = (name: string, short = ''): FinanceCompany => ({ short, name });

/**
 * Short names can repeat the name of a region or site, as 长沙 and 国贸 do, but here they stand for a
 * company and are not centre keys.
 */
export const FINANCE_COMPANY_LIST = [
  company('晨光体育产业集团有限公司', '晨光集团'),
  company('北京晨光朝阳体育发展有限公司', '晨光朝阳'),
  company('北京晨光望京体育发展有限公司', '晨光望京'),
  company('北京晨光中关村体育发展有限公司', '晨光中关村'),
  company('上海晨光滨江体育发展有限公司', '晨光上海'),
  company('北京晨光力行健身服务有限公司', '亦庄'),
  company('北京晨光汇贸体育文化有限公司', '国贸'),
  company('北京晨光惠动体育文化有限公司', '四惠'),
  company('北京晨光常青体育文化有限公司', '常营'),
  company('北京晨光东岸体育文化有限公司', '东坝'),
  company('北京晨光方圆体育文化有限公司', '方庄'),
  company('北京晨光兴南体育文化有限公司', '大兴'),
  company('北京晨光森林体育文化有限公司', '奥森'),
  company('北京晨光北翼体育文化有限公司', '北苑'),
  company('北京晨光天合体育文化有限公司', '天通苑'),
  company('北京晨光松涛体育文化有限公司', '五棵松'),
  company('北京晨光上行体育文化有限公司', '上地'),
  company('北京晨光静和瑜伽健身有限公司', '瑜伽'),
  company('北京晨光数动体育科技有限公司', '体育科技'),
  company('长沙晨光体育发展有限公司', '长沙'),
  company('北京晨光学练体育培训有限公司', '学练'),
  company('北京飞羽运动管理有限公司'),
  company('北京飞羽运河体育有限公司'),
  company('北京晨光场馆管理有限公司'),
  company('北京晨光体育用品有限公司'),
  company('北京晨光企业管理咨询有限公司'),
  company('上海晨光数动信息技术有限公司'),
  company('长沙晨光梅溪体育文化有限公司'),
  company('长沙小晨光少儿体育有限公司'),
];

/**
 * No entry here has a short name.
 */
export const QUENNEL_FINANCE_COMPANY_LIST = [
  company('北京昆奈体育俱乐部有限公司'),
  company('北京昆奈运动管理有限公司'),
];
