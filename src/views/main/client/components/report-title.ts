import { api } from '@/api'
import { usePage } from '@/runtime'
import { phrase } from '@/utils'
import { overseenReports } from './reports'

/** Returns a function that loads the title of a form about a client report: the client's name and the action. */
export function reportTitle(deed: string) {
  const { id } = usePage().query
  return async () => {
    const newest = { ...overseenReports(), order: 'created_at.desc', p: 100 }
    const { data } = await api.getMainClientUpdateClient(newest)
    return phrase`${data.find((report) => String(report.id) === id)?.name}：${deed}`
  }
}
