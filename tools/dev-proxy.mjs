// What the development server of `npm run dev` passes on to the stand-ins of local/. The app keeps a single origin, as
// its content security policy demands.
export default [
  {
    context: [
      '/assets/config/',
      '/federal-service',
      '/gateway',
      '/itsme',
      '/local/',
      '/maps/',
      '/tag-manager/',
      '/telemetry/',
      '/v1/',
    ],
    target: `http://127.0.0.1:${process.env.STAND_INS_PORT}`,
  },
];
