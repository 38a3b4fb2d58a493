/** The fixed pictures of votes, topics, draws and envelopes by file name, without extension. */
import { gamePictures } from './games'
import { topicPictures } from './topics'
import { votePictures } from './votes'

export const festive = { ...votePictures, ...topicPictures, ...gamePictures }
