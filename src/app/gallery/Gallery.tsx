/*
 * Draws one long page of samples, grouped under headings, with a host for alerts beside it.
 * Samples that only need to be seen get fixed values and an empty handler, while those that must
 * react sit in small components with their own state: `Fields`, `Switches`, `Choices` and
 * `Modals`. Typing or tapping there therefore redraws that part and not the whole page. `Group`,
 * `Row` and `Shown` give the samples their layout and captions. The constants at the end are read
 * only during rendering, when the module has been evaluated, so they may stand below the
 * components that use them.
 */
import dayjs from 'dayjs'
import { useState, type ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { FormSamples } from '@/forms/FormSamples'
import { PriceSamples } from '@/sports/price/PriceSamples'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { ContentTabs } from '@/ui/controls/ContentTabs'
import { DateRangePicker } from '@/ui/controls/fields/DateRangePicker'
import { FieldFrame } from '@/ui/controls/fields/FieldFrame'
import { PaymentAmountInput } from '@/ui/controls/fields/PaymentAmountInput'
import { TextField } from '@/ui/controls/fields/TextField'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { Link } from '@/ui/controls/Link'
import { ListRow } from '@/ui/controls/ListRow'
import { Switch } from '@/ui/controls/Switch'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { Badge } from '@/ui/feedback/Badge'
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import {
  BackButton,
  HeaderTitle,
  LiveLozenge,
  Loading,
  MoreButton,
  NoEventsFound,
  SettledBetStatusLozenge,
  SuspendedLozenge,
} from '@/ui/header/headerKit'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { iconPaths, type IconName } from '@/ui/icons/iconPaths'
import { Card } from '@/ui/layout/Card'
import { CollapsiblePanel } from '@/ui/layout/CollapsiblePanel'
import { Column } from '@/ui/layout/Column'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { AlertHost } from '@/ui/overlays/AlertHost'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { showAlert } from '@/ui/overlays/showAlert'
import { palette } from '@/ui/theme/palette'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedTriangle, ThemedView } from '@/ui/theme/themed'
import {
  ThemedCarousel,
  ThemedCheckbox,
  ThemedDatePicker,
  ThemedMenu,
  ThemedMenuOptions,
  ThemedMenuTrigger,
} from '@/ui/theme/themedLate'
import { WebViewSample } from './WebViewSample'

/**
 * For handlers that a sample needs but whose effect is of no interest. A controlled field with
 * this handler keeps the value it was given.
 */
const nothing = () => {}
/**
 * Taken once, when the module loads, so every render passes the same object. On a page left open
 * past midnight it still holds the day before.
 */
const today = new Date()
/**
 * Shared by both date range pickers. Loaded on 15 March, it spans 8 to 15 March and allows dates
 * back to the same day two years earlier. The change handler does nothing, so a picked range never
 * comes back through these props.
 */
const period = {
  dateRange: { fromDate: dayjs().subtract(7, 'day'), toDate: dayjs() },
  minDate: dayjs().subtract(2, 'year'),
  maxDate: today,
  onDateRangeChange: nothing,
}
/**
 * Just the two methods the header samples get in place of a real navigator; pressing their buttons
 * leads nowhere.
 */
const navigation = { navigate: nothing, goBack: nothing }

