/*
 * Holds the sample posts as rows of plain data, which seed.ts turns into stored posts with likes
 * and comments. A row's position matters as much as its content, since its age is worked out from
 * its index: the first row is two hours old and the seventh fifty, so a row inserted at the top
 * makes all the others older. The small helpers build pictures in the shape that the rows need,
 * and the place constants keep names that recur spelled alike. The rejected note stands apart from
 * the list because it gets another state, a date of its own and no response.
 */
import { PEOPLE } from '../../core/cast.ts';
import {
  CLIP,
  goodsPicture,
  NOTE_PICTURE as PHOTO,
  venuePicture,
  type GoodsPicture,
} from '../../core/pictures.ts';
import {
  BADMINTON,
  BASKETBALL,
  FITNESS,
  FOOTBALL,
  PICKLEBALL,
  SWIMMING,
  TABLE_TENNIS,
  TENNIS,
} from '../../core/sports.ts';

/**
 * One picture or clip of a note. Whether `cover` is present is the one mark that tells a clip from
 * a picture, and it is looked at on the first medium alone. A clip therefore has to come first and
 * stand by itself: the pictures after it would be dropped, and a clip placed after a picture would
 * have its URL stored among the images. This matches what members may publish, which is either one
 * video or a set of pictures.
 */
interface Medium {
  /**
   * For a clip this becomes the post's videoUrl, with `cover` as its still picture. For a picture
   * it goes into the images, and the first one serves as the cover too.
   */
  url: string;
  /**
   * Width and height are used just for their ratio, height divided by width, so small whole
   * numbers do as well as pixels: 3 and 2 give the same 0.67 as 1200 and 800. The width must not
   * be 0, or the ratio would be infinite. Only the first medium of a note is measured.
   */
  width: number;
  /**
   * More than the width means an upright picture and a ratio above 1: a height of 4 to a width of
   * 3 gives 1.33.
   */
  height: number;
  /** Only a clip has one. */
  cover?: string;
}

/**
 * One row per post, read by position: addNote takes the members apart in this same order, so a
 * change here needs the same change there. Title, content, topics and place are all strings, so
 * the compiler does not notice when two of them are swapped. The media type demands at least one
 * entry, which addNote relies on when it opens the first. Topics are separated by exactly one
 * space, as a double space would yield an empty topic. An empty place means that none is given,
 * and a row may end right after it, which leaves the post without comments.
 */
export type Note = [
  authorId: number,
  category: 'guide' | 'tutorial' | 'equipment' | 'checkin' | 'event' | 'daily',
  sportId: number,
  media: [Medium, ...Medium[]],
  title: string,
  content: string,
  topics: string,
  place: string,
  /** The oldest first. One that begins with ">" is the author's answer. */
  ...comments: string[],
];

/**
 * A picture of a venue for the given sport, where `n` chooses among several; the rows below use 0
 * to 5. Having no cover, it counts as a picture and never as a clip. The sport is passed
 * separately from the note's own, and nothing compares the two, so a row has to name the same one
 * twice. As the first medium it gives the post a ratio of 2 / 3.
 */
const venue = (sportId: number, n: number) => ({ url: venuePicture(sportId, n), width: 3, height: 2 });
/**
 * A square picture of a product, with a ratio of 1. The compiler checks `name` against the known
 * pictures, but `n` is any number. The order within a row decides the shape of the post: with the
 * racket product first and a photo second the ratio is 1, while the other way round it is that of
 * the photo.
 */
const goods = (name: GoodsPicture, n = 0) => ({ url: goodsPicture(name, n), width: 1, height: 1 });

/**
 * The places named by constants recur in several rows. addNote copies the text to the post as it
 * stands and looks up no venue, so two spellings would simply be two places.
 */
const CHAOYANG = '晨光网球中心（朝阳公园店）';
const HAIDIAN = '晨光网球中心（中关村店）';
const WANGJING = '晨光羽毛球馆（望京店）';
const FENGTAI = '飞羽羽毛球馆（丰台店）';
const TONGZHOU = '飞羽篮球公园（通州店）';

