/*
 * Lets the customer pick the last day of a time-out and save it. The model bounds the choice and
 * takes the picked day, and the field shows the model's corrected day, not the raw pick. Saving
 * combines that day with any time-out already running, and ResultLine then reports the outcome.
 */
import { DayField } from '@/safer-gambling/parts/DayField'
import { Paragraph, SaveChangesButton } from '@/safer-gambling/parts/sectionParts'
import { presenter } from '@/ui/binding/presenter'
import { Box, InnerPage, ResultLine } from './innerParts'
import { TimeOutPM } from './TimeOutPM'

/**
 * The blank lines between the parts let a single Paragraph show them as separate paragraphs.
 */
const introduction = [
  'A time-out period (a maximum of 6 weeks) is set and controlled by you.',
  'During a time out period (maximum of 6 weeks) you will not be able to access your online account. At the end of your selected time out period your account will automatically be reopened.',
  ' Note: time out periods are calculated based on hours and 24 hours period is considered as 1 day.',
].join('\n\n')

/**
 * Before a day is picked, the field shows minDate: tomorrow, or the day on which a running
 * time-out ends. The handlers can be passed on bare because the model binds its methods.
 */
export const TimeOutView = presenter(TimeOutPM, function TimeOutView({ pm }) {
  // Undefined unless a time-out is running by the server's clock. It is read once, so the check
  // and the formatted date below use the same value.
  const end = pm.savedTimeoutDate
  return (
    <InnerPage>
      <Paragraph>{introduction}</Paragraph>
      <Box heading="Please choose time-out and date (max 6 weeks):">
        <DayField date={pm.timeOut} minDate={pm.minDate} maxDate={pm.maxDate} onChange={pm.onChange} />
      </Box>
      <ResultLine />
      <SaveChangesButton onPress={pm.onSubmit} />
      {/* Last, as the limits load late. */}
      {end && (
        <Paragraph>
          Your time-out period will end on <Paragraph bold>{end.format('MMMM D, YYYY')}</Paragraph>
        </Paragraph>
      )}
    </InnerPage>
  )
})
