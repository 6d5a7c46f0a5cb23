export interface LiveRoom {
  /** 0 not started, 1 live, 2 ended, 3 closed. */
  status: number
}

/** What the routes of this subject answer, by route. */
export interface LiveRoutes {
  'app.liveplay/room_init/start': { room: LiveRoom }
}
