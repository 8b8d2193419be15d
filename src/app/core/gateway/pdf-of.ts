/**
 * The PDF in an answer that was read as bytes; absent when the answer has no body, or a message or web page in its place.
 * The type is always set here, because a phone finds no viewer for a file that the gateway sent under another one.
 */
export function pdfOf(body: Blob | null, otherTypes = /json|html/): Blob | undefined {
  return body?.size && !otherTypes.test(body.type) ? body.slice(0, body.size, 'application/pdf') : undefined;
}