/** Every shared component in every state, for developers. Not in production builds. */
export function Gallery() {
  // The alert host follows the column instead of lying in the scroll view, so it does not move
  // with the samples. Colours and icons are listed from `palette` and `iconPaths` themselves, and
  // a new entry appears here without a change. The cast on the icon names is needed because
  // `Object.keys` returns plain strings. Names and statuses in the lists double as React keys, so
  // they have to be unique within their list.
  return (
    <ThemedView style={styles.page}>
      <Column>
        <ScrollView>
          <Group name="Price buttons">
            <PriceSamples />
          </Group>
          <Group name="Web view">
            <WebViewSample />
          </Group>
          <Group name="Buttons">
            <Row>
              <Shown as="Main: one a screen">
                <Button label="Deposit" onPress={nothing} />
              </Shown>
              <Shown as="Second">
                <Button label="Register" kind="second" onPress={nothing} />
              </Shown>
              <Shown as="Quiet">
                <Button label="Cancel" kind="quiet" onPress={nothing} />
              </Shown>
            </Row>
            <Button label="Place Bet" detail="3 bets, $25.00" onPress={nothing} />
            <Row>
              <Shown as="With an icon">
                <Button label="Retry" icon="retry" onPress={nothing} />
              </Shown>
              <Shown as="Busy">
                <Button label="Deposit" busy onPress={nothing} />
              </Shown>
              <Shown as="Disabled">
                <Button label="Deposit" disabled onPress={nothing} />
              </Shown>
            </Row>
          </Group>
          <Group name="Fields">
            <Fields />
          </Group>
          <Group name="Form">
            <FormSamples />
          </Group>
          <Group name="Badges and switches">
            <Switches />
            <Row wrap>
              {['WIN', 'LOSE', 'CASHED', 'VOID'].map((status) => (
                <SettledBetStatusLozenge key={status} status={status} />
              ))}
            </Row>
            <Row wrap>
              {['CLOSED', 'CANCELLED', 'NOT_SET', 'else'].map((status) => (
                <SettledBetStatusLozenge key={status} status={status} />
              ))}
            </Row>
          </Group>
          <Group name="Type">
            <Row>
              {sizes.map(([name, fontSize, fontWeight]) => (
                <ThemedText key={name} style={[styles.text, { fontSize, fontWeight }]}>
                  {name}
                </ThemedText>
              ))}
            </Row>
          </Group>
          <Group name="Colours">
            <Row wrap>
              {Object.entries(palette).map(([name, backgroundColor]) => (
                <ThemedView key={name} style={styles.color}>
                  <ThemedView style={[styles.patch, { backgroundColor }]} />
                  <ThemedText style={styles.caption}>{name}</ThemedText>
                </ThemedView>
              ))}
            </Row>
          </Group>
          <Group name="Icons">
            <Row wrap>
              {(Object.keys(iconPaths) as IconName[]).map((name) => (
                <ThemedView key={name} style={styles.icon}>
                  <ThemedEntypoIcon name={name} />
                  <ThemedText numberOfLines={1} style={styles.caption}>
                    {name}
                  </ThemedText>
                </ThemedView>
              ))}
            </Row>
          </Group>
          <Group name="Headers and flags">
            <ThemedView style={styles.header}>
              <BackButton navigation={navigation} />
              <HeaderTitle title="My Account" subtitle="Deposit" />
              <MoreButton navigation={navigation} />
            </ThemedView>
            <Row>
              {['usa', 'england', 'northern ireland', 'saudi arabia', 'international'].map((country) => (
                <FlagIcon key={country} country={country} size={24} />
              ))}
              <FlagIcon country="fr" getByCode size={16} />
            </Row>
          </Group>
          <Lists />
          <Group name="Choices">
            <Choices />
          </Group>
          <Group name="Modals and alerts">
            <Modals />
          </Group>
          <SectionTitle>Loading</SectionTitle>
          <Skeleton style={styles.skeleton}>
            <SkeletonShape width={96} height={12} round />
            <Row>
              <SkeletonShape width={22} height={22} round />
              <SkeletonShape width={88} height={12} round />
              <SkeletonShape width={68} height={35} />
              <SkeletonShape width={68} height={35} />
            </Row>
          </Skeleton>
          <Row centred>
            <ActivitySpinner style={{ marginTop: 0 }} />
            <Loading />
          </Row>
          <StatusBlock
            icon="ticket"
            title="No bets to show"
            text="Bets you place appear here until they are settled."
          />
          <StatusBlock
            icon="cloud-off"
            title="Games could not be loaded"
            text="Check your connection, or try again in a moment."
            onRetry={nothing}
          />
          <NoEventsFound />
        </ScrollView>
      </Column>
      <AlertHost />
    </ThemedView>
  )
}

/**
 * The city and the first amount can be edited, as their state feeds the value back after each
 * change. The other fields have fixed values to hold a state in view, such as the three-digit ZIP
 * code beside its error. The last row draws the bare frame around an empty view, once for each of
 * four states.
 */
function Fields() {
  const [city, setCity] = useState('Little Rock')
  // Text and not a number, so that a half-typed amount such as `50.` can be kept as it is.
  const [amount, setAmount] = useState('50.00')
  return (
    <>
      <TextField label="City" required value={city} onChangeText={setCity} />
      <PaymentAmountInput label="Amount" value={amount} onChange={setAmount} />
      <PaymentAmountInput value="" error="Minimum deposit amount is $10" />
      <DateRangePicker {...period} lifetimeRangeSupport />
      <DateRangePicker {...period} small />
      <Row>
        <Shown as="Wrong">
          <TextField label="ZIP Code" value="722" error="Enter 5 digits" onChangeText={nothing} />
        </Shown>
        <Shown as="Disabled">
          <TextField label="State" value="Arkansas" disabled />
        </Shown>
      </Row>
      <Row>
        {(['idle', 'writing', 'wrong', 'disabled'] as const).map((state) => (
          <Shown key={state} as={state}>
            <FieldFrame state={state}>
              <View />
            </FieldFrame>
          </Shown>
        ))}
      </Row>
    </>
  )
}

