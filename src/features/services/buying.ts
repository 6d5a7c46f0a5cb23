/** Services and packages are bought alike; their routes, pages and texts differ in this word. */
export type ServiceKind = 'service' | 'service_package'

export const orderPages = {
  service: '/service/pages/service_order/service_order',
  service_package: '/service/pages/service_package_order/service_package_order',
} as const
