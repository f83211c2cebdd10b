/*
 * Makes up measured tests for every version marked as tested. `figuresOf` derives a few figures
 * from displacement, model and version, and `testsOf` turns them into four tests, with curves from
 * `acceleration` and `dyno`. Entries of `special` are laid over the result last. All of it runs at
 * loading, so the constants it reads must stand above the final export.
 */
import { models } from './models'
import { picture } from './pictures'
import { type Version, versions } from './versions'

/** What was measured of a version. */
export interface MeasuredTest {
  /** The version's id and the class. */
  id: number
  versionId: number
  /** 1 acceleration, 2 braking, 3 energy use, 4 power on the wheel. */
  testClass: number
  name: string
  /** Name, value and unit; the first two are compared. */
  values: [name: string, value: string, unit: string][]
  /**
   * JSON text of the points, or empty where there is no curve. Test 101051 has text that
   * `JSON.parse` rejects, so readers must cope with that.
   */
  curve: string
  remark: string
  film?: { videoId: number; imageUrl: string; time: string }
  comments: number
}

/** What the tests of some versions lack, by version and class; the others have a film each. */
const special: Record<number, Partial<MeasuredTest>> = {
  101011: { remark: '气温 24℃，车手 70 kg，取三次中最好的一次。', comments: 25 },
  101012: { film: undefined, comments: 0 },
  // One film tells of both.
  101013: { film: film(9004) },
  101014: { film: film(9004) },
  101051: { film: undefined, curve: '[{"time":0,' },
  101054: { curve: '' },
  101101: { film: undefined },
  101102: { film: undefined },
  101103: { film: undefined },
  101104: { film: undefined },
}

/**
 * Has to stay a function declaration: `special` calls it further up, which works only through
 * hoisting. Video 9004 gives picture s29 and "00:10".
 */
function film(videoId: number) {
  const imageUrl = picture(`s${(videoId % 33) + 1}`)
  return { videoId, imageUrl, time: videoId % 4 < 2 ? '00:10' : '00:30' }
}

const round = (value: number, digits = 1) => Number(value.toFixed(digits))

/** The bigger the engine, the quicker and thirstier. */
export function figuresOf({ id, modelId }: Version) {
  // Throws if the version's model isn't in `models`. A displacement of 0 or none counts as 300,
  // which also avoids dividing by zero.
  const size = models.find((model) => model.id === modelId)!.displacement || 300
  // 0 for the first version of a model; later ones get slightly higher figures. With a
  // displacement of 500, version 10101 of model 101 takes 5.21 s and 38.6 m, and has 44.1 as
  // power.
  const late = (id % 100) - 1
  return {
    seconds: round(2 + 1605 / size + late * 0.08, 2),
    metres: round(37.1 + (modelId % 7) * 0.5 + late * 0.3),
    litres: round(1.7 + size * 0.003 + late * 0.1),
    power: round(size * 0.0882 + late * 0.6),
    torque: round(size * 0.082 + late * 0.5),
  }
}

function acceleration(seconds: number) {
  // Four points a second, going on for at least two seconds past the measured moment: 5.21 s gives
  // 30 points, the last at 7.25 s.
  const points = Array.from({ length: Math.ceil(seconds * 4) + 9 }, (_, i) => {
    const time = i / 4
    // 100 km/h at the measured moment.
    const speed = 160 * (1 - (60 / 160) ** (time / seconds))
    const g = i ? 0.62 * (60 / 160) ** (time / seconds) + (i % 3) * 0.01 : 0
    return { time, speed: round(speed), g: round(g, 2) }
  })
  return JSON.stringify(points)
}

/** From 1500 to 11000 revolutions, strongest at 9000. */
function dyno(power: number) {
  const points = Array.from({ length: 39 }, (_, i) => {
    const rpm = 1500 + i * 250
    // Above 9000 the loss counts threefold, so power falls more steeply there: about 83% is left
    // at 11000.
    const now = power * (1 - ((9000 - rpm) / 8300) ** 2 * (rpm > 9000 ? 3 : 1))
    return { rpm, power: round(now), torque: round((now * 7023) / rpm) }
  })
  return JSON.stringify(points)
}

function testsOf(version: Version): MeasuredTest[] {
  const { seconds, metres, litres, power, torque } = figuresOf(version)
  // The order decides `testClass` and the last digit of the id, which is also the key in
  // `special`; moving a kind would attach those entries to other tests.
  const kinds: Pick<MeasuredTest, 'name' | 'values' | 'curve'>[] = [
    {
      name: '加速测试',
      values: [
        ['百公里加速', String(seconds), 's'],
        ['极速', String(Math.round(90 + power * 2)), 'km/h'],
        ['0-400加速', String(round(8.6 + seconds)), 's'],
        ['最大G值', '0.62', 'g'],
      ],
      curve: acceleration(seconds),
    },
    { name: '制动测试', values: [['制动距离', String(metres), 'm']], curve: '' },
    {
      name: '能耗测试',
      values: [
        ['百公里油耗', String(litres), 'L'],
        ['续航里程', String(Math.round(1400 / litres)), 'km'],
      ],
      curve: '',
    },
    {
      name: '马力测试',
      values: [
        ['轮上马力', String(power), 'Ps'],
        ['最大扭矩', String(torque), 'N.m'],
      ],
      curve: dyno(power),
    },
  ]
  return kinds.map((kind, i) => {
    // Version 10101 gets 101011 to 101014.
    const id = version.id * 10 + i + 1
    return {
      ...kind,
      id,
      versionId: version.id,
      testClass: i + 1,
      remark: '',
      film: film(9002 + ((id * 2) % 40)),
      comments: id % 4,
      ...special[id],
    }
  })
}

/**
 * Versions that aren't tested have no entries at all; the others have four in a row, by class.
 */
export const measuredTests = versions.filter(({ tested }) => tested).flatMap(testsOf)
