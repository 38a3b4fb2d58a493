/**
 * Passes the data of a certification from the settings to the form. It may be an identity card or a bank account, so it
 * must not be in the URL or in storage.
 */
import { useUsersStore } from '@/store'
import { isString } from '@/utils'

let held: { owner: string; proof: string } | undefined

const ownerOf = (authKey?: string) => `${useUsersStore().getUserinfoId}/${authKey}`

export function handOver(authKey: string, value: unknown) {
  held = value ? { owner: ownerOf(authKey), proof: isString(value) ? value : JSON.stringify(value) } : undefined
}

/** Returns the data, and removes it. */
export function takeOver(authKey?: string): string {
  const proof = held?.owner === ownerOf(authKey) ? held.proof : ''
  held = undefined
  return proof
}