/**
 * One value drives all five controls, with the second of each pair showing its opposite. A tap on
 * any of them flips the whole set, so both positions stay in view: at the start the first switch
 * is on and the second off, after one tap it is the other way round. The accessibility labels
 * describe the start.
 */
function Switches() {
  const [on, setOn] = useState(true)
  return (
    <>
      <Row centred>
        <LiveLozenge />
        <Badge value="SGP" />
        <Badge value={2} />
        <Switch accessibilityLabel="On" value={on} onValueChange={setOn} />
        <Switch accessibilityLabel="Off" value={!on} onValueChange={() => setOn(!on)} />
        <ThemedCheckbox accessibilityLabel="Ticked" checked={on} onPress={() => setOn(!on)} />
        <ThemedCheckbox accessibilityLabel="Empty" checked={!on} onPress={() => setOn(!on)} />
      </Row>
      <Row centred>
        <SuspendedLozenge />
        <ThemedTriangle direction="up" color={palette.up} />
        <ThemedTriangle direction="down" color={palette.down} />
      </Row>
      <CheckboxWithLabel check={on} onPress={() => setOn(!on)} label="I have a promotional code" />
    </>
  )
}

/**
 * Placed on the page without a `Group`, since it brings a section title of its own. It needs no
 * state either: the panel keeps track of whether it is open and hands that to `renderHeader`,
 * which turns the chevron down when open and right when closed. The body is a function too, so the
 * panel decides when to call it.
 */
function Lists() {
  return (
    <>
      <SectionTitle kind="menu">Wallet</SectionTitle>
      <Card>
        <ListRow icon="withdraw" label="Withdraw" onPress={nothing} />
        <ListRow icon="deposit" label="Deposit" onPress={nothing} />
        <ListRow icon="gift" label="Promotions" last end={<Badge value={3} />} onPress={nothing} />
      </Card>
      <CollapsiblePanel
        initiallyActive
        renderHeader={(isActive) => (
          <Card
            title="Point Spread"
            end={<ThemedEntypoIcon name={isActive ? 'chevron-down' : 'chevron-right'} style={styles.chevron} />}
          />
        )}
        renderBody={() => <Link onPress={nothing}>Show More</Link>}
      />
    </>
  )
}

/**
 * Each picker here is controlled, so its choice shows only because the handler stores it. The menu
 * needs no state, as its options just run a handler.
 */
function Choices() {
  // The type is wider than the two string values below because the setter itself is passed as the
  // picker's handler. The start value has to equal the `value` of an item, here Arkansas, and not
  // its label.
  const [state, setState] = useState<string | number>('AR')
  // Kept as a string, although the upper limit beside it is a `Date`: the setter receives what the
  // picker reports without any conversion.
  const [birthday, setBirthday] = useState('')
  // The tabs are built from their titles, and only Round Robin gets `isDisabled`; `enabled` stays
  // true for all four, as the two flags are separate. The carousel moves on every seven seconds.
  // Its slides take their colours by index from a list of three, so a fourth name would need a
  // fourth colour, or its background would be undefined.
  return (
    <>
      <ThemedPicker accessibilityLabel="State" selectedValue={state} onValueChange={setState}>
        <ThemedPickerItem label="Arkansas" value="AR" />
        <ThemedPickerItem label="New Jersey" value="NJ" />
      </ThemedPicker>
      <ThemedDatePicker accessibilityLabel="Birthday" date={birthday} maxDate={today} onDateChange={setBirthday} />
      <ThemedMenu>
        <ThemedMenuTrigger>
          <ThemedText style={styles.text}>Open a menu</ThemedText>
        </ThemedMenuTrigger>
        <ThemedMenuOptions
          options={[
            { label: 'Share', onPress: nothing },
            { label: 'Report', onPress: nothing },
          ]}
        />
      </ThemedMenu>
      <View style={{ height: 90 }}>
        <ContentTabs
          tabsContent={['Single', 'Parlay', 'Round Robin', 'Teaser'].map((title) => ({
            title,
            value: <ThemedText style={styles.text}>{title}</ThemedText>,
            enabled: true,
            isDisabled: title === 'Round Robin',
          }))}
        />
      </View>
      <ThemedCarousel autoplay infinite autoplayInterval={7000}>
        {['bronze', 'raised', 'line'].map((name, index) => (
          <ThemedView
            key={name}
            style={[styles.slide, { backgroundColor: (['@dark5', '@dark3', '@dark4'] as const)[index] }]}
          />
        ))}
      </ThemedCarousel>
    </>
  )
}

