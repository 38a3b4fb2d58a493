/*
 * Serves topic pages together with the projects bound to them, and counts shares. The list matches
 * a project by the topic's binds, while the single topic replaces the ids in the binds with full
 * project data.
 */
import type { TopicRecord } from '@/api/records/campaign'
import { housePage } from '../../answers/houses'
import { topics, type Topic } from '../../city/campaigns'
import { houses } from '../../city/houses'
import { gallery } from '../../city/sketching'
import { get, list, type Context, type Endpoints, type Sent } from '../../core'

function withProjects(topic: Topic, context: Context): Sent<TopicRecord> {
  // A bind without an id gets null instead of a lookup.
  const project = (id?: number) =>
    id ? { ...housePage(houses.get(context, id), context), introduce_image: gallery('room', id * 9, 2) } : null
  const binds = topic.binds.map((bind) => ({
    ...bind,
    object: project(bind.object_id),
    relate: project(bind.relate_id),
  }))
  // A public topic shows one project: the first bind's moves to `object`, and `binds` is emptied.
  return topic.is_public ? { ...topic, binds: [], object: binds[0]?.object } : { ...topic, binds }
}

export const topicPages: Endpoints = {
  'GET topic/list': list(topics, {
    by: ['object_type'],
    fields: { object_id: ({ binds }) => binds.map(({ object_id }) => object_id) },
  }),
  'GET topic/get': get(topics, { view: withProjects }),
  'POST topic/share': (context) => ({ shares: ++topics.get(context, context.body.id).shares }),
}
