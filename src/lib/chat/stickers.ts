import type { ImageSourcePropType } from 'react-native';

import { pad2 } from '@/lib/format/time';

/** A sticker travels as this path and its file name, and is drawn from the app's own picture. */
export const STICKER_PREFIX = '/static/stickers/sports-memes/';

export interface ChatSticker {
  id: string;
  name: string;
  url: string;
  asset: ImageSourcePropType;
}

// prettier-ignore
const TABLE: [id: string, name: string, asset: ImageSourcePropType][] = [
  ['tennis_thumb', '冲一下', require('../../../assets/stickers/sports-memes/sticker-01-tennis_thumb.png')],
  ['badminton_smash', '扣杀', require('../../../assets/stickers/sports-memes/sticker-02-badminton_smash.png')],
  ['basketball_fire', '手感火热', require('../../../assets/stickers/sports-memes/sticker-03-basketball_fire.png')],
  ['football_goal', '进球', require('../../../assets/stickers/sports-memes/sticker-04-football_goal.png')],
  ['pingpong_focus', '专注', require('../../../assets/stickers/sports-memes/sticker-05-pingpong_focus.png')],
  ['running_speed', '冲刺', require('../../../assets/stickers/sports-memes/sticker-06-running_speed.png')],
  ['yoga_calm', '淡定', require('../../../assets/stickers/sports-memes/sticker-07-yoga_calm.png')],
  ['swimming_wave', '浪起来', require('../../../assets/stickers/sports-memes/sticker-08-swimming_wave.png')],
  ['cycling_go', '骑起来', require('../../../assets/stickers/sports-memes/sticker-09-cycling_go.png')],
  ['gym_strong', '强壮', require('../../../assets/stickers/sports-memes/sticker-10-gym_strong.png')],
  ['tennis_miss', '失误了', require('../../../assets/stickers/sports-memes/sticker-11-tennis_miss.png')],
  ['badminton_tired', '累趴', require('../../../assets/stickers/sports-memes/sticker-12-badminton_tired.png')],
  ['basketball_wait', '等你', require('../../../assets/stickers/sports-memes/sticker-13-basketball_wait.png')],
  ['football_hi', '你好', require('../../../assets/stickers/sports-memes/sticker-14-football_hi.png')],
  ['pingpong_laugh', '笑了', require('../../../assets/stickers/sports-memes/sticker-15-pingpong_laugh.png')],
  ['running_sweat', '流汗', require('../../../assets/stickers/sports-memes/sticker-16-running_sweat.png')],
  ['court_booked', '订场', require('../../../assets/stickers/sports-memes/sticker-17-court_booked.png')],
  ['coach_ok', '教练OK', require('../../../assets/stickers/sports-memes/sticker-18-coach_ok.png')],
  ['teammate_hug', '队友抱抱', require('../../../assets/stickers/sports-memes/sticker-19-teammate_hug.png')],
  ['match_ready', '准备好了', require('../../../assets/stickers/sports-memes/sticker-20-match_ready.png')],
  ['win_medal', '赢了', require('../../../assets/stickers/sports-memes/sticker-21-win_medal.png')],
  ['lose_next', '下次赢', require('../../../assets/stickers/sports-memes/sticker-22-lose_next.png')],
  ['rain_stop', '等雨停', require('../../../assets/stickers/sports-memes/sticker-23-rain_stop.png')],
  ['sun_train', '晒着练', require('../../../assets/stickers/sports-memes/sticker-24-sun_train.png')],
  ['stretch_now', '拉伸', require('../../../assets/stickers/sports-memes/sticker-25-stretch_now.png')],
  ['drink_water', '喝水', require('../../../assets/stickers/sports-memes/sticker-26-drink_water.png')],
  ['late_run', '迟到了', require('../../../assets/stickers/sports-memes/sticker-27-late_run.png')],
  ['find_partner', '找搭子', require('../../../assets/stickers/sports-memes/sticker-28-find_partner.png')],
  ['ai_match', 'AI匹配', require('../../../assets/stickers/sports-memes/sticker-29-ai_match.png')],
  ['book_court', '约场地', require('../../../assets/stickers/sports-memes/sticker-30-book_court.png')],
  ['join_game', '加入', require('../../../assets/stickers/sports-memes/sticker-31-join_game.png')],
  ['need_rest', '休息下', require('../../../assets/stickers/sports-memes/sticker-32-need_rest.png')],
  ['super_save', '神扑', require('../../../assets/stickers/sports-memes/sticker-33-super_save.png')],
  ['nice_shot', '好球', require('../../../assets/stickers/sports-memes/sticker-34-nice_shot.png')],
  ['serve_please', '发球', require('../../../assets/stickers/sports-memes/sticker-35-serve_please.png')],
  ['high_five', '击掌', require('../../../assets/stickers/sports-memes/sticker-36-high_five.png')],
  ['deal_done', '成交', require('../../../assets/stickers/sports-memes/sticker-37-deal_done.png')],
  ['question_mark', '疑问', require('../../../assets/stickers/sports-memes/sticker-38-question_mark.png')],
  ['applause', '鼓掌', require('../../../assets/stickers/sports-memes/sticker-39-applause.png')],
  ['location_pin', '定位', require('../../../assets/stickers/sports-memes/sticker-40-location_pin.png')],
  ['hongkong_court', '香港场', require('../../../assets/stickers/sports-memes/sticker-41-hongkong_court.png')],
  ['shanghai_court', '上海场', require('../../../assets/stickers/sports-memes/sticker-42-shanghai_court.png')],
  ['shenzhen_court', '深圳场', require('../../../assets/stickers/sports-memes/sticker-43-shenzhen_court.png')],
  ['morning_play', '早场', require('../../../assets/stickers/sports-memes/sticker-44-morning_play.png')],
  ['night_game', '夜场', require('../../../assets/stickers/sports-memes/sticker-45-night_game.png')],
  ['no_problem', '没问题', require('../../../assets/stickers/sports-memes/sticker-46-no_problem.png')],
  ['lets_go', '走起', require('../../../assets/stickers/sports-memes/sticker-47-lets_go.png')],
  ['thank_you', '谢谢', require('../../../assets/stickers/sports-memes/sticker-48-thank_you.png')],
  ['ok_ya', '好的呀', require('../../../assets/stickers/sports-memes/sticker-49-ok_ya.png')],
  ['got_it', '知道了', require('../../../assets/stickers/sports-memes/sticker-50-got_it.png')],
  ['awesome', '厉害啊', require('../../../assets/stickers/sports-memes/sticker-51-awesome.png')],
  ['niu_bi', '牛逼', require('../../../assets/stickers/sports-memes/sticker-52-niu_bi.png')],
  ['ke_yi', '可以可以', require('../../../assets/stickers/sports-memes/sticker-53-ke_yi.png')],
  ['shou_dao', '收到啦', require('../../../assets/stickers/sports-memes/sticker-54-shou_dao.png')],
  ['ma_shang', '马上来', require('../../../assets/stickers/sports-memes/sticker-55-ma_shang.png')],
  ['deng_wo', '等我下', require('../../../assets/stickers/sports-memes/sticker-56-deng_wo.png')],
  ['chong_chong', '冲冲冲', require('../../../assets/stickers/sports-memes/sticker-57-chong_chong.png')],
  ['wen_le', '稳了稳了', require('../../../assets/stickers/sports-memes/sticker-58-wen_le.png')],
  ['tai_qiang', '太强了', require('../../../assets/stickers/sports-memes/sticker-59-tai_qiang.png')],
  ['fu_le', '服了', require('../../../assets/stickers/sports-memes/sticker-60-fu_le.png')],
  ['haha', '哈哈哈', require('../../../assets/stickers/sports-memes/sticker-61-haha.png')],
  ['bie_ji', '别急嘛', require('../../../assets/stickers/sports-memes/sticker-62-bie_ji.png')],
  ['an_pai', '安排上', require('../../../assets/stickers/sports-memes/sticker-63-an_pai.png')],
  ['wo_lai_le', '我来了', require('../../../assets/stickers/sports-memes/sticker-64-wo_lai_le.png')],
  ['zai_lai', '再来一局', require('../../../assets/stickers/sports-memes/sticker-65-zai_lai.png')],
  ['jin_tian', '今天可以', require('../../../assets/stickers/sports-memes/sticker-66-jin_tian.png')],
  ['ming_tian', '明天约', require('../../../assets/stickers/sports-memes/sticker-67-ming_tian.png')],
  ['yue_qi_lai', '约起来', require('../../../assets/stickers/sports-memes/sticker-68-yue_qi_lai.png')],
  ['dao_chang', '到场了', require('../../../assets/stickers/sports-memes/sticker-69-dao_chang.png')],
  ['lu_shang', '路上了', require('../../../assets/stickers/sports-memes/sticker-70-lu_shang.png')],
  ['kai_da', '开打吧', require('../../../assets/stickers/sports-memes/sticker-71-kai_da.png')],
  ['you_kong_ma', '有空吗', require('../../../assets/stickers/sports-memes/sticker-72-you_kong_ma.png')],
  ['zou_yi_ge', '走一个', require('../../../assets/stickers/sports-memes/sticker-73-zou_yi_ge.png')],
  ['tai_hui_le', '太会了', require('../../../assets/stickers/sports-memes/sticker-74-tai_hui_le.png')],
  ['qiu_jue', '这球绝了', require('../../../assets/stickers/sports-memes/sticker-75-qiu_jue.png')],
  ['xiu_xi', '先休息', require('../../../assets/stickers/sports-memes/sticker-76-xiu_xi.png')],
  ['he_kou_shui', '喝口水', require('../../../assets/stickers/sports-memes/sticker-77-he_kou_shui.png')],
  ['wo_jin_li', '我尽力', require('../../../assets/stickers/sports-memes/sticker-78-wo_jin_li.png')],
  ['bao_wo', '包在我身上', require('../../../assets/stickers/sports-memes/sticker-79-bao_wo.png')],
  ['zhen_jia', '真的假的', require('../../../assets/stickers/sports-memes/sticker-80-zhen_jia.png')],
  ['bu_kui', '不愧是你', require('../../../assets/stickers/sports-memes/sticker-81-bu_kui.png')],
  ['yi_qi_shang', '一起上', require('../../../assets/stickers/sports-memes/sticker-82-yi_qi_shang.png')],
  ['zan_zan', '赞赞赞', require('../../../assets/stickers/sports-memes/sticker-83-zan_zan.png')],
  ['mei_wen_ti_ya', '没问题呀', require('../../../assets/stickers/sports-memes/sticker-84-mei_wen_ti_ya.png')],
];

export const CHAT_STICKERS: readonly ChatSticker[] = TABLE.map(([id, name, asset], index) => ({
  id,
  name,
  url: `${STICKER_PREFIX}sticker-${pad2(index + 1)}-${id}.png`,
  asset,
}));

const BY_URL = new Map(CHAT_STICKERS.map((sticker) => [sticker.url, sticker]));

export const stickerForUrl = (url: string) => BY_URL.get(url);

export const stickerAssetForUrl = (url: string) => stickerForUrl(url)?.asset ?? null;