/**
 * Both kinds of modal are one `ModalBase` whose title and `register` flag change, so only one can
 * be open at a time. The button inside it raises an alert from within the open modal, which shows
 * how the two stack.
 */
function Modals() {
  const [isOpen, setIsOpen] = useState(false)
  // Tells which button opened the modal. Closing leaves it alone, and the next opening sets it
  // again.
  const [register, setRegister] = useState(false)
  // Returns a handler instead of acting at once: `open(true)` runs during every render and must
  // not set state there. Only the press calls the inner function.
  const open = (asRegister: boolean) => () => {
    setRegister(asRegister)
    // React batches both updates of a press, so the modal does not open with the title of the
    // previous one.
    setIsOpen(true)
  }
  return (
    <>
      <Row>
        <Shown as="">
          <Button kind="quiet" label="Search" onPress={open(false)} />
        </Shown>
        <Shown as="">
          <Button kind="quiet" label="Register" onPress={open(true)} />
        </Shown>
      </Row>
      <Button
        kind="quiet"
        label="Alert"
        onPress={() =>
          showAlert('Log out?', 'Your betslip stays on this device.', [{ text: 'Cancel' }, { text: 'Log out' }], true)
        }
      />
      <ModalBase
        title={register ? 'Register' : 'Search'}
        register={register}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
      >
        <ThemedView style={styles.modal}>
          <TextField placeholder="Team or competition" />
          <Button
            label="Ask"
            onPress={() => showAlert('Over the modal', 'An alert lies above everything else.', [{ text: 'OK' }])}
          />
        </ThemedView>
      </ModalBase>
    </>
  )
}

/**
 * Name, size and weight of each sample, largest first. `as const` keeps the weights as literals
 * such as `'700'`; as plain strings they would not fit the type of `fontWeight`. It also makes
 * each row a tuple, so that destructuring gives every part its own type.
 */
const sizes = [
  ['$50', 28, '700'],
  ['Title', 20, '700'],
  ['Heading', 16, '700'],
  ['Text', 14, '400'],
  ['Detail', 12, '400'],
  ['Note', 10, '400'],
] as const

/**
 * The heading has the role of a header, so screen readers can jump from group to group. The
 * children lie directly in the padded box and get their spacing from its `gap`, with no margins of
 * their own.
 */
function Group({ name, children }: { name: string; children: ReactNode }) {
  return (
    <ThemedView style={styles.group}>
      <ThemedText accessibilityRole="header" style={styles.groupName}>
        {name}
      </ThemedText>
      {children}
    </ThemedView>
  )
}

/**
 * Children line up at the bottom by default, which keeps captions level under samples of different
 * heights. `centred` overrides that because later entries in a style array win. A flag that is
 * left out puts `undefined` into the array, which React Native ignores.
 */
const Row = ({ wrap, centred, children }: { wrap?: boolean; centred?: boolean; children: ReactNode }) => (
  <ThemedView style={[styles.row, wrap && { flexWrap: 'wrap' }, centred && { alignItems: 'center' }]}>
    {children}
  </ThemedView>
)

/**
 * `flex: 1` shares the width of a row equally, whatever the sample's own size. In a row 292 wide,
 * three of them get 92 each once the two gaps of 8 are taken off.
 */
const Shown = ({ as, children }: { as: string; children: ReactNode }) => (
  <View style={{ flex: 1 }}>
    {children}
    <ThemedText style={styles.caption}>{as}</ThemedText>
  </View>
)

/**
 * Values that begin with `@` name theme colours, and a plain `View` cannot resolve them: the
 * styles that hold one go to themed components. Colour and icon cells share a width of 62, so with
 * gaps of 8 a row of 292 holds four of them (272), and a fifth wraps to the next line.
 */
const styles = createStyle({
  page: { flex: 1, backgroundColor: '@black' },
  group: { paddingHorizontal: 14, paddingVertical: 14, gap: 8, backgroundColor: '@dark1' },
  groupName: { fontSize: 14, fontWeight: '700', color: '@goldText' },
  row: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: 8 },
  caption: { marginTop: 4, fontSize: 10, textAlign: 'center', color: '@light2' },
  text: { color: '@white' },
  color: { width: 62, marginBottom: 4 },
  patch: { height: 18, borderRadius: 6, borderWidth: 1, borderColor: '@dark4' },
  icon: { width: 62, alignItems: 'center', marginBottom: 8 },
  header: { height: 44, flexDirection: 'row', backgroundColor: '@dark0' },
  chevron: { color: '@goldText' },
  skeleton: { margin: 8, padding: 12, gap: 12 },
  slide: { height: 60, borderRadius: 6 },
  modal: { padding: 16, gap: 16 },
})
