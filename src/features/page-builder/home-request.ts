/** The request for the composed home; it is preloaded when the app starts there. */
export const homeRequest = { route: 'app.diy_page/page/load_home', params: { page: 1 } } as const
