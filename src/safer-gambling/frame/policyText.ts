export const gamstopHost = 'www.gamstop.co.uk'

/** The operator's safer-gambling policy, in Markdown. */
export const policyText = `
Velmora wants betting to stay what it is meant to be: entertainment that you can afford. Most of our customers play within their means. For some, play can become a problem, and we are committed to helping them.

The aim of this policy is to keep the risk of harm low, and to give you the information and the tools to stay in control.

You decide whether and how much you play. Our part is to offer fair products, to be open about their risks, and to act when you ask for help or when we see signs of harm.

We hold ourselves to three principles: player security, game security and protection against addiction.

## PLAYER SECURITY

We check the age and identity of every customer, keep your personal details confidential, and protect your account and your payments against misuse.

## GAME SECURITY

Our bets and games follow published rules. We watch for fraud and manipulation, and we do not advertise gambling as a way to earn money.

## PROTECTION AGAINST GAMING ADDICTION

If you are worried about your own play or that of somebody close to you, these organisations offer free and confidential advice:

[**GambleAware**](https://www.gambleaware.org)

[**GamCare UK**](https://www.gamcare.org.uk)

[**GAMSTOP**](https://${gamstopHost})

[**Gamblers Anonymous UK**](https://www.gamblersanonymous.org.uk)

[**Gambling Therapy**](https://www.gamblingtherapy.org)

[**The National Council on Problem Gaming**](https://www.ncpgambling.org)

## THE TOOLS AVAILABLE TO YOU

You can use each of these tools at any time from the Account Safety Controls. You do not have to give a reason.

## 1. REALITY CHECK

It is easy to lose track of time while you play. The reality check interrupts casino games to tell you how long you have been playing.

You can be reminded every 20, 40 or 60 minutes. Each time, you choose whether to go on or to stop.

## 2. TIME-OUT

A time-out is a short break, from one day to six weeks. While it runs you cannot bet, play or deposit.

It can be extended but not shortened. When it ends, your account reopens automatically.

## 3. SELF-EXCLUSION

If you need a longer break, you can exclude yourself for one of the periods on offer.

A self-exclusion starts at once. You are logged out, and you cannot log in while it lasts.

It cannot be lifted early, even at your request. Please do not try to open another account during this time.

We stop sending you marketing. We recommend that you also exclude yourself from every other operator that you play with.

Your account does not reopen automatically. After the period you can ask customer support to reopen it, which takes effect after a cool-off of 24 hours.

## GAMSTOP

GAMSTOP is a free service that excludes you from all participating operators licensed in Great Britain in one step. You can sign up at [**${gamstopHost}**](https://${gamstopHost}).

## 4. DEPOSIT LIMIT

You can limit how much you deposit in 24 hours, 7 days or 30 days. A lower limit applies at once; a higher one only after 24 hours.

## UNDERAGE GAMBLING

Players must be 18 or over, and older where the law of their state says so. We close the account of anybody below the legal age and void their winnings.

If you share a device with a minor, keep your login details to yourself and do not save your password on it.

## BLOCKING ACCESS FOR YOUR PROTECTION

Parental controls and blocking software can keep gambling sites and apps off your devices. Many banks also let you block payments to gambling operators.

## WHEN DOES PLAY BECOME DEPENDENCE?

Dependence usually develops slowly, and it is often noticed by others first.

Take it seriously if you recognise yourself in any of these signs:

1. You think about gambling for much of the day.
2. You need higher stakes to feel the same excitement.
3. You have tried to cut down and could not.
4. You are restless or irritable when you do not play.
5. You play to escape worries or a low mood.
6. You play on to win back what you lost.
7. You hide from others how much you play.
8. You borrow money or sell things in order to play.
9. Your work, studies or relationships suffer from your play.
10. You rely on others to pay debts from gambling.

Our customer support will talk it through with you in confidence, and can set up any of the tools above for you.

## RULES FOR SAFER GAMBLING

A few habits help to keep play enjoyable:

1. Decide beforehand how much you can afford to lose.
2. Set a deposit limit, and keep to it.
3. Decide how long you will play, and take regular breaks.
4. Never chase a loss.
5. Never play with borrowed money.
6. Do not play when you are upset, or after alcohol or drugs.
7. Know the rules and the odds of what you play.
8. See gambling as entertainment, not as income.
`
