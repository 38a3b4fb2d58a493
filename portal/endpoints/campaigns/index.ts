export { engagement } from './coin-rain'
export { luckyDraws } from './lucky-draws'
export { projectCampaigns } from './topics-and-envelopes'
