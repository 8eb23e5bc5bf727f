import { computed } from 'mobx'
import { readTeaserTable } from '../bets/teaser'
import { written } from './written'

export const teaserTable = computed(() => readTeaserTable(written.teaserTables))
