/**
 * What a user has submitted for a certification, on its way from the settings to the form. It is an identity card or a
 * bank account, so it stands neither in the address nor in the storage.
 */
import { useUsersStore } from '@/store'
import { isString } from '@/utils'

let held: { owner: string; proof: string } | undefined

const ownerOf = (authKey?: string) => `${useUsersStore().getUserinfoId}/${authKey}`

export function handOver(authKey: string, value: unknown) {
  held = value ? { owner: ownerOf(authKey), proof: isString(value) ? value : JSON.stringify(value) } : undefined
}

/** It can be taken once. */
export function takeOver(authKey?: string): string {
  const proof = held?.owner === ownerOf(authKey) ? held.proof : ''
  held = undefined
  return proof
}
