// The seeded invoice requests by name. Unless it says otherwise: at 朝阳公园店, and waiting for `PEOPLE.finance`.

const company = (title: string, taxNo: string, buyer: string, phone: string) => ({
  title,
  taxNo,
  buyer,
  phone,
});

/** Each with the member who buys for it. */
export const COMPANY = {
  software: company('北京知行软件技术有限公司', '91110108MA02B4T61E', '贺文韬', '13911735062'),
  media: company('北京拾光文化传媒有限公司', '91110105MA7D9C2E4E', '宋雅楠', '18612094475'),
  law: company('北京市明衡律师事务所', '31110000MD01XW83FA', '姜立群', '13601298841'),
  trade: company('上海澜庭贸易有限公司', '91310104MA1FR6H270', '秦思远', '13816402759'),
  biotech: company('北京禾元生物科技有限公司', '91110105MA04G5N9U3', '杜若溪', '15901356620'),
  logistics: company('北京通达联运物流有限公司', '91110106MA01Q3L781', '范志鹏', '13718850316'),
} as const;

export const INVOICE = {
  byMember: 2901,
  byAdvisor: 2902,
  /** Over three orders. */
  merged: 2903,
  /** Its tax number was invoiced under another title before. */
  otherTitle: 2904,
  /** At 望京店, whose company has too little left of this month's quota. */
  overQuota: 2905,
  /** Filed by finance, and so waiting for a colleague. */
  byFinance: 2906,
  /** Its payment has a refund under way. */
  refunding: 2907,
  /** With a tax number that is too short. */
  faulty: 2908,
  /** For the sale of `INVOICED_CARD`. */
  issued: 2909,
  /** For the first top-up of `INVOICED_CARD`. */
  rejected: 2910,
} as const;

/** Stored value that `PEOPLE.advisor` sold to `COMPANY.software`, topped up twice since. */
export const INVOICED_CARD = 761;

/** The card's second top-up, ¥2,000, for which nobody has asked yet. */
export const UNINVOICED_PAYMENT = 6501;
