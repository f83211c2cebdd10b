// Hour, season and place of a landscape, and the light that they give.

import { mix } from './draw'

export const times = {
  day: {
    sky: ['#3f93dc', '#8cc8f0', '#e4f3fb'],
    haze: '#cfe5f3',
    tint: '#ffffff',
    veil: 0,
    sun: '#fffbe6',
    at: [0.76, 0.2],
  },
  dawn: {
    sky: ['#6a7fb8', '#e9a9a6', '#ffe3bd'],
    haze: '#f2c9b8',
    tint: '#a86a7c',
    veil: 0.18,
    sun: '#fff0c9',
    at: [0.3, 0.46],
  },
  gold: {
    sky: ['#e9783a', '#ffb765', '#ffeabf'],
    haze: '#ffd09a',
    tint: '#b3571f',
    veil: 0.24,
    sun: '#fff6d8',
    at: [0.66, 0.42],
  },
  dusk: {
    sky: ['#20264f', '#784a80', '#f58b5a'],
    haze: '#b06a80',
    tint: '#251f45',
    veil: 0.5,
    sun: '#ffd9a0',
    at: [0.36, 0.5],
  },
  night: {
    sky: ['#090d26', '#18224c', '#3b4f86'],
    haze: '#31447a',
    tint: '#0b1230',
    veil: 0.66,
    sun: '#f3f1dc',
    at: [0.74, 0.16],
  },
  cloud: {
    sky: ['#8fa3b6', '#b9c6d1', '#e3e8ec'],
    haze: '#ccd6dd',
    tint: '#5f7080',
    veil: 0.22,
    sun: '#f4f6f7',
    at: [0.5, 0.2],
  },
}
export const seasons = {
  spring: { hill: '#7db45f', tree: '#5b9e4c', bloom: '#f4a9bd' },
  summer: { hill: '#4f9452', tree: '#2f7347', bloom: '#2f7347' },
  autumn: { hill: '#c2873e', tree: '#cf5f28', bloom: '#e8a52f' },
  winter: { hill: '#dfe8f1', tree: '#466a6c', bloom: '#c8d6e2' },
  dry: { hill: '#d9a464', tree: '#8c7a45', bloom: '#b08f4e' },
}
export type Place =
  | 'peaks'
  | 'hills'
  | 'coast'
  | 'lake'
  | 'city'
  | 'forest'
  | 'dunes'
  | 'village'
  | 'wind'
  | 'terraces'

export interface Setting {
  time: keyof typeof times
  season: keyof typeof seasons
  place: Place
  seed: number
}

export interface Canvas extends Setting {
  w: number
  h: number
  /** where land and sky meet */
  horizon: number
  /** length that the objects go by */
  unit: number
}

/** A colour at a distance (0 near, 1 far) in the light of the hour. */
export const lit = (c: Setting, colour: string, depth = 0) =>
  mix(mix(colour, times[c.time].tint, times[c.time].veil), times[c.time].haze, depth)

/** The colours of a setting, for what a scene adds to its landscape. */
export const toner =
  (setting: Setting) =>
  (colour: string, depth = 0) =>
    lit(setting, colour, depth)