/** The newest first. */
// prettier-ignore
export const NOTES: Note[] = [
  [101, 'checkin', TENNIS, [PHOTO.nightRally, venue(TENNIS, 3), PHOTO.ballOnTheLine], '朝阳公园夜场打卡，灯光太适合出片了', '下班直奔球场，两个小时打到尽兴。\n新换的灯一点不晃眼，高压球也看得清。最后一分压线，对面到现在还不服。', '网球 训练日常', CHAOYANG, '这个灯光确实舒服，夜场好订吗？', '>提前两天基本都有，八点那一档最抢手。', '下次缺人喊我，我就住旁边。'],
  [113, 'tutorial', TENNIS, [CLIP.tennisRally], '底线对拉，先求深再求快', '很多人一上来就想发力，结果三拍就丢。试试把过网高度抬到一米以上，落点压到发球线之后，对手自然就退到底线外了。能连续二十拍再谈加速，这一条我在校队练了整整一个学期。', '网球 新手入门', CHAOYANG, '过网高度这条太有用了。', '球一深就容易出界怎么办？', '>多刷一点上旋，拍头先掉到球的下面。'],
  [PEOPLE.regular.id, 'daily', TENNIS, [PHOTO.serveAtDusk, PHOTO.emptyCourtAtDusk], '死磕发球第 30 天，一发终于过半', '每次打完多留二十分钟，只练抛球和发球。今天数了一下，五十个一发进了二十八个，还赶上了很好看的晚霞。', '网球 训练日常', CHAOYANG, '动作比上个月舒展多了！', '求抛球不歪的秘诀。', '>手臂伸直往上送，别用手腕。'],
  [102, 'equipment', TENNIS, [PHOTO.newRacket, goods('racket', 0), goods('racket', 1)], '新手第一支网球拍怎么选', '记住三个数就够了：\n1. 拍面 100，甜区大；\n2. 空拍 270 到 285 克，挥得动；\n3. 柄号 2 号，缠一层手胶正好。\n先别追求专业拍，把钱留给教练课。', '装备分享 新手入门', '', '女生 285 克会不会太重？', '>没有运动基础就选 270，半年后再换。', '已收藏，周末去试拍。'],
  [103, 'tutorial', BADMINTON, [CLIP.badmintonSmash], '杀球没声音？看看你的击球点', '击球点要在右肩前上方，而不是头顶。先侧身退到球的后面，再蹬地转髋，最后一下才握紧拍柄。', '羽毛球 训练日常', WANGJING, '原来我一直是在头顶打的……', '教练，下一期讲讲接杀吧。'],
  [111, 'event', BASKETBALL, [PHOTO.jumpShot, venue(BASKETBALL, 3)], '周末三对三，绝杀！', '落后五分追回来，最后一球压哨命中。通州半场每周都有局，新手来了保证有球传。', '篮球 赛事现场', TONGZHOU, '我就是被绝杀的那个，下周再来。', '一个人去能加上队吗？', '>能，到了场边喊大刘。'],
  [108, 'guide', BADMINTON, [venue(BADMINTON, 2), venue(BADMINTON, 0), venue(BADMINTON, 4)], '北京室内球馆避坑指南：层高、灯光、地胶', '跑了八家馆，总结三条：层高不到九米别打高远球；灯在场地正上方的一定晃眼；地胶下面有没有木地板，第二天膝盖会告诉你。', '球馆探店 羽毛球', WANGJING, '灯光这条深有体会。', '南城有推荐的吗？', '>丰台的飞羽不错，我单独写过一篇。'],
  [124, 'daily', PICKLEBALL, [PHOTO.pickleballDink, PHOTO.pickleballKit], '匹克球真的会上瘾', '十分钟上手，带爸妈一起打也没问题。本来只订了一小时，最后打到太阳落山。', '周末运动 新手入门', '将台匹克球公园', '场地有拍子租吗？', '>有的，前台就能借。'],
  [105, 'tutorial', SWIMMING, [PHOTO.morningPool, venue(SWIMMING, 0)], '一个月学会自由泳换气', '侧头不抬头，一只眼睛留在水里。在水下把气吐完，转头的时候只管吸。先扶板练两周，再加划手。', '游泳 新手入门', '蓝湾游泳馆', '一换气腿就沉，是抬头了吗？', '>八成是，耳朵贴住手臂试试。'],
  [106, 'equipment', TENNIS, [PHOTO.newShoes, goods('shoes', 1)], '穿了半年的硬地球鞋，说说真实感受', '支撑够稳，急停不顶脚，鞋底磨了半年还有纹路。缺点是前掌偏窄，建议买大半码。', '装备分享 运动穿搭', '', '这个橙色好好看。', '宽脚已经被劝退了。'],
  [130, 'tutorial', TENNIS, [CLIP.tennisServe], '发球慢动作：抛球、搔背、向上打', '发球是往上打的，不是往前拍的。抛球手多停半秒，身体自然就有了弓形。', '网球 新手入门', HAIDIAN, '多停半秒，今天试了真的管用。', '想约教练的课！'],
  [112, 'event', BADMINTON, [PHOTO.badmintonTeam, PHOTO.shuttlecocks], '女生局第 50 场，我们自己办了个小比赛', '从四个人打到三十个人，这次还拉了家属来当陪练。输赢不重要，赛后的火锅最重要。', '羽毛球 同城约球', FENGTAI, '氛围太好了，新手能来吗？', '>当然，一半都是新手。', '第 51 场我先占个位置。'],
  [110, 'tutorial', FITNESS, [PHOTO.gymAtNight, venue(FITNESS, 5)], '打球的人也要练腿：每周两次就够', '深蹲、弓步、提踵各四组，再加一分钟靠墙静蹲。坚持六周，启动明显快了，膝盖也不酸了。', '健身 训练日常', '燃点健身（国贸店）', '练完第二天还能打球吗？', '>最好隔一天。'],
  [117, 'daily', BASKETBALL, [CLIP.basketballShot], '晚霞配空心入网', '今天的手感和天气一样好。', '篮球 周末运动', '五棵松星火篮球场', '这弧线真漂亮。'],
  [134, 'event', TENNIS, [PHOTO.trophy, PHOTO.medals], '打了七年，第一次捧杯', '只是公司之间的联赛，但决赛抢七 9 比 7 的时候手真的在抖。下一个目标：公开赛八强。', '网球 赛事现场', '龙潭湖网球场', '恭喜宁姐！', '抢七那个穿越球我能记一年。', '>谢谢大家，下周请喝水。'],
  [119, 'equipment', TENNIS, [goods('racket', 2), PHOTO.newRacket], '穿过三千把拍子，聊聊磅数', '磅数越高越难借力。新手 48 到 50 磅足够，手肘不舒服就再降两磅。线没断也要换：每周打几次，一年就换几次。', '装备分享 网球', '', '我的线两年没换了……', '>那已经是晾衣绳了。'],
  [135, 'daily', FOOTBALL, [PHOTO.freeKick, venue(FOOTBALL, 1)], '任意球直挂死角，可惜只有照片', '八人制夜场，补时阶段扳平。顺便说一句：我们常年缺守门员。', '足球 约球搭子', '东坝绿茵足球公园', '守门员报名，一米八五。', '>就是你了！'],
  [116, 'tutorial', TENNIS, [CLIP.tennisForehand], '正手的力量从脚下来', '转肩引拍，蹬地转髋，手臂只是被带出去的。看的时候别盯着拍子，盯着我的右脚和髋。每天空挥五十次，两周就能感觉到不一样。', '网球 训练日常', '万柳草地网球会', '职业的动作就是干净。', '看了十遍，感觉眼睛已经会了。', '能再出一期反手吗？', '>已经在拍了。'],
  [114, 'checkin', TENNIS, [PHOTO.tennisLesson], '学球第八个月，终于对拉十拍', '前三个月一直在捡球，差点放弃。今天数到十的时候，教练比我还激动。', '新手入门 网球', HAIDIAN, '同是八个月，一起练吗？', '十拍之后进步会特别快，加油。'],
  [129, 'tutorial', TABLE_TENNIS, [PHOTO.tableTennisMatch, venue(TABLE_TENNIS, 1)], '直板横打入门，食指先松开', '拇指压拍、食指放松，拍面才压得住。先练原地拨球，一百个不掉再练起下旋。', '乒乓球 新手入门', '四得乒乓球俱乐部', '推挡了十年，决定改一改。'],
  [102, 'equipment', TENNIS, [PHOTO.tennisKit, goods('backpack', 0), goods('cap', 0), goods('tennis-balls', 0)], '球包里都装了什么', '两支拍、一筒球、手胶、空顶帽、毛巾和一根香蕉。最常被球友借走的，其实是创可贴。', '装备分享 运动穿搭', '', '香蕉是灵魂。', '这个包能放鞋吗？', '>底下有独立鞋仓。'],
  [133, 'daily', BADMINTON, [CLIP.badmintonRally], '这个多拍打完，两个人都躺下了', '本来说好只是热身。', '羽毛球 训练日常', FENGTAI, '看着都喘。', '最后到底谁赢了？', '>球赢了。'],
  [108, 'guide', TENNIS, [PHOTO.emptyCourtAtDusk, venue(TENNIS, 2)], '藏在运河边的红土场', '地铁出来走十分钟。红土保养得很勤，滑步很舒服；傍晚西边那片场有点逆光，记得戴帽子，别穿白袜子。', '球馆探店 网球', '运河湾网球公园', '白袜子那句是血泪教训吧。', '有淋浴吗？', '>有，要自己带毛巾。'],
  [120, 'equipment', SWIMMING, [PHOTO.swimKit, goods('goggles', 1)], '泳镜总起雾？别再用手擦了', '镜片内侧的涂层一擦就没。游完用清水冲一下，阴干再收，一副能多用半年。', '游泳 装备分享', '', '原来是我自己擦坏的。'],
  [115, 'event', TENNIS, [PHOTO.doublesPartners, PHOTO.medals], '加起来一百岁的组合，赢了', '跑不过年轻人，就让他们多跑。双打靠的是站位和商量，不是腿。', '网球 赛事现场', '奥森北园网球场', '周叔的网前还是稳。', '被二位挑高球挑到怀疑人生。'],
  [PEOPLE.rival.id, 'daily', TENNIS, [CLIP.tennisNight], '夜场单打，最长的一分', '周末全天有空，4.0 左右的来约。', '网球 约球搭子', HAIDIAN, '这防守也太能跑了。', '周六下午来一场？'],
  [103, 'tutorial', BADMINTON, [PHOTO.jumpSmash, venue(BADMINTON, 1)], '反手高远球总不到位？先改这三个细节', '一是转体背对球网；二是肘先抬起来；三是握拍放松，最后一下用拇指顶出去。挥得大没有用，挥得脆才有用。', '羽毛球 新手入门', WANGJING, '第三条说的就是我。', '收藏了，今晚就练。'],
  [127, 'checkin', FITNESS, [venue(FITNESS, 2), PHOTO.gymAtNight], '半年减了二十斤，没有秘诀', '每周三次力量、两次羽毛球，晚饭少一碗米饭。最难的是出门那一步。', '健身 训练日常', '东直门铁馆健身', '太励志了。', '出门那一步，真实。'],
  [122, 'equipment', BADMINTON, [PHOTO.shuttlecocks], '鹅毛和鸭毛，差的不只是价钱', '鹅毛飞得稳，一局用两个；鸭毛便宜，一局用四个。天冷选 77 速，天热选 76 速。', '羽毛球 装备分享', '', '算下来鹅毛反而划算。'],
  [104, 'daily', PICKLEBALL, [CLIP.pickleballRally], '第一次打匹克球就能对上几拍', '全家都来了，最不想走的是我妈。', '周末运动', '首钢园匹克球中心', '阿姨厉害！'],
  [140, 'daily', TENNIS, [PHOTO.forehandOnClay], '四十岁开始学网球，一点也不晚', '今年是第六年。没拿过奖，但多了一群朋友，体检单也干净了。', '网球 运动', '运河湾网球公园', '三十五岁正在犹豫，被鼓励到了。', '>来吧，最好的时间就是现在。'],
  [117, 'equipment', BASKETBALL, [PHOTO.basketballKit, goods('basketball', 1)], '外场打球三件套', '耐磨的鞋、吸湿的球、比你以为的多一倍的水。好鞋留给木地板。', '篮球 装备分享', '', '紫色这双有点帅。'],
  [108, 'guide', BADMINTON, [venue(BADMINTON, 5), venue(BADMINTON, 3)], '丰台这家馆，场地间距给满分', '救球不用担心撞到隔壁，空调风口也避开了场地。工作日白天人少，晚上要早点订。', '球馆探店 羽毛球', FENGTAI, '停车方便吗？', '>门口就是停车场。'],
  [131, 'checkin', TENNIS, [venue(TENNIS, 0), PHOTO.ballOnTheLine], '早场打卡第 100 天', '天刚亮的球场只有鸟叫和击球声。打完冲个澡去上班，一整天都不困。', '网球 训练日常', CHAOYANG, '起不来，真的起不来。', '一百天，佩服。'],
  [136, 'event', TABLE_TENNIS, [PHOTO.medals, venue(TABLE_TENNIS, 2)], '社区乒乓球赛，混了块铜牌', '半决赛输给一位七十岁的阿姨，长胶，心服口服。', '乒乓球 赛事现场', '地坛银球乒乓馆', '千万别小看任何一位阿姨。'],
  [125, 'tutorial', TENNIS, [PHOTO.ballOnTheLine, PHOTO.doublesPartners], '双打抢网，什么时候动', '等对手低头看球、拍子已经往前挥的那一刻再动，往斜前方跑，别横着跑。被穿两次直线不丢人。', '网球 训练日常', '', '每次都动早了。'],
  [120, 'guide', SWIMMING, [venue(SWIMMING, 3), venue(SWIMMING, 2)], '水质好、人不多的五十米池', '快慢道分得很清楚，几乎闻不到消毒水味。傍晚的阳光照进来，特别好看。', '游泳 球馆探店', '清河浪花游泳中心', '需要深水证吗？', '>深水区要，现场就能考。'],
  [124, 'equipment', PICKLEBALL, [PHOTO.pickleballKit, goods('paddle', 0)], '匹克球拍入门：厚的稳，薄的快', '新手选 16 毫米的，网前小球更好控制。室外球孔小、室内球孔大，别买错。', '装备分享 新手入门', '', '差点就买错了，感谢。'],
  [139, 'event', FOOTBALL, [venue(FOOTBALL, 2), venue(FOOTBALL, 0)], '五人制联赛收官，第三名', '来回六十公里踢了十轮，一场没落下。明年争取进决赛。', '足球 赛事现场', '西二旗极光足球场', '全勤奖应该给你。'],
  [123, 'daily', TENNIS, [venue(TENNIS, 4)], '刚搬来北京，找固定球友', '3.0 水平，单双打都行，东直门附近最好。守时，不鸽，自带新球。', '约球搭子 同城约球', '万柳草地网球会', '自带新球，这个朋友我交了。', '私信你了。'],
  [106, 'equipment', TENNIS, [goods('shirt', 0), goods('shorts', 0), goods('socks', 0)], '一身速干，打完两小时还是干的', '别穿纯棉上场。短裤一定要有深口袋，不然第二个球没地方放。', '运动穿搭 装备分享', '', '口袋这点太真实了。'],
  [111, 'guide', BASKETBALL, [venue(BASKETBALL, 4), venue(BASKETBALL, 1)], '通州夜场篮球，灯够亮筐够软', '悬浮地板不伤膝盖，场边有饮水机。想打全场记得提前凑够人。', '篮球 球馆探店', TONGZHOU, '筐软对我很重要。'],
  [118, 'checkin', BADMINTON, [venue(BADMINTON, 4)], '下班后的快乐是羽毛球给的', '开了一天会，挥完第一拍就全忘了。', '羽毛球 运动', '回龙观全民羽毛球馆'],
  [126, 'daily', TENNIS, [goods('tennis-balls', 1), PHOTO.tennisLesson], '做球童一年，偷师到的三件事', '高手的碎步从来不停；失误之后不看拍子；每一分之前都做同一套小动作。', '网球 训练日常', HAIDIAN, '失误后看拍子的就是我。', '观察得好细。'],
  [128, 'daily', TABLE_TENNIS, [venue(TABLE_TENNIS, 3)], '陪孩子学球，结果自己上了瘾', '现在是他在旁边催我回家。', '乒乓球 周末运动', '地坛银球乒乓馆', '哈哈哈，同款家长。'],
  [108, 'guide', TENNIS, [venue(TENNIS, 1), venue(TENNIS, 5)], '刮风下雨都能打：中关村室内场', '顶够高，挑高球不碰灯；地面偏慢，适合练相持。更衣室干净，地铁出来五分钟。', '球馆探店 网球', HAIDIAN, '学生党的快乐老家。'],
  [109, 'daily', BADMINTON, [venue(BADMINTON, 3)], '今天杀了十个球，过网三个', '比上周多一个，照这个速度年底就是高手。', '羽毛球 新手入门', FENGTAI, '名字诚不欺我。', '>捡球我是专业的。'],
  [110, 'guide', FITNESS, [venue(FITNESS, 4), venue(FITNESS, 0)], '能晒着太阳练的健身房', '露台上有整套力量器械，午休来练四十分钟正好。不推销，这点很加分。', '健身 球馆探店', '燃点健身（国贸店）', '不推销三个字就够了。'],
  [138, 'event', TENNIS, [venue(TENNIS, 5), PHOTO.trophy], '高校双打赛观战记', '决赛打满三盘，看台上比场上还紧张。明年我也要报名。', '赛事现场 网球', HAIDIAN],
  [132, 'equipment', BADMINTON, [goods('shoes', 2), goods('socks', 1)], '新手先买鞋，再买拍', '穿跑鞋打了一次就崴了脚。羽毛球鞋底薄、防滑、侧面有支撑，真的不一样。', '装备分享 新手入门', '', '早日康复！', '>已经好啦，谢谢。'],
  [107, 'tutorial', TENNIS, [venue(TENNIS, 3)], '被调动到场外，只做一件事', '打高、打深、打中路，给自己争取三秒回位。业余比赛里，多回一拍就是得分。', '网球 训练日常', '丽泽空中网球场', '跟你打球真的很绝望。'],
  [105, 'checkin', SWIMMING, [venue(SWIMMING, 5)], '夜泳两千米', '整条泳道只有我一个人，抬头就是月亮。', '游泳 训练日常', '蓝湾游泳馆', '这也太惬意了。'],
  [104, 'guide', PICKLEBALL, [venue(PICKLEBALL, 4), venue(PICKLEBALL, 1)], '粉色的匹克球馆，带孩子来正合适', '有儿童拍，休息区看得到全场。一片场四个人分，比看电影还便宜。', '球馆探店 周末运动', '首钢园匹克球中心', '几岁可以玩？', '>我家六岁，没问题。'],
  [135, 'guide', FOOTBALL, [venue(FOOTBALL, 3), venue(FOOTBALL, 5)], '室内五人制，雨天也不用改期', '草皮是新铺的，穿碎钉就行。有分队背心，球要自己带。', '足球 球馆探店', '南苑飞翼足球基地'],
  [102, 'equipment', FITNESS, [goods('drink', 0), goods('drink', 1)], '运动饮料什么时候才需要喝', '一小时以内，白水就够；出汗多、打得久，再补电解质。小口多次，别等渴了才喝。', '装备分享 运动', '', '原来我一直在喝糖水。'],
  [PEOPLE.regular.id, 'checkin', BADMINTON, [venue(BADMINTON, 0), PHOTO.shuttlecocks], '网球人第一次认真打羽毛球', '教练说我每一拍都像在打正手上旋。手腕表示很委屈。', '羽毛球 周末运动', WANGJING, '反过来也一样，我打网球全是甩腕。'],
  [121, 'event', TABLE_TENNIS, [venue(TABLE_TENNIS, 4), venue(TABLE_TENNIS, 0)], '左手将专场，八个人全是左手', '终于轮到我们自己不适应了。', '乒乓球 同城约球', '知春里旋风乒乓馆', '右手能来观战吗？'],
  [137, 'equipment', TENNIS, [goods('cap', 1), goods('cap', 2)], '发球总被太阳晃？换顶帽子', '帽檐内侧是深色的才不反光。现在双误再也不能怪太阳了。', '运动穿搭', ''],
  [127, 'event', BASKETBALL, [venue(BASKETBALL, 2), venue(BASKETBALL, 5)], '公司篮球赛，打满了四节', '去年我只能跑五分钟。得了六分，比拿冠军还高兴。', '篮球 赛事现场', '方庄灌篮篮球馆', '进步肉眼可见。'],
  [129, 'guide', TABLE_TENNIS, [venue(TABLE_TENNIS, 5), venue(TABLE_TENNIS, 1)], '午休也能来两局的乒乓球馆', '台子之间都有挡板，不用满场捡球。一个人来也行，前台会帮忙配对手。', '乒乓球 球馆探店', '四得乒乓球俱乐部', '就在公司楼下，居然一直不知道。'],
];

/** Seen by its author alone. */
// prettier-ignore
export const REJECTED_NOTE: Note =
  [PEOPLE.regular.id, 'equipment', TENNIS, [goods('racket', 1)], '出一支九成新的球拍', '只打过五次，想要的加微信聊。', '装备分享', ''];
