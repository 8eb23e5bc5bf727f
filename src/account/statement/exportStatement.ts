/*
 * Fetches one year's win/loss statement, lays it out as rows and saves them as a spreadsheet.
 * General figures come first, followed by a block for each kind of bets that the reply contains.
 * The session is marked before the request and checked after it, so that a late reply is dropped.
 */
import { dateText } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import type { WinLossStatement } from '@/net/replies/account'
import { accountApi } from '@/net/requests/account'
import { saveFile, type SaveOutcome } from '@/platform/files'
import { workbook, workbookType, type Cell } from './workbook'

/**
 * Pairs a field of the statement with its heading; the order here is that of the blocks in the
 * sheet.
 */
const sections = [
  ['sportsbookBets', 'Sportsbook bets'],
  ['casinoBets', 'Casino bets'],
  ['totalBets', 'Total bets'],
] as const

function statementRows(statement: WinLossStatement): Cell[][] {
  return [
    [statement.firstName, statement.lastName, statement.userName, statement.email],
    [],
    ['', 'Date', 'Balance'],
    ['Start', dateText(statement.startDate), statement.startingPeriodBalance],
    ['End', dateText(statement.endDate), statement.endingPeriodBalance],
    [],
    ['Deposit', statement.amountDeposited],
    ['Withdraw', statement.amountWithdrawn],
    ...sections.flatMap(([name, title]) => {
      const bets = statement[name]
      // flatMap drops the empty list, so a missing kind leaves neither a heading nor a blank row.
      if (!bets) return []
      return [
        [],
        [title],
        [Globals.translate('winLossStatement.numberOfBets'), bets.numberOfBets],
        [Globals.translate('winLossStatement.numberOfWinningBets'), bets.numberOfBetsWon],
        [Globals.translate('winLossStatement.amountPlayed'), bets.amountPlayed],
        [Globals.translate('winLossStatement.amountWon'), bets.amountWon],
      ]
    }),
  ]
}

/** Loads a year's statement and hands it to the customer as a spreadsheet. Rejects when either step fails. */
export async function exportStatement(year: number): Promise<SaveOutcome> {
  const isCurrent = session.mark()
  const statement = await accountApi.betHistoryExport(`${year}-01-01`, `${year}-12-31`)
  // The reply holds a name and an email, so it must not turn into a file once the session that
  // asked for it is over.
  if (!isCurrent()) return 'cancelled'
  const bytes = workbook('Sheet 1', statementRows(statement))
  return saveFile({ name: `WinLossStatement${year}.xlsx`, type: workbookType, bytes })
}
