/**
 * Holds the site's option sets as constants, built from compact strings when the module loads. The
 * builders for number sequences, price or size ranges and two-level trees all produce text for the
 * same parser, which numbers the options by position. The groups of sets are then merged into one
 * object, from which the type of valid names is derived and in which titles are looked up. Since
 * positions become ids and often keys, a new option belongs at the end of its string.
 */
export interface Option {
  /**
   * Counts from 1 within a set. Children have the number of their parent in front, such as 203.
   */
  id: number
  /**
   * The parent's id, or 0 at the top level.
   */
  pid: number
  /**
   * Always text, even for numbered options, which is why titleOf converts its argument before
   * comparing.
   */
  key: string
  title: string
  color?: string
  /**
   * Set only by tree, where a parent without children gets an empty array.
   */
  nodes?: Option[]
}

/**
 * The title also serves as the default label of a filter that uses the set.
 */
export interface Category {
  title: string
  items: Option[]
}

/**
 * Creates an option set from "key=title" pairs separated by spaces. Without a key, it is the option's number from 1.
 */
const set = (title: string, options: string): Category => ({
  title,
  items: options.split(' ').map((option, index) => {
    // Reversing puts the title first, so the key is simply absent when there is no "=" and the
    // default applies. "gao=高意向" gives the key "gao", while the plain "南" in second place gets
    // "2". Neither part may contain a space or "=".
    const [title = '', key = String(index + 1)] = option.split('=').reverse()
    return { id: index + 1, pid: 0, key, title }
  }),
})

/**
 * Colours are matched by position, and options beyond the last colour get undefined. The items are
 * copied, so the set passed in stays unchanged.
 */
const coloured = ({ title, items }: Category, ...colours: string[]): Category => ({
  title,
  items: items.map((item, index) => ({ ...item, color: colours[index] })),
})

/** Creates an option set with children. Their keys start with that of their parent: 101, 102 and so on. */
function tree(title: string, branches: Record<string, string>): Category {
  // Finds the children by the parent's position: the id counts from 1, the array from 0. This
  // works because Object.keys and Object.values have the same order, and only while no parent's
  // name contains a space, which would split it into two options. An empty string has no match and
  // gives no children.
  const childrenOf = ({ id: pid }: Option) =>
    (Object.values(branches)[pid - 1]?.match(/\S+/g) ?? []).map((title, index) => {
      // The second child of the second parent gets 2 * 100 + 1 + 1 = 202. The 101st child of
      // parent 1 would get 201 and collide with the first child of parent 2.
      const id = pid * 100 + index + 1
      // The key is built from the parent's id, not its key: the children of "ask_ershoufang" are
      // "201" and "202".
      return { id, pid, key: String(id), title }
    })
  const { items } = set(title, Object.keys(branches).join(' '))
  return { title, items: items.map((item) => ({ ...item, nodes: childrenOf(item) })) }
}

/**
 * Both ends are included, and the number itself is the key. From 0, key and id therefore differ:
 * "0厅" has the key "0" but the id 1.
 */
const counted = (title: string, from: number, to: number) =>
  set(title, Array.from({ length: to - from + 1 }, (_, index) => `${from + index}=${from + index}${title}`).join(' '))

/** Creates an option set of ranges between the given bounds. Their keys are "from,to", for the filter operator "bt". */
function bands(title: string, unit: string, ...bounds: number[]) {
  // Bounds must be above 0 and ascending. The bounds 10, 20, 30 and 50 give five options: "0,10",
  // "10,20", "20,30", "30,50" and "50,9999999".
  const closed = bounds.map((to, index) => {
    // Undefined for the first bound, which selects the title with "以下" and a range from 0.
    const from = bounds[index - 1]
    return from ? `${from},${to}=${from}-${to}${unit}` : `0,${to}=${to}${unit}以下`
  })
  // The last range also needs two numbers in its key, so it gets a fixed upper bound, and its
  // title names only the lower one.
  return set(title, `${closed.join(' ')} ${bounds.at(-1)},9999999=${bounds.at(-1)}${unit}以上`)
}

/**
 * Numbered keys have a meaning only within their own set: "3" is "满两年" in fyts but "采光好" in
 * fyts_rent.
 */
