/** One chip of a list that is narrowed on the device. The code "all" lets every city through. */
export interface CityOption {
  label: string;
  code: string;
}

export const isInCity = ({ cityCode }: { cityCode: string }, code: string) =>
  code === 'all' || cityCode === code;
