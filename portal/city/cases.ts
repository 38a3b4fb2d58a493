/** The ids of records in particular states, to look at or test these states. */
export const cases = {
  /** Three preset rankings, and four custom ones with ten, three, two and no projects. The one with three is white. */
  ranking: { hot: 1, ten: 2, comments: 3, favourites: 4, three: 5, two: 6, empty: 7 },
  house: {
    /** Pinned, flagship, corner mark, five activity rows, advisers, every kind of media, a 400 number. */
    complete: 1,
    /** One activity row; red packets and no corner mark; called through a privacy number. */
    redPacket: 2,
    /** No activities, advisers, map or grid, and only pictures. Shows only reviews that the editors have picked. */
    plain: 3,
    /** Shows an advert when it opens. */
    pricedByRoom: 4,
    unpriced: 5,
    oneSize: 6,
    withoutPhone: 7,
    /** Its pin and its flagship page have expired. */
    expired: 8,
    withoutPicture: 9,
    /** Its phone button lists the advisers. */
    offices: 10,
    shops: 11,
    /** Its lottery, which has the same id, is about to be drawn. */
    lottery: 13,
    /** Its lottery has no flats for skilled workers, and no applicants yet. */
    lotteryEarly: 16,
    /** These two show an invitation when they open: to book a viewing, and to subscribe. */
    invitesBooking: 17,
    invitesSubscription: 19,
    /** Opens with the cover of its flagship brand, which has no title. */
    flagship: 22,
    /** Twelve advisers: two pages of them. */
    manyAdvisers: 20,
    deleted: 9999,
  },
  /** Each distribution belongs to the project with the same id. */
  distribution: {
    /** Pays 8000 yuan per home. The procedure has a long description. */
    open: 1,
    /** Pays a percentage. Viewings must be recorded with a position. */
    clocked: 2,
    /** No commission yet, no contacts, no map. */
    bare: 3,
    /** Only for members of its two channels. The account "agent" belongs to one of them, "adviser" to none. */
    restricted: 4,
    withoutChannels: 5,
    /** The account "agent" has requested its whole commission. */
    paidOut: 6,
  },
  floorPlan: { mainWithPanorama: 11, /** No features, analysis or evaluation. */ bare: 31, unpriced: 51 },
  /** Rooms of the project "complete", in the first unit of building 1# unless noted otherwise. */
  room: {
    /** Its status is null. It is on the ground floor, where online orders are free. */
    unsold: 111011,
    sold: 111012,
    locked: 111013,
    onRequest: 111021,
    unfiled: 111022,
    withDeposit: 111023,
    /** The account "member" has ordered it online. */
    ordered: 111024,
    unknownStatus: 111114,
    withoutUnit: 160031,
    /** Rooms of the selections "inside" and "limited". */
    inside: 211021,
    insideSold: 211022,
    limited: 411021,
  },
  selection: {
    /** Two orders per person. Has a coupon to claim, which reduces the deposit. */
    open: 1,
    /** Only the account "agent" may buy. Users get a gift coupon automatically. */
    inside: 2,
    /** One order per person, which the account "member" has already made. No coupon. */
    limited: 3,
    emptyHall: 4,
    ended: 5,
  },
  community: {
    /** Eight price points, rising; two awards and a running vote; four deals; five reviews. */
    rising: 1,
    falling: 2,
    level: 3,
    onePricePoint: 4,
    /** Score 0, year built "0", no price, map or listings; three deals; nothing in its push spaces. */
    bare: 30,
    offices: 31,
    shops: 32,
    deleted: 9999,
  },
  school: { /** Eight communities. */ complete: 1, lowestPriceOnly: 3, unpriced: 4, withoutMap: 7 },
  shop: {
    /** A medal, a running vote, more than three reviews, more than two pages of posts. */
    broker: 14,
    /** Its only award is for fifth place. */
    brokerWithoutMedal: 15,
    /** Has the ordinary role and no agency. */
    ordinaryBroker: 12,
    /** No listings, reviews, years of experience or chat account. */
    newBroker: 101,
    /** Has written the newest answer to the question of `answer.buriedBest`. */
    brokerWithoutPhone: 102,
    agency: 31,
    /** No brokers, news or listings. */
    newAgency: 35,
    adviser: 41,
    /** Has the ordinary role and no project. */
    newAdviser: 54,
    company: 51,
    companyWithoutProjects: 55,
  },
  /** Recommendation sheets. */
  sheet: { sixHomes: 1, rentals: 2, unapproved: 3, withoutBroker: 4 },
  sale: {
    /** Pinned and recommended; facilities, all texts, video, VR, a verification link; by an agency's broker. */
    complete: 1,
    redTitle: 2,
    recommended: 3,
    soldAndOffShelf: 4,
    /** By the account "agent", and still waiting for approval. */
    offShelf: 5,
    unpriced: 6,
    downPayment: 7,
    /** No community, facilities, viewing times or map. */
    bare: 8,
    withoutPicture: 9,
    verifyCodeWithoutLink: 10,
    /** Property type 2, from a member: only VIP members see its phone number. */
    personal: 11,
    byMember: 12,
    byLoneBroker: 13,
    withoutOwner: 14,
    onePricePoint: 15,
    fallingPrice: 16,
    /** No pictures. Its video is an embed code that contains "&amp;". */
    embedCodeOnly: 17,
    onlyPictures: 18,
    promotionsOver: 19,
    /** By the account "agent": 134.25万 for 89.5 ㎡. */
    fractionalPrice: 20,
    office: 601,
    shop: 621,
    /** Its viewing fee is 0. */
    land: 641,
    parking: 661,
    plant: 681,
    /** Its voltage is "0". */
    warehouse: 701,
    deleted: 9999,
  },
  rent: {
    complete: 1,
    redTitle: 2,
    let: 4,
    offShelf: 5,
    unpriced: 6,
    /** No community, facilities or texts. */
    bare: 8,
    personal: 11,
    withoutOwner: 14,
    officeWithoutGrade: 201,
    sharedOffice: 202,
    shop: 221,
    shopWithoutTerm: 222,
    shopTransfer: 241,
    shopTransferWithoutFee: 242,
    land: 261,
    landTransfer: 281,
    parking: 301,
    parkingTransfer: 321,
    plant: 341,
    warehouseOneStorey: 361,
    warehouseSeveralStoreys: 362,
    warehouseStoreysUnknown: 363,
    deleted: 9999,
  },
  news: {
    /** Headings, a table, a picture, a video, a frame, links of every kind, buttons. */
    richText: 1,
    neverPublished: 2,
    projectNews: 3,
    withoutThumb: 4,
    severalPictures: 5,
    /** Mentions three projects, and has six related articles. */
    aboutProjects: 5,
    /** The only article in its category. So is `withoutThumb`, which is about resale homes. */
    aboutRenting: 14,
    /** Contains scripts, event attributes and "javascript:" URLs that set `window.trapped`. It is in no list. */
    traps: 99,
  },
  question: {
    bestByAdviser: 1,
    likedByBroker: 2,
    answeredByMember: 3,
    unanswered: 4,
    /** Asked by the account "member", who has not chosen the best of its four answers yet. */
    undecided: 7,
  },
  /** The best answer to the question with the same id. The page only loads a hundred answers, which are all newer. */
  answer: { buriedBest: 5 },
  /** Reviews of the project "complete". The long one has five pictures and two replies. */
  review: { byAdviser: 900, long: 901, byVisitor: 902 },
  /** News of the project "complete". */
  houseNews: { withPictures: 1, certificate: 12 },
  moment: {
    /** This post and the next are by the account "adviser", whom the account "member" follows. */
    fivePictures: 1,
    sixLines: 2,
    /** By the account "agent". */
    video: 3,
    secondVideo: 4,
    linksFloorPlan: 5,
    linksProject: 6,
    linksSale: 7,
    linksRent: 8,
    linksCommunity: 9,
  },
  groupbuy: {
    free: 1,
    /** A deposit of 99 yuan, and an agreement to tick. */
    paid: 2,
    ended: 3,
    full: 4,
    /** Its agreement is accepted by default. It has no participants, and its project has no pictures. */
    fresh: 5,
  },
  redPacket: { free: 1, paid: 2, ended: 3, overEnrolled: 4 },
  /** The ended one has no gallery, and had no participants. */
  tour: { running: 1, full: 2, ended: 3 },
  special: {
    /** Its flash sale starts tomorrow, and a reservation costs 500 yuan. */
    paid: 1,
    free: 2,
    /** Its sale has started, and the account "member" has a reservation. */
    started: 3,
    /** Its sale starts within a minute after the first request for special prices. */
    imminent: 4,
    withoutSale: 5,
    /** No price, no unit, no sale; the only one of its project, which has no advisers. */
    bare: 6,
    sold: 7,
    ended: 8,
  },
  /** Running votes allow three votes a day, also for the same candidate, unless noted otherwise. */
  vote: {
    endedCommunities: 1,
    /** For communities. Two votes in total, and one per candidate. Has a long description of the prizes. */
    onceEach: 2,
    endedHouses: 3,
    /** Two pages of candidates. The account "member" has given the second one more votes than the daily limit. */
    houses: 4,
    /** These two have not started yet. The first has no candidates, the second has one. */
    enrolsHouses: 5,
    enrolsAdvisers: 6,
    brokers: 7,
    /** Of a kind that the app does not know. */
    photos: 8,
    /** Two candidates. */
    endedAdvisers: 9,
    /** For advisers. Visitors may vote, too, and every vote needs a captcha. */
    captcha: 10,
    endedBrokers: 11,
    endedAgencies: 12,
    /** No prizes. */
    agencies: 13,
    endedEstates: 14,
  },
  /** The first five are on the page of the project "complete". */
  topic: {
    offers: 1,
    comparison: 2,
    festival: 3,
    video: 4,
    promotion: 5,
    /** These three are lists of projects, like the first. */
    advisers: 6,
    pictures: 7,
    openForms: 8,
    /** A festival, without the bottom bar. */
    public: 9,
    /** Of a category that the app does not know. */
    unknown: 10,
  },
  draw: {
    /** Each visitor has three draws. The account "member" has three of the four helpers for another one. */
    wheel: 1,
    /** Unlimited draws. Nobody has won yet. */
    grid: 2,
    /** Each visitor has one draw. */
    fivePrizes: 3,
    ended: 4,
  },
  envelope: {
    /** The account "agent" has opened it without collecting the money. That record is on the second page. */
    passphrase: 1,
    /** The account "member" has 10 of 10 points here, and 4 of 10 in the next. */
    points: 2,
    both: 3,
  },
} as const

/** Applies the changes of each case to the generated row with its id. */
export function withCases<Name extends string, T extends { id: number }>(
  rows: T[],
  ids: Record<Name, number>,
  changes: Partial<Record<NoInfer<Name>, Partial<NoInfer<T>>>>,
): T[] {
  const byId = new Map((Object.keys(changes) as Name[]).map((name) => [ids[name], changes[name]]))
  return rows.map((row) => ({ ...row, ...byId.get(row.id) }))
}
