import { memo, useEffect } from 'react'
import { CasinoGameColumnTile } from './CasinoGameColumnTile'
import { CasinoGameHorizontalTile } from './CasinoGameHorizontalTile'
import { CasinoGameListTile } from './CasinoGameListTile'
import { CasinoGameTilePM, type CasinoGameProps } from './CasinoGameTilePM'

const tiles = {
  LIST_VIEW: CasinoGameListTile,
  COLUMN_VIEW: CasinoGameColumnTile,
  HORIZONTAL_VIEW: CasinoGameHorizontalTile,
}

/** One game, as a list row, a grid cell or a cell of a horizontal strip. */
export const CasinoGame = memo(function CasinoGame(props: CasinoGameProps) {
  const pm = new CasinoGameTilePM(props)
  useEffect(() => {
    if (props.autoStart) pm.onPlayRealClick()
  }, [])
  const Tile = tiles[props.gameViewType ?? 'LIST_VIEW']
  return <Tile pm={pm} />
})
