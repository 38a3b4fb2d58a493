/** The ids of the records that are in a particular state, for whoever wants to see or test that state. */
export const cases = {
  /** Three presets; the editors' own boards hold ten, three, two and no projects, and that of three is white. */
  ranking: { hot: 1, ten: 2, comments: 3, favourites: 4, three: 5, two: 6, empty: 7 },
  house: {
    /** Pinned, flagship, corner mark, five activity rows, advisers, every kind of media, a 400 number. */
    complete: 1,
    /** One activity row; red packets and no corner mark; called through a privacy number. */
    redPacket: 2,
    /** No activities, no advisers, no map, only pictures; no grid, and its reviews are the editors' choice. */
    plain: 3,
    /** It greets with an advert. */
    pricedByRoom: 4,
    unpriced: 5,
    oneSize: 6,
    withoutPhone: 7,
    /** Its pin and its flagship have run out. */
    expired: 8,
    withoutPicture: 9,
    /** Its phone button lists the advisers. */
    offices: 10,
    shops: 11,
    /** Its lottery, which has the same id, is about to be drawn. */
    lottery: 13,
    /** Its lottery has no flats for talents, and no applicants yet. */
    lotteryEarly: 16,
    /** They greet with an invitation: to book a viewing, and to subscribe. */
    invitesBooking: 17,
    invitesSubscription: 19,
    /** It opens with its brand's cover, and has no title of its own for that. */
    flagship: 22,
    /** Twelve advisers: two pages of them. */
    manyAdvisers: 20,
    deleted: 9999,
  },
  /** Each sells the project of the same id. */
  distribution: {
    /** 8000 yuan a home, and a long procedure. */
    open: 1,
    /** Pays a percentage; a viewing must carry its position. */
    clocked: 2,
    /** No commission yet, no contacts, no map. */
    bare: 3,
    /** Through two channels: "agent" is in one of them, "adviser" in none. */
    restricted: 4,
    withoutChannels: 5,
    /** "agent" has asked for all of its commission. */
    paidOut: 6,
  },
  floorPlan: { mainWithPanorama: 11, /** No features, analysis or evaluation. */ bare: 31, unpriced: 51 },
  /** Rooms of the first unit in building 1# of the project "complete", unless it says otherwise. */
  room: {
    /** Its status is null. On the ground floor, where an online order is free. */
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
    /** Of the selections "inside" and "limited". */
    inside: 211021,
    insideSold: 211022,
    limited: 411021,
  },
  selection: {
    /** Two orders a person; a coupon to claim, which comes off the deposit. */
    open: 1,
    /** Only the account "agent" may buy; a gift coupon is given without asking. */
    inside: 2,
    /** One order a person, which the account "member" has made; no coupon. */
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
    /** Its one award is a fifth place. */
    brokerWithoutMedal: 15,
    /** Of the ordinary role, and without an agency. */
    ordinaryBroker: 12,
    /** No listings, reviews, years or chat account. */
    newBroker: 101,
    /** Wrote the newest answer above `answer.buriedBest`. */
    brokerWithoutPhone: 102,
    agency: 31,
    /** No brokers, news or listings. */
    newAgency: 35,
    adviser: 41,
    /** Of the ordinary role, and without a project. */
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
    /** Property type 2, by a member: its number is for VIP members. */
    personal: 11,
    byMember: 12,
    byLoneBroker: 13,
    withoutOwner: 14,
    onePricePoint: 15,
    fallingPrice: 16,
    /** No pictures; its video is an embed code that holds "&amp;". */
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
    /** It names three projects; six articles are related to it. */
    aboutProjects: 5,
    /** The only one of its category, as is `withoutThumb`, which is about resale homes. */
    aboutRenting: 14,
    /** Scripts, event attributes and "javascript:" addresses, which set `window.trapped`. In no list. */
    traps: 99,
  },
  question: {
    bestByAdviser: 1,
    likedByBroker: 2,
    answeredByMember: 3,
    unanswered: 4,
    /** Asked by the account "member", who has yet to pick the best of its four answers. */
    undecided: 7,
  },
  /** Older than the hundred answers that the page of its question, which has the same id, loads. */
  answer: { buriedBest: 5 },
  /** Of the complete project. The long one has five pictures and two replies. */
  review: { byAdviser: 900, long: 901, byVisitor: 902 },
  /** Of the complete project. */
  houseNews: { withPictures: 1, certificate: 12 },
  moment: {
    /** By the account "adviser", who also wrote the next one and whom the account "member" follows. */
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
    /** Its agreement starts ticked; nobody has joined; its project has no pictures. */
    fresh: 5,
  },
  redPacket: { free: 1, paid: 2, ended: 3, overEnrolled: 4 },
  /** The ended one has no gallery, and nobody went. */
  tour: { running: 1, full: 2, ended: 3 },
  special: {
    /** Its flash sale starts tomorrow, and a reservation costs 500 yuan. */
    paid: 1,
    free: 2,
    /** Its sale is on, and the account "member" has reserved it. */
    started: 3,
    /** Its sale starts a minute after the portal first shows a special price. */
    imminent: 4,
    withoutSale: 5,
    /** No price, no unit, no sale; the only one of its project, which has no advisers. */
    bare: 6,
    sold: 7,
    ended: 8,
  },
  /** Those that run allow three votes a day, also for one candidate, unless it says otherwise. */
  vote: {
    endedCommunities: 1,
    /** Communities. Two votes in all, and one for each; a long text of prizes. */
    onceEach: 2,
    endedHouses: 3,
    /** Two pages. The account "member" has given the second more votes than the limit. */
    houses: 4,
    /** These two have not begun, and have no candidate and one. */
    enrolsHouses: 5,
    enrolsAdvisers: 6,
    brokers: 7,
    /** Of a kind that the app does not know. */
    photos: 8,
    /** Two candidates. */
    endedAdvisers: 9,
    /** Advisers. Visitors may vote too, and every vote needs a captcha. */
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
    /** Three draws for a visit. The account "member" has three of four helpers. */
    wheel: 1,
    /** Draws without end; nobody has won yet. */
    grid: 2,
    /** One draw for a visit. */
    fivePrizes: 3,
    ended: 4,
  },
  envelope: {
    /** The account "agent" has opened it and not picked the money; that record is on the second page. */
    passphrase: 1,
    /** The account "member" has 10 of 10 points here, and 4 of 10 in the next. */
    points: 2,
    both: 3,
  },
} as const

/** Lays over each generated row what its case asks for. */
export function withCases<Name extends string, T extends { id: number }>(
  rows: T[],
  ids: Record<Name, number>,
  changes: Partial<Record<NoInfer<Name>, Partial<NoInfer<T>>>>,
): T[] {
  const byId = new Map((Object.keys(changes) as Name[]).map((name) => [ids[name], changes[name]]))
  return rows.map((row) => ({ ...row, ...byId.get(row.id) }))
}
