/** A special column. Columns form a tree of four levels; what members read hangs on the lowest ones. */
export interface ColumnRecord {
  _id: string
  /** The column above it, "0" at the top. */
  parentId: string
  speciaColumnName: string
  /** File id of its picture. */
  logo?: string
  /** 2: members post in it. */
  functionType?: number | string
  /** 0: what it holds shows its pictures. */
  showBanner?: number | string
}

/** An article of a column, or a link. */
export interface ColumnItem {
  _id: string
  title: string
  subheading?: string
  categoryName?: string
  /** File ids of the small and the large picture. */
  logo?: string
  banner?: string
  createTime?: string
  times?: number
  /** 1: the text is the address of a link. */
  onlyConnect?: number | string
  /** Markup. */
  realContent?: string
}

/** What the page of a second-level column is opened with. */
export interface ColumnParams {
  pId: string
  pName: string
}

/** What the page of a link is opened with. */
export interface LinkParams {
  urls: string
}
