/** The projects' later pre-sale certificates. The first one of each project is part of its news. */
import { monthsAgo, random, state, times, type Db } from '../core'
import { cases } from './cases'
import { certified, houseNews, type HouseNews } from './house-news'
import { houses } from './houses'
import { inTurn, paragraphs } from './sketching'

/** The second newest certificate. Its project is not in the portal. */
export const WITHOUT_PROJECT = 1002

const later = state((db) => {
  // The news of these two projects is left alone: neither gets a later certificate.
  const selling = houses
    .all(db)
    .filter(({ id, xkzh }) => xkzh && id !== cases.house.complete && id !== cases.house.plain)
  const today = new Date().getDate()
  // Gives each certificate its distance in months, from 0 to 12, newest month first. The current
  // month has exactly five.
  return times(13, (month) => times(month === 1 ? 5 : random(`certificates ${month}`).int(2, 5), () => month - 1))
    .flat()
    .map((back, index): HouseNews => {
      const id = 1001 + index
      const dice = random(`certificate ${id}`)
      const house = id === WITHOUT_PROJECT ? { id: 0, title: '临港人才' } : inTurn(selling, index + 1)
      // In the current month, days step back by four and stop at 1: on the 10th they are 9, 5, 1,
      // 1 and 1. Earlier months stop at 28, a day that every month has.
      const day = back ? dice.int(1, 28) : Math.max(1, today - 1 - index * 4)
      const date = `${monthsAgo(back)}-${String(day).padStart(2, '0')} 00:00:00`
      return {
        id,
        house_id: house.id,
        category: 'yushouzheng',
        title: `澜房预许字第${2200 - index}号`,
        date_add: date,
        created_at: date,
        cert_checked_date: date,
        content: paragraphs('经审查，该项目符合商品房预售条件，准予预售。'),
        build_title: `${dice.int(3, 6)}号楼、${dice.int(7, 12)}号楼`,
        ...certified(dice, house),
      }
    })
})

/**
 * Joins the two lists without sorting them by date.
 */
export const allHouseNews = (db: Db) => [...houseNews.all(db), ...later(db)]