const homes = {
  shi: counted('室', 1, 6),
  ting: counted('厅', 0, 4),
  wei: counted('卫', 0, 4),
  chu: counted('厨', 0, 2),
  yangtai: counted('阳台', 0, 3),
  yimaojian: counted('衣帽间', 0, 2),
  cx: set('朝向', '南北 南 东南 西南 东 西 北 东西'),
  zxcd: set('装修', '毛坯 简装 中装 精装修 豪华装修'),
  fl: set('房龄', '2年以内 2-5年 5-10年 10-20年 20年以上'),
  fwjg: set('房屋结构', '平层 复式 跃层 错层 开间'),
  fwpt: set(
    '房屋配套',
    'chuang=床 yigui=衣柜 shafa=沙发 dianshi=电视 bingxiang=冰箱 xiyiji=洗衣机 kongtiao=空调 reshuiqi=热水器 kuandai=宽带 ranqi=燃气 nuanqi=暖气 dianti=电梯',
  ),
  fyts: set('房源特色', '近地铁 满五唯一 满两年 学区房 南北通透 随时看房 带车位 江景房'),
  fyts_rent: set('房源特色', '近地铁 拎包入住 采光好 随时看房 独立卫浴 可养宠物 首次出租'),
  jianzhuleixing: set('建筑类型', '板楼 塔楼 板塔结合 洋房 联排 独栋'),
  jyqs: set('交易权属', '商品房 经济适用房 已购公房 安置房'),
  zlfs: set('租赁方式', '整租 合租'),
  rent_fkfs: set('付款方式', '押一付一 押一付三 押二付一 半年付 年付 面议'),
  room_type: set('房型', '独立办公室 固定工位 移动工位'),
  cate_status_sale: set(
    '物业类型',
    'sale_sp=商铺 sale_zz=住宅 sale_gy=公寓 sale_bs=别墅 sale_jd=酒店 sale_siheyuan=四合院 sale_other=其他 sale_xzl=写字楼 sale_park=车位 sale_store=仓库 sale_plant=厂房 sale_tudi=土地',
  ),
  rent_cate_type: set(
    '物业类型',
    'rent_zhuzhai=住宅 rent_gongyu=公寓 zhuzhai=普通住宅 rent_bieshu=别墅 rent_jiudian=酒店 rent_minsu=民宿 rent_qita=其他 rent_shangpu=商铺 rent_xiezilou=写字楼 rent_park=车位 rent_store=仓库 rent_plant=厂房 rent_tudi=土地',
  ),
}

/**
 * Named and numbered keys can be mixed. In goufangziliao the first five options have the keys "1"
 * to "5", and the sixth has "ziliaoxiazai" with the id 6.
 */
const projects = {
  cate_type: set('物业类型', 'zhuzhai=住宅 gongyu=公寓 bieshu=别墅 shangpu=商铺 xiezilou=写字楼'),
  cate_status: coloured(set('销售状态', '在售 待售 售罄'), '#3CB950', '#FF9900', '#999999'),
  tslp: set('楼盘特色', '地铁沿线 品牌房企 公园地产 精装交付 现房 低密洋房 江景楼盘'),
  hxts: set('户型特色', '南北通透 全明格局 动静分区 主卧套房 观景阳台 户型方正'),
  photos: set('相册分类', '效果图 实景图 样板间 配套图 区位图'),
  house_lottery: set('摇号状态', 'soon=即将预售 enrolling=正在登记 drawing=即将摇号 drawn=摇号结果 choosing=正在选房'),
  intention_type: set(
    '订阅类型',
    'bianjiatongzhi=变价通知 kaipantongzhi=开盘通知 youhuitongzhi=优惠通知 dongtaidingyue=最新动态 ' +
      'yaohaotixing=摇号提醒 yufangchaxun=余房查询 chengjiaojiachaxun=成交价查询',
  ),
  dynamic_tags: set('动态标签', '楼盘动态 工程进度 优惠活动 到访实拍 成交喜报'),
  goufangziliao: set('购房资料', '购房资格 登记材料 贷款材料 合同范本 交房验收 ziliaoxiazai=资料下载'),
  yongtu: set('土地用途', '住宅用地 商业用地 商住用地 工业用地'),
  jieguo: set('交易状况', 'yichengjiao=已成交 weichengjiao=未成交 liupai=流拍'),
}

