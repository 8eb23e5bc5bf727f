import type { ReactNode } from 'react'
import { unstable_createElement as createElement } from 'react-native-web'

/** Password managers look for a form element. It takes no space, and a native submit would reload the page. */
export const FormElement = (props: { children: ReactNode }) =>
  createElement('form', { ...props, noValidate: true, onSubmit, style: { display: 'contents' } })

const onSubmit = (event: Event) => event.preventDefault()
