import { staffInRole } from './reportFilters';

const staff = [
  { id: 7, name: '', left: true, isAdvisor: true, isCoach: false },
  { id: 8, name: '赵敏', left: false, isAdvisor: false, isCoach: false },
  { id: 9, name: '郑凯', left: false, isAdvisor: true, isCoach: false },
];

test.each([
  ['isAdvisor', ['郑凯', '员工 #7（已离职）']],
  ['isCoach', ['赵敏', '郑凯', '员工 #7（已离职）']],
] as const)('the staff offered as %s', (role, labels) => {
  expect(staffInRole(staff, role).map((option) => option.label)).toEqual(labels);
});
