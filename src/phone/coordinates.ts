export interface Point {
  latitude: number
  longitude: number
}

const RADIUS = 6378245
const ECCENTRICITY = 0.00669342162296594323

const sine = (turns: number): number => Math.sin(turns * Math.PI)

/** The ripples that both offsets share, and those that run along one axis. */
function ripples(x: number, alongAxis: number, far: [number, number]): number {
  return (
    (2 / 3) *
    (20 * sine(6 * x) +
      20 * sine(2 * x) +
      20 * sine(alongAxis) +
      40 * sine(alongAxis / 3) +
      far[0] * sine(alongAxis / 12) +
      far[1] * sine(alongAxis / 30))
  )
}

/** Turns a GPS position (WGS-84) into the coordinates of Chinese maps (GCJ-02). Other countries have no offset. */
export function toGcj02({ latitude, longitude }: Point): Point {
  const inChina = longitude > 73.66 && longitude < 135.05 && latitude > 3.86 && latitude < 53.55
  if (!inChina) return { latitude, longitude }

  const x = longitude - 105
  const y = latitude - 35
  const root = Math.sqrt(Math.abs(x))
  const north = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * root + ripples(x, y, [160, 320])
  const east = 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * root + ripples(x, x, [150, 300])

  const angle = (latitude * Math.PI) / 180
  const bend = 1 - ECCENTRICITY * Math.sin(angle) ** 2
  const metresNorth = (RADIUS * (1 - ECCENTRICITY)) / bend ** 1.5
  const metresEast = (RADIUS / Math.sqrt(bend)) * Math.cos(angle)
  return {
    latitude: latitude + (north / metresNorth) * (180 / Math.PI),
    longitude: longitude + (east / metresEast) * (180 / Math.PI),
  }
}
