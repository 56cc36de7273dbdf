/** The company that `PEOPLE.regular` has had an invoice made out to. */
export const KNOWN_COMPANY = { title: '北京云杉数据科技有限公司', taxNo: '91110105MA01K7XW2Y' } as const;