/**
 * Named keys can also differ in meaning between sets: "dongli" is "380V" in shop_fwpt but "变压器" in
 * plant_fwpt.
 */
const commerce = {
  zj_unit: set('租金单位', '元/月 元/㎡/天 元/㎡/月 万元/年'),
  mj_unit: set('面积单位', '㎡ 亩'),
  shop_type: set('商铺类型', '临街门面 社区底商 商业街店铺 购物中心 写字楼配套 档口摊位'),
  shop_hy: set('经营行业', '餐饮美食 美容美发 服饰鞋包 休闲娱乐 百货超市 生活服务 教育培训'),
  shop_fwpt: set(
    '商铺配套',
    'shangshui=上水 xiashui=下水 ranqi=天然气 yanguandao=烟管道 dongli=380V minghuo=可明火 waibai=外摆区 tingchewei=停车位',
  ),
  shop_ts: set('商铺特色', '临街旺铺 带租约 近地铁 独立产权 转角铺'),
  rent_shop_ts: set('商铺特色', '临街旺铺 可餐饮 近地铁 无转让费 可分割'),
  traffic_crowd: set('客流人群', '居民 上班族 学生 游客'),
  office_type: set(
    '写字楼类型',
    'danchunxingxiezilou=单纯型写字楼 shangzhulou=商住楼 zongheti=商业综合体 chanyeyuan=产业园',
  ),
  office_publish_type: set('发布类型', 'chunxiezilou=纯写字楼 lianhebangong=联合办公'),
  xieziloujibie: set('写字楼级别', '超甲级 甲级 乙级 丙级'),
  office_fwpt: set(
    '写字楼配套',
    'kongtiao=中央空调 jiaju=办公家具 huiyishi=会议室 kuandai=宽带 shitang=员工餐厅 tingchewei=停车位 anbao=安保',
  ),
  office_ts: set('写字楼特色', '近地铁 可注册 精装修 地标建筑 可分割'),
  warehouse_type: set('仓库类型', '普通仓库 冷链仓库 恒温仓库 保税仓库'),
  warehouse_structure: set('仓库结构', '钢结构 钢混结构 砖混结构'),
  warehouse_feature: set('仓库特色', '近高速 可分租 大车可进 带办公区 24小时安保'),
  floor_material: set('地坪材质', '水泥 环氧 金刚砂 地砖'),
  unload: set('卸货平台', '单边月台 双边月台 无月台'),
  unload_device: set('卸货设备', '叉车 升降平台 行车 货梯'),
  fire_rating: set('消防等级', '甲类 乙类 丙类 丁类 戊类'),
  plant_type: set('厂房类型', '标准厂房 独栋厂房 独院厂房 研发厂房'),
  plant_new_old: set('新旧程度', '全新 九成新 八成新 七成新及以下'),
  plant_structure: set('厂房结构', '钢结构 框架结构 砖混结构'),
  plant_fwpt: set('厂房配套', 'sushe=宿舍 shitang=食堂 bangonglou=办公楼 dianti=货梯 hangche=行车 dongli=变压器'),
  plant_ts: set('厂房特色', '近高速 可办环评 层高高 产权清晰 园区管理'),
  land_use: set('土地用途', '工业用地 商业用地 仓储用地 农业用地'),
  land_source: set('土地来源', '出让 划拨 集体流转'),
  land_status: set('土地性质', '国有出让 国有划拨 集体用地'),
  special_label: set('特色标签', '证件齐全 交通便利 水电到位 可分割'),
  carport_type: set('车位类型', '地下车位 地面车位 机械车位 独立车库'),
  business_sale_feature: set('房源标签', '价格可谈 可贷款 配套成熟 随时可看'),
  business_rent_feature: set('房源标签', '可短租 配套成熟 随时可看 24小时出入'),
}

/**
 * The keys carry no unit. "100,150" in zj counts in 万, whereas rent_zj and business_zj count in 元,
 * and land_mj counts in 亩 instead of ㎡.
 */
const ranges = {
  dj: bands('单价', '元/㎡', 12000, 15000, 18000, 22000, 28000),
  zj: bands('总价', '万', 100, 150, 200, 300, 500),
  rent_zj: bands('租金', '元', 1500, 2500, 3500, 5000, 8000),
  business_zj: bands('租金', '元', 1000, 5000, 10000, 30000, 80000),
  mj: bands('面积', '㎡', 60, 90, 120, 150, 200),
  business_mj: bands('面积', '㎡', 50, 100, 300, 1000, 3000),
  land_mj: bands('面积', '亩', 10, 20, 30, 50),
}

