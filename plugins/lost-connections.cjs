const { withMainApplication } = require('expo/config-plugins');

const START = 'super.onCreate()\n';

// On the way to the server, a connection may be forgotten without a word, as after a while in the pocket. HTTP/2 has
// one for all requests, so none would get an answer until the phone gives it up, or the app is started anew.
// The answer to a ping waits behind a photo that is being sent: asked more often, a slow line would lose the photo.
const CLIENT = `
    val network = com.facebook.react.modules.network.OkHttpClientProvider
    // One for all clients: they would use the same folder. It has the photos of notes, for when there is no connection.
    // Those of chats and tasks are stored there too, and would push them out of React Native's 10 MB.
    val cache by lazy { okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 100_000_000) }
    val seconds = java.util.concurrent.TimeUnit.SECONDS
    network.setOkHttpClientFactory {
      network.createClientBuilder()
        .cache(cache)
        .pingInterval(60, seconds)
        // A server may have several addresses, of which a network reaches only some. Without a limit, a phone never tries
        // the next one: each request is given up before.
        .connectTimeout(10, seconds)
        // The server lets a browser use its copy of a photo only with the same access token. That is renewed each hour:
        // without a connection, photos would be missing after that.
        .addNetworkInterceptor { chain ->
          chain.proceed(chain.request()).newBuilder().removeHeader("Vary").build()
        }
        // Only the app's question whether the server is there is a HEAD. Without an answer in this time, the client
        // looks at the connection itself, and opens another one for what comes next.
        .addInterceptor { chain ->
          val request = chain.request()
          (if (request.method == "HEAD") chain.withReadTimeout(25, seconds) else chain).proceed(request)
        }
        .build()
    }

`;

/** Lets the app notice that a connection is lost, mostly within half a minute, and open another one. */
module.exports = (config) =>
  withMainApplication(config, (application) => {
    const { contents } = application.modResults;
    if (contents.includes(CLIENT)) return application;
    if (!contents.includes(START)) throw new Error(`MainApplication lacks ${START}`);
    application.modResults.contents = contents.replace(START, START + CLIENT);
    return application;
  });
