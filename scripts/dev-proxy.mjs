// What `npm run dev` passes on to the sandbox.
const target = `http://127.0.0.1:${process.env.SANDBOX_PORT}`;

export default Object.fromEntries(
  ['/api', '/data', '/collect', '/oss', '/help', '/service', '/sandbox'].map(path => [path, { target }]),
);