const people = {
  agent_tags: set('经纪人标签', '熟悉商圈 响应迅速 金牌服务 学区专家 贷款达人'),
  service_time: set('服务时间', '全天 8:30-18:00 9:00-21:00 仅工作日 仅周末'),
  comment_user_tag: set('点评标签', '专业靠谱 耐心细致 回复及时 房源真实 熟悉政策'),
  comment_community_tag: set('点评标签', '环境安静 绿化好 物业负责 交通方便 配套齐全 停车方便'),
  bargain_type: set('咨询类型', '询问底价 了解税费 贷款咨询 其他问题'),
  report_type: set('举报原因', '房源不存在 房源已成交 价格不真实 图片不真实 冒充个人 其他'),
  ask: tree('问答分类', {
    'xinfangzhiye=新房置业': '选房看房 购房资格 签约过户 装修',
    'ask_ershoufang=二手房': '房屋估价 交易税费',
    'fangwuzulin=房屋租赁': '租赁合同 押金退租',
    'zhengcefagui=政策法规': '商业贷款 公积金',
    'goufanghetong=购房合同': '',
  }),
  zhinanlanmu: set('指南栏目', 'liucheng=买房流程 daikuan=贷款税费 zufang=租房须知'),
  zixunlanmu: set(
    '资讯栏目',
    'bendiloushi=本地楼市 loupandongtai=楼盘动态 zhengce=政策解读 tudi=土地市场 daogou=购房导购 ershouzixun=二手房 zufangzixun=租房',
  ),
  message_types: set(
    '消息类型',
    'system_message=系统消息 appointment_message=预约消息 order_message=订单消息 comment_message=评论消息',
  ),
  poster_cate: set('海报分类', '日签 节日 房源 喜报'),
}

const clients = {
  intention: set('购房意向', 'gao=高意向 zhong=一般意向 di=低意向 wuxiao=无效 chengjiao=成交'),
  client_pay_method: set('付款方式', 'quankuanzhifu=全款支付 anjiezhifu=按揭支付 fenqizhifu=分期支付'),
  client_revisit_status: set('跟进状态', '初步沟通 已约看 已带看 洽谈中 暂缓'),
  gjfs: set('跟进方式', '电话 微信 面谈 带看'),
  gjlx: set('跟进类型', '日常回访 需求变更 带看反馈 议价'),
  template_types: set(
    '模板类型',
    'content=房源描述 hxmd=核心卖点 yzxt=业主心态 sffx=税费分析 xqpt=小区配套 fwjs=服务介绍 fyld=房源亮点 xqjs=小区介绍 zbpt=周边配套 jtcx=交通出行',
  ),
}

const finding = {
  buy_type: set('找房类型', 'maifang=买房 zufang=租房'),
  which_buy: set('购房套数', 'shoutao=首套 ertao=二套'),
  house_type: set('房源类型', 'xinfang=新房 ershoufang=二手房'),
  help_tag: set('购房目的', '刚需自住 改善居住 结婚 子女教育 养老 投资'),
  lcs: set('楼层', '低楼层 中楼层 高楼层'),
  around: set('周边配套', 'around_traffic=交通 around_school=学校 around_hospital=医院 around_shopping=购物'),
}

/** The site's option sets, by their names in forms and filters. */
export const categories = { ...homes, ...projects, ...commerce, ...ranges, ...people, ...finding, ...clients }

/**
 * A set added to one of the groups extends this type by itself. Names must be unique across the
 * groups, because the later spread silently replaces an earlier set of the same name.
 */
export type CategoryName = keyof typeof categories

/**
 * Returns the shared array of the top level only, so titleOf does not find the children in "ask".
 * It reads these constants and not the copy in settings, so options replaced with changeSetting do
 * not appear here.
 */
export const optionsOf = (name: CategoryName) => categories[name].items

/** Returns the title of an option, or an empty string for an unknown key. */
export const titleOf = (name: CategoryName, key: unknown) =>
  optionsOf(name).find((option) => option.key === String(key))?.title ?? ''
