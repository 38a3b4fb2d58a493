/** Emoji are sent as codes in brackets, as part of a message's text. */
import { setting } from '@/setting'
import deleteKey from './delete-key.png?inline'

export const DELETE_KEY = '[删除]'

const WORDS = `
  大笑 可爱 色 嘘 亲 呆 口水 呲牙 鬼脸 害羞 偷笑 调皮 可怜 敲 惊讶 流感 委屈 流泪 嚎哭
  惊恐 怒 酷 不说 鄙视 阿弥陀佛 奸笑 睡着 口罩 努力 抠鼻孔 疑问 怒骂 晕 呕吐 强 弱 OK 拳头
  胜利 鼓掌 发怒 骷髅 火 溜 爱心 心碎 钟情 唇 戒指 钻石 太阳 有时晴 多云 雷 雨 雪花 爱人
  帽子 皇冠 篮球 足球 垒球 网球 台球 咖啡 啤酒 干杯 柠檬汁 餐具 汉堡 鸡腿 面条 冰淇淋 沙冰 生日蛋糕 蛋糕
  糖果 葡萄 西瓜 光碟 手机 电话 电视 声音开启 声音关闭 铃铛 锁头 放大镜 灯泡 锤头 炸弹 枪 刀 药 打针
  钱袋 钞票 银行卡 手柄 麻将 调色板 电影 麦克风 耳机 音乐 吉他 火箭 飞机 火车 公交 轿车 出租车 警车 自行车
`
  .trim()
  .split(/\s+/)

type EmojiTable = Map<string, { file?: string; img: string }>

type RichTextNode =
  | { type: 'text'; text: string }
  | { name: 'img'; attrs: { width: string; height: string; src: string; alt: string } }

/** Returns the file name of an emoji. The server has no files 42 and 91. */
function fileAt(position: number) {
  const number = position + Number(position >= 42) + Number(position >= 90)
  return `emoji_${number ? String(number).padStart(2, '0') : 0}.png`
}

/** Returns all codes with their pictures, in the order of the panel. */
export function emoji(baseUrl: string): EmojiTable {
  const table: EmojiTable = new Map()
  for (const [position, word] of WORDS.entries()) {
    table.set(`[${word}]`, { file: fileAt(position), img: `${baseUrl}static/emoji/${fileAt(position)}` })
  }
  return table.set(DELETE_KEY, { img: deleteKey })
}

/** Splits a text into emoji and plain text. A code reaches from a "[" to the next "]"; unknown codes stay text. */
export function generateRichTextNode(text: string, table: EmojiTable): RichTextNode[] {
  const runs = /[^[\]]/.test(text) && text.includes(']') ? text.match(/\[[^\]]*\]?|[^[]+/g)! : [text]
  return runs.map((run) => {
    const src = table.get(run)?.img
    return src ? { name: 'img', attrs: { width: '28px', height: '28px', src, alt: run } } : { type: 'text', text: run }
  })
}

export const emojiTable = emoji(setting.BASE_URL)

/** Returns the input after a tap on the panel. The delete key removes the last emoji or character. */
export function afterEmojiKey(typed: string, code: string): string {
  if (code !== DELETE_KEY) return typed + code
  const [lastCode = ''] = /\[[^[\]]*\]$/.exec(typed) ?? []
  if (emojiTable.has(lastCode)) return typed.slice(0, -lastCode.length)
  // Some characters, such as the phone's own emoji, consist of several code units.
  return typed.slice(0, [...new Intl.Segmenter().segment(typed)].at(-1)?.index)
}
