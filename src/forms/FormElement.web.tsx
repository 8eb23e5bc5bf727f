import type { ReactNode } from 'react'
import { unstable_createElement as createElement } from 'react-native-web'

/** Password managers look for a form. It takes no room, and sending it would load the page anew. */
export const FormElement = (props: { children: ReactNode }) =>
  createElement('form', { ...props, noValidate: true, onSubmit, style: { display: 'contents' } })

const onSubmit = (event: Event) => event.preventDefault()
