/*
 * Supplies the choices of the venue form and decides which of them reach a search. Court types and
 * smart devices depend on the sport, so their options are looked up by its number. `shownWishes`
 * uses the same lookups to drop a choice that the current sport does not offer, while the form
 * itself keeps it. Price is judged separately by `fitsBudget`.
 */
import type { VenueWishes } from '@/lib/venue/types';

import { optionsOf, type AIChoiceOption } from './options';

/**
 * One more than the ¥200 cap, so the two options have different values. `fitsBudget` recognises it
 * by equality and then compares with 20_000, so a price of exactly ¥200 passes.
 */
const ABOVE_200 = 20_001;
const BASKETBALL = 3;

export const VENUE_BUDGET_OPTIONS = optionsOf({
  不限: 0,
  '¥100内': 10_000,
  '¥200内': 20_000,
  '¥200以上': ABOVE_200,
});

export const VENUE_SORT_OPTIONS = optionsOf({ 距离优先: 'distance', 评分优先: 'rating', 价格优先: 'price' });

export const FLOOR_MATERIAL_OPTIONS = optionsOf({
  不限: '',
  木地板: 'wood',
  地胶: 'rubber',
  '硅 PU': 'silicon_pu',
});

export const AMENITY_OPTIONS = optionsOf({
  淋浴: 'shower',
  更衣室: 'locker',
  停车场: 'parking',
  饮品: 'drink',
  充电宝: 'power_bank',
  WiFi: 'wifi',
  休息区: 'rest_area',
  器材租赁: 'equipment_rental',
});

export const LIVE_EQUIPMENT_OPTIONS = optionsOf({
  直播架: 'live_stand',
  固定直播摄像机: 'live_camera',
  运动相机支架: 'action_camera_mount',
  补光灯: 'live_light',
  '麦克风/收音': 'live_audio',
  '直播屏/导播台': 'live_switcher',
});

type BySport = Record<number, Record<string, string>>;

/**
 * Keyed by the form's `sport` number. The same value may appear under several sports, so `indoor`
 * survives a switch from 1 to 3 but `half_court` does not.
 */
const COURT_TYPES: BySport = {
  1: { 室内: 'indoor', 室外: 'outdoor', 风雨球场: 'covered', 'mini 场': 'mini_court' },
  2: { 标准羽毛球馆: 'badminton_standard', 综合馆: 'multi_purpose' },
  3: { 室内: 'indoor', 室外: 'outdoor', 风雨球场: 'covered', 半场: 'half_court', 全场: 'full_court' },
  4: {
    室外: 'outdoor',
    室内五人制: 'futsal_indoor',
    笼式球场: 'cage_court',
    五人制: 'five_a_side',
    七人制: 'seven_a_side',
    十一人制: 'eleven_a_side',
  },
  5: { 室内: 'indoor', 独立球房: 'table_tennis_room', 综合馆: 'multi_purpose' },
};

/**
 * Sport 5 has no entry and so offers no devices.
 */
const SMART_DEVICES: BySport = {
  1: {
    发球机: 'tennis_ball_machine',
    自动捡球机: 'tennis_ball_picker',
    '鹰眼/电子司线': 'tennis_hawk_eye',
    智能计分屏: 'tennis_scoreboard',
    智能摄像分析: 'tennis_video_ai',
  },
  2: { 羽毛球发球机: 'badminton_feeder', 自动集球设备: 'badminton_collector' },
  3: { '投篮机/回球机': 'basketball_shooting_machine', '智能篮架/感应篮筐': 'basketball_smart_hoop' },
  4: { '足球发球/传球机': 'football_ball_launcher' },
};

/**
 * Spreading a missing entry adds nothing, so an unknown or unset sport still offers 不限.
 */
export const courtTypeOptions = (sport = 0) => optionsOf<string>({ 不限: '', ...COURT_TYPES[sport] });

export const smartDeviceOptions = (sport = 0) => optionsOf(SMART_DEVICES[sport] ?? {});

/**
 * `shownWishes` asks this too, so hiding the field also takes the floor out of the search.
 */
export const showFloorMaterial = (sport?: number) => sport === BASKETBALL;

interface VenueMatchForm extends VenueWishes {
  sport: number | undefined;
  /** Metres; 0 is the whole city. */
  distance: number;
  budget: number;
  sortBy: string;
}

/**
 * Empty texts and lists mean no wish, and a budget of 0 means no limit.
 */
export const NEW_VENUE_FORM: VenueMatchForm = {
  sport: 1,
  distance: 5000,
  budget: 0,
  sortBy: 'distance',
  courtType: '',
  floorMaterial: '',
  amenities: [],
  smartDevices: [],
  liveEquipment: [],
};

const isAmong = (options: AIChoiceOption<string>[], value: string) =>
  options.some((each) => each.value === value);

/** The form keeps what was chosen for another sport, but only what it shows narrows the search. */
export const shownWishes = ({ sport, ...form }: VenueMatchForm): VenueWishes => ({
  courtType: isAmong(courtTypeOptions(sport), form.courtType) ? form.courtType : '',
  floorMaterial: showFloorMaterial(sport) ? form.floorMaterial : '',
  amenities: form.amenities,
  smartDevices: form.smartDevices.filter((device) => isAmong(smartDeviceOptions(sport), device)),
  liveEquipment: form.liveEquipment,
});

/** A venue without a price fits every budget. */
export const fitsBudget = (minPrice: number, budget: number) =>
  budget === ABOVE_200 ? minPrice >= 20_000 : budget === 0 || minPrice <= budget;
