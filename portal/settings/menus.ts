export interface MenuNode {
  key: string
  title: string
  url?: string
  /** Lines of "name=value". */
  url_params?: string
  icon?: string
  nodes?: MenuNode[]
}

export interface Menu {
  key: string
  title: string
  nodes: MenuNode[]
}

export const menus: Menu[] = []
