/*
 * Runs the life of an entrustment, from the owner's request through invitations to acceptance or
 * cancellation. An entrustment starts in state '0'; accepting it sets '1' and records the broker
 * in accept_id, and cancelling sets '3'. Invitations are rows of a second table that link an
 * entrustment to a broker, and they decide who may see and accept it. Guards test the stored
 * state, while the views show the one that entrustState derives.
 */
import { roomTitles } from '../../answers/titles'
import type { Market } from '../../city/listings'
import { users, usersOf } from '../../city/users'
import {
  choicesIn,
  create,
  isAmount,
  isIn,
  isPhone,
  isPositive,
  keysIn,
  list,
  mine,
  optional,
  paged,
  refuse,
  remove,
  reply,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import {
  ENTRUST_STATES,
  entrustBrokers,
  entrustments,
  entrustState,
  listingFrom,
  type EntrustBroker,
  type Entrustment,
} from '../../office/owners'
import { inBothMarkets } from '../shared/taking'

const invitationsTo = (db: Db, { id }: Entrustment) => entrustBrokers.all(db).filter((row) => row.entrust_id === id)

const isInvited = (db: Db, entrustment: Entrustment, brokerId: number) =>
  invitationsTo(db, entrustment).some(({ be_entrust_id }) => be_entrust_id === brokerId)

/** Whether an entrustment is offered to the user: to the invited brokers, or to all brokers if none are invited. */
function isOffered(row: Entrustment, context: Context) {
  // With invitations for brokers 5 and 8, broker 9 gets false. Without invitations every broker
  // gets true, so adding the first one closes the entrustment to all others, and deleting the last
  // one opens it again.
  const { id, account_type_key } = context.me()
  return account_type_key === 'agent' && (isInvited(context, row, id) || !invitationsTo(context, row).length)
}

/**
 * Takes the database because users belong to one portal. The extra condition makes the id of an
 * ordinary member fail the rule just like an unknown id.
 */
const isBroker = (db: Db) => isIn(db, users, (user) => user.account_type_key === 'agent')

function entrustEndpoints(path: string, market: Market): Endpoints {
  const own = (row: Entrustment, context: Context) => row.object_type === market && mine(row, context)
  const offered = (row: Entrustment, context: Context) => row.object_type === market && isOffered(row, context)
  // Refuses in the same way for a missing row, another user's row and a row of the other market,
  // so callers can use the result without further checks.
  const ownOne = (context: Context, id: unknown) => entrustments.get(context, id, (row) => own(row, context))

  const view = (row: Entrustment, db: Db) => {
    // The listing made from the entrustment appears under the name of the route's path and carries
    // only its id. Without a listing the value is undefined, and JSON leaves the key out.
    const [listing, entrust] = [listingFrom(db, row), entrustState(row, db)]
    return {
      ...row,
      ...roomTitles(row),
      entrust,
      entrust_title: ENTRUST_STATES[entrust],
      [path]: listing && { id: listing.id },
    }
  }

  function invitation(row: EntrustBroker, db: Db) {
    const { avatar, nickname } = users.get(db, row.be_entrust_id)
    const entrustment = entrustments.get(db, row.entrust_id)
    // While accept_id is 0 nobody is late. Once broker 5 has accepted, the invitation of broker 8
    // shows as lapsed, and that of broker 5 shows the state of the entrustment.
    const isLate = entrustment.accept_id && entrustment.accept_id !== row.be_entrust_id
    return {
      ...row,
      nickname,
      be_entrust_id_avatar: avatar,
      entrust_title: isLate ? '已失效' : ENTRUST_STATES[entrustState(entrustment, db)],
    }
  }

  // Validates and stores a new entrustment. The rule for the broker is added only for a positive
  // id, so a form without one passes: Number(undefined) is NaN, and NaN > 0 is false.
  const keep = create(entrustments, {
    rules: (context) => ({
      title: required('标题'),
      mj: required('面积', isPositive),
      zj: optional('售价', isAmount),
      czj: optional('租金', isAmount),
      fd_name: required('联系人'),
      fd_phone: required('手机', isPhone),
      ...(Number(context.body.be_entrust_id) > 0 && { be_entrust_id: required('经纪人', isBroker(context)) }),
    }),
    fill: ({ body }) => ({
      ...choicesIn(body, 'shi', 'ting', 'wei', 'chu', 'yangtai'),
      object_type: market,
      entrust: '0',
      accept_id: 0,
    }),
    view,
  })

  return {
    [`GET admin/${path}/entrust/list`]: list(entrustments, {
      where: (row, context) => own(row, context) || offered(row, context),
      fields: { entrust: entrustState },
      view,
    }),
    [`POST admin/${path}/entrust/create`](context: Context) {
      // This must run first: it refuses bad input before an invitation is stored, and it creates
      // the row that the invitation refers to. It returns the answer rather than the row, so the
      // new row is read back as the first one, where insert puts it.
      const answer = keep(context)
      const be_entrust_id = Number(context.body.be_entrust_id)
      if (be_entrust_id) entrustBrokers.insert(context, { entrust_id: entrustments.all(context)[0]!.id, be_entrust_id })
      return answer
    },
    [`POST admin/${path}/entrust/accept`](context: Context) {
      const entrustment = entrustments.get(context, context.body.id, (row) => offered(row, context))
      // Has to come before the assignment, or a second broker could replace the accept_id of the
      // first.
      if (entrustment.entrust !== '0') refuse(`该委托${ENTRUST_STATES[entrustment.entrust]}`)
      Object.assign(entrustment, { entrust: '1', accept_id: context.me().id })
      return reply({ message: '接受委托成功' })
    },
    [`POST admin/${path}/entrust/cancel`](context: Context) {
      const entrustment = ownOne(context, context.body.id)
      if (entrustment.entrust === '3') refuse('该委托已取消')
      // The listing may not exist yet, in which case the changes go to a throwaway object. An
      // accepted entrustment can be cancelled too, which takes its listing off offer.
      Object.assign(listingFrom(context, entrustment) ?? {}, { is_withdrawn: true, is_valid: 0 })
      entrustment.entrust = '3'
      return reply({ message: '撤销成功' })
    },
    [`POST admin/${path}/entrust/delete`](context: Context) {
      // Also checks the owner and the market of the posted id, which is why remove gets no
      // condition of its own on the next line.
      if (ownOne(context, context.body.id).entrust !== '0') refuse('委托已被接受，不能删除')
      return remove(entrustments)(context)
    },

    [`GET admin/${path}/entrust/arc/list`]: (context: Context) =>
      paged(context, invitationsTo(context, ownOne(context, context.query.entrust_id)), { view: invitation }),
    [`GET admin/${path}/entrust/arc/list-agent`](context: Context) {
      const entrustment = ownOne(context, context.query.entrust_id)
      const others = usersOf(context, 'agent').filter(({ id }) => !isInvited(context, entrustment, id))
      return paged(context, others, {
        view: ({ id, avatar, nickname, role_title, phone }) => ({ id, avatar, nickname, role_title, phone }),
      })
    },
    [`POST admin/${path}/entrust/arc/create`](context: Context) {
      const entrustment = ownOne(context, context.body.entrust_id)
      validate(context.body, { be_entrust_id: required('经纪人', isBroker(context)) })
      if (entrustment.entrust !== '0') refuse(`该委托${ENTRUST_STATES[entrustment.entrust]}`)
      // The table is read afresh in each round, so a broker who is named twice or was invited
      // earlier gets only one row.
      for (const be_entrust_id of keysIn(context.body.be_entrust_id).map(Number))
        if (!isInvited(context, entrustment, be_entrust_id))
          entrustBrokers.insert(context, { entrust_id: entrustment.id, be_entrust_id })
      return reply({ message: '添加成功' })
    },
    [`POST admin/${path}/entrust/arc/delete`]: remove(entrustBrokers, {
      // An invitation does not name the owner, so the right to delete it is looked up on its
      // entrustment.
      where: ({ entrust_id }, context) => own(entrustments.get(context, entrust_id), context),
    }),
  }
}

/** Homes that owners entrust to brokers, and the brokers whom they invite. */
export const entrusting: Endpoints = inBothMarkets(entrustEndpoints)
